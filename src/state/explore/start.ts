import {useEffect} from 'react'
import type {ActionPlace, SentenceAction} from '@/lib/actions/action'
import {useSavedPlaces} from '../places/saved'
import {getAction, setSlots} from '../shell/explore/action'
import {useLastKnownPoint} from './last-point'

/** A ride and a meal begin where the phone is, or at home where it can't tell. For who shows the sentence. */
export function useStart(action?: SentenceAction) {
  const isOpen = (action?.key === 'ride' || action?.key === 'eat') && !action.slots.from
  const point = useLastKnownPoint()
  const home = useSavedPlaces(isOpen && point === null).find(({kind}) => kind === 'home')
  useEffect(() => {
    if (!isOpen || getAction() !== action) return
    const put = (value: ActionPlace) => setSlots({from: {value, weak: true}})
    if (point) return put({id: 'here', name: '', ...point})
    if (!home) return
    const {id, name = '', kind, city, lat, lng} = home
    put({id: `saved:${id}`, name, kind, city, lat, lng})
  }, [isOpen, point, home, action])
}
