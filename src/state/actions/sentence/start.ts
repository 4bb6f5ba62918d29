import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {type ActionPlace, isAsked, type SentenceAction} from '@/lib/actions/action'
import {ownPlace} from '@/lib/actions/place-rows'
import {townAt} from '@/lib/places/here'
import {pointIn} from '@/lib/places/label'
import {isSameDoor} from '@/lib/places/same'
import {askFor, getAction, setSlots} from '@/state/home/explore/action'
import {useSavedPlaces} from '@/state/places/saved'
import * as Toast from '@/state/shell/toasts'
import {isOnlySaid} from './handed'
import {useLastKnownPoint} from './last-point'

/** Beds, and things to do, are looked for in the town that "here" lies in. */
function useTownHere(action?: SentenceAction) {
  const {t} = useLingui()
  const isWanted = (action?.key === 'stay' || action?.key === 'do') && !action.done
  const where = isWanted ? action.slots.where : undefined
  const name = useEffectEvent(async (slot: NonNullable<typeof where>) => {
    const {lat, lng} = slot.value
    if (lat === undefined || lng === undefined) return
    const city = await townAt({lat, lng})
    // Another place may have been picked meanwhile.
    if (getAction()?.slots.where !== slot) return
    // The town that they once said they are in can be another one.
    if (city) return setSlots({where: {...slot, value: {...slot.value, city}}})
    // Whoever chose "here" would only choose it again.
    const words = t`Your phone can’t tell where you are. Type your town instead.`
    if (!slot.weak) Toast.show(words, {type: 'warning'})
    askFor(['where'])
  })
  useEffect(() => {
    if (where?.value.id === 'here' && !where.value.city) void name(where)
  }, [where])
}

/**
 * A ride and a meal begin where the phone is, or at home where it can't tell. For who shows the sentence:
 * "here" moves along with the phone for as long as nothing is ordered.
 */
export function useStart(action?: SentenceAction) {
  useTownHere(action)
  const isWanted = (action?.key === 'ride' || action?.key === 'eat') && !action.done
  const from = action?.slots.from
  const isOpen = isWanted && !from && !isAsked(action, 'from')
  const point = useLastKnownPoint()
  const home = useSavedPlaces(isOpen && point === null).find(({kind}) => kind === 'home')
  useEffect(() => {
    if (!isWanted || getAction() !== action) return
    const put = (value: ActionPlace, weak = true) => setSlots({from: {value, weak}})
    const here = point && {id: 'here', name: '', ...point}
    if (from) {
      const known = pointIn(from.value)
      // A phone that lies still finds itself a metre further each time.
      const isThere = here && known && isSameDoor(known, here)
      if (here && from.value.id === here.id && !isThere) put(here, from.weak)
      return
    }
    if (!isOpen) return
    const start = here ?? (home && ownPlace(home))
    // Nobody rides from home to home: it is known first where they go.
    const goal = action.key === 'ride' ? action.slots.where?.value : undefined
    if (start && !(goal && (start.id === goal.id || isOnlySaid(goal)))) put(start)
  }, [isWanted, isOpen, from, point, home, action])
}
