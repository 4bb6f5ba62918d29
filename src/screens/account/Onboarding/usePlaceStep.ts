import {useLingui} from '@lingui/react/macro'
import {type RefObject, useState} from 'react'
import type {TextInputInstance} from 'react-native'
import {whileSamePerson} from '@/base/account-scope'
import {findPlaces, type Point} from '@/lib/places/geocode'
import {requestForegroundLocation} from '@/lib/places/location-ask'
import {logger} from '@/logger'
import {useFoundPlaces} from '@/state/places/find'
import {devicePoint, sendPlace, usePlaceMemory} from '@/state/places/memory'
import {useOnboardingInternalState} from './state'

/** Where somebody is: said by typing a town, or by the phone where the edition asks it. */
export function usePlaceStep(field: RefObject<TextInputInstance | null>) {
  const {t} = useLingui()
  const {dispatch} = useOnboardingInternalState()
  const memory = usePlaceMemory()
  const [isOwners] = useState(whileSamePerson)
  const [disabled, setDisabled] = useState(false)
  /** The field stays open meanwhile: what is not found is typed again. */
  const [isLooking, setIsLooking] = useState(false)
  const [error, setError] = useState('')
  const [text, setText] = useState('')
  const {places: suggestions} = useFoundPlaces(text, {scope: 'area', limit: 4})

  /** Tells whether the place was taken. */
  const place = async (chosen: Point & {label?: string}): Promise<boolean> => {
    // The phone takes a while to find it, and somebody else may be here by then.
    if (!isOwners()) return false
    setDisabled(true)
    setError('')
    try {
      const answer = await sendPlace(chosen)
      memory.setSentAt(Date.now())
      if (!answer) {
        setError(t`We don’t know a town there yet. Try one nearby.`)
        return false
      }
      memory.setCity(answer.city)
      dispatch({type: 'setPlaceStepResults', city: answer.city})
      setText('')
      return true
    } catch (failure) {
      logger.info('onboarding: the place did not send', {safeMessage: String(failure)})
      setError(t`Your town could not be sent. Check your connection and try again.`)
      return false
    } finally {
      setDisabled(false)
    }
  }

  const locate = async () => {
    setError('')
    memory.setAsked(true)
    try {
      const {granted} = await requestForegroundLocation()
      if (!granted) {
        setError(t`We can’t see where you are. Type your town instead.`)
        return field.current?.focus()
      }
      setDisabled(true)
      const point = await devicePoint()
      if (point) return void (await place(point))
      setError(t`Your phone can’t tell where you are. Type your town instead.`)
    } catch (failure) {
      logger.info('onboarding: no device location', {safeMessage: String(failure)})
      setError(t`Your phone can’t tell where you are. Type your town instead.`)
    }
    setDisabled(false)
  }

  /** What was typed but not picked counts too: it must not be lost by going on. */
  const placeTyped = async (): Promise<boolean> => {
    const typed = text.trim()
    if (!typed) return true
    setIsLooking(true)
    setError('')
    try {
      const [first] = await findPlaces(typed, {scope: 'area', limit: 1})
      if (first) return await place(first)
      setError(t`We can’t find this town. Check the spelling.`)
    } catch (failure) {
      logger.info('onboarding: the town was not looked up', {safeMessage: String(failure)})
      setError(t`Your town could not be sent. Check your connection and try again.`)
    } finally {
      setIsLooking(false)
    }
    return false
  }

  const type = (next: string) => {
    setText(next)
    setError('')
  }
  return {
    disabled,
    isBusy: disabled || isLooking,
    error,
    text,
    type,
    suggestions,
    place,
    locate,
    placeTyped,
  }
}
