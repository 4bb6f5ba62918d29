import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import * as Toast from '@/components/Toast'
import {townPlace} from '@/lib/actions/action'
import {hearSlots} from '@/lib/actions/heard'
import {fromMap, toActionPlace} from '@/lib/actions/place-rows'
import {findPlaces, type Point} from '@/lib/places/geocode'
import {useLastKnownPoint} from '@/state/actions/sentence/last-point'
import {isTabListening} from '@/state/actions/sentence/typed'
import {talkToAction} from '@/state/assistant/conversations/talk-to-action'
import {askFor, editSlot, getAction, setSlots} from '@/state/home/explore/action'
import {type ExploreTab, ownsTab} from '@/state/home/explore/tabs'
import {usePlaceMemory} from '@/state/places/memory'
import {getSpineSearch, setSpineSearch, useSpineSearch} from '@/state/search/search'
import {useStage} from '@/state/shell/spine/stage'

/**
 * What somebody only wrote becomes the place that the map knows by these words, if there is one.
 * Gives the town, unless other words came meanwhile.
 */
async function findTown(near?: Point | null): Promise<string | undefined> {
  const action = getAction()
  const written = action?.slots.where?.value
  if (!written || written.lat !== undefined || written.id !== undefined) return undefined
  const options = {scope: 'area', limit: 1, near: near ?? undefined} as const
  const [hit] = await findPlaces(written.name, options).catch(() => [])
  if (getAction()?.slots.where?.value !== written) return undefined
  if (!hit) {
    setSlots({where: {value: {...written, asTyped: true}, weak: false}})
    return written.name
  }
  const town = hit.city ?? hit.name
  const value = action.key === 'stay' ? toActionPlace(fromMap(hit), []) : townPlace(town)
  setSlots({where: {value, weak: false}})
  return town
}

/** What is sent from the bar fills the sentence of the tab in front. */
export function useReturnIsTheTabs(tab: ExploreTab) {
  const submitted = useSpineSearch(search => search.submitted)
  const isListening = useStage(isTabListening)
  const {city, setCity} = usePlaceMemory()
  const {t} = useLingui()
  const point = useLastKnownPoint()
  const takeTown = async () => {
    const town = await findTown(point)
    if (!city && town) setCity(town)
  }
  const take = useEffectEvent(() => {
    // An open conversation hears it, too, and may have been faster.
    const name = getSpineSearch().submitted.trim()
    const action = getAction()
    if (!name || !action || !ownsTab(action, tab)) return
    const {key, editing} = action
    if (key === 'eat') {
      // The grid was looked through for them.
      if (!editing) editSlot('what')
      const answer = talkToAction(name, t`I did not catch that. Say it another way?`)
      if (answer) Toast.show(answer)
    } else if (key === 'stay') {
      // Without a day, a number of people or a town in it, it is looked for in the grid.
      const heard = hearSlots(action, name)
      if (!heard) return setSpineSearch({submitted: ''})
      setSlots(heard.slots)
      if (heard.asks.length) askFor(heard.asks)
      editSlot(heard.asks[0] ?? null)
      if (heard.slots.where) void takeTown()
    } else if (editing === 'where') {
      setSlots({where: {value: {name, city: name}, weak: false}})
      editSlot(null)
      void takeTown()
    } else if (key === 'do') {
      setSlots({what: {value: name, weak: false}})
      editSlot(null)
    } else {
      // It goes on looking through the grid.
      return setSpineSearch({submitted: ''})
    }
    setSpineSearch({query: '', submitted: ''})
  })
  useEffect(() => {
    if (submitted && isListening) take()
  }, [submitted, isListening])
}
