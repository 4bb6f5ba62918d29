import {useEffect} from 'react'
import type {ActionPlace, SentenceAction} from '@/lib/actions/action'
import {ownPlace} from '@/lib/actions/place-rows'
import {useSavedPlaces} from '../places/saved'
import {getAction, setSlots} from '../shell/explore/action'
import {useLastKnownPoint} from './last-point'

/**
 * A ride and a meal begin where the phone is, or at home where it can't tell. For who shows the sentence:
 * "here" moves along with the phone for as long as nothing is ordered.
 */
export function useStart(action?: SentenceAction) {
  const isWanted = (action?.key === 'ride' || action?.key === 'eat') && !action.done
  const from = action?.slots.from
  const isOpen = isWanted && !from
  const point = useLastKnownPoint()
  const home = useSavedPlaces(isOpen && point === null).find(({kind}) => kind === 'home')
  useEffect(() => {
    if (!isWanted || getAction() !== action) return
    const put = (value: ActionPlace, weak = true) => setSlots({from: {value, weak}})
    const here = point && {id: 'here', name: '', ...point}
    if (from) {
      const {id, lat, lng} = from.value
      const hasMoved = here && id === here.id && (lat !== here.lat || lng !== here.lng)
      if (hasMoved) put(here, from.weak)
      return
    }
    const start: ActionPlace | undefined = here ?? (home && ownPlace(home))
    // Nobody rides from home to home.
    const {id, kind} = action.slots.where?.value ?? {}
    const isThere = start?.id === id || (start?.kind !== undefined && start.kind === kind)
    if (start && !(action.key === 'ride' && isThere)) put(start)
  }, [isWanted, from, point, home, action])
}
