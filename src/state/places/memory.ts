import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import type {Point} from '@/lib/places/geocode'
import {getLastPosition, getPosition} from '@/platform/location'
import {useSession} from '@/state/session'
import {account, useStorage} from '@/storage'

interface PlaceMemory {
  /** The town that the account last said it is in. */
  city?: string
  /** When a place was last sent to the backend. */
  sentAt?: number
  /** The phone's location was asked for. */
  asked?: boolean
}

/** Where the account is, as far as it said so. Kept on the phone, for each account. */
export function usePlaceMemory() {
  const did = useSession().currentAccount?.did ?? 'pwi'
  const path = [did, 'placeMemory']
  const [memory] = useStorage<PlaceMemory>(account, path)
  const change = (next: PlaceMemory) =>
    account.set(path, {...account.get<PlaceMemory>(path), ...next})
  return {
    city: memory?.city,
    sentAt: memory?.sentAt,
    asked: !!memory?.asked,
    setCity: (city: string) => change({city}),
    setSentAt: (sentAt: number) => change({sentAt}),
    setAsked: (asked: boolean) => change({asked}),
  }
}

/** Tells the backend where the user is. Answers the town that it takes this for, if there is one. */
export async function sendPlace(
  {label = '', lat, lng}: Point & {label?: string},
  client = getMirvakApiClient(),
): Promise<{city: string} | undefined> {
  const {data} = await client.put<{city: string | null}>('/api/v1/users/me/place', {
    label,
    lat,
    lng,
  })
  return data?.city ? {city: data.city} : undefined
}

export async function devicePoint(): Promise<Point | undefined> {
  const position = (await getLastPosition()) ?? (await getPosition())
  return position && {lat: position.latitude, lng: position.longitude}
}
