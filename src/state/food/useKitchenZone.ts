import {useZoneAt} from '@/state/places/phones-zone'
import {useFoodSettingsQuery} from './queries/settings'

/** By whose clocks the own kitchen cooks: those that its hours name, else those of where it stands. */
export function useKitchenZone(isAsked = true): string | undefined {
  const {data} = useFoodSettingsQuery(isAsked)
  const found = useZoneAt(data)
  return data?.tz || found
}
