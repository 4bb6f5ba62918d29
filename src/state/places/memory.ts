import {flag, having, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf} from '@/lib/api/mirvak/client'
import type {Point} from '@/lib/places/geocode'
import {currentPoint} from '@/lib/places/here'
import {useSession} from '@/state/session'
import {GUEST} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

interface PlaceMemory {
  /** When a place was last sent to the backend. */
  sentAt?: number
  /** The phone's location was asked for. */
  asked?: boolean
}

const readPlaceMemory = row<PlaceMemory>({sentAt: number, asked: flag})

const pathOf = (did = GUEST) => ({town: [did, 'placeCity'], rest: [did, 'placeMemory']})

/** The town that the account last said it is in. */
export const readTown = (did?: string) => account.get(pathOf(did).town, text)

/** Where the account is, as far as it said so. Kept on the phone, for each account. */
export function usePlaceMemory() {
  const {town, rest} = pathOf(useSession().currentAccount?.did)
  const [city] = useStorage(account, town, text)
  const [memory] = useStorage(account, rest, readPlaceMemory)
  const change = (next: PlaceMemory) =>
    account.set(rest, {...account.get(rest, readPlaceMemory), ...next})
  return {
    city,
    sentAt: memory?.sentAt,
    asked: !!memory?.asked,
    setCity: (next: string) => account.set(town, next),
    setSentAt: (sentAt: number) => change({sentAt}),
    setAsked: (asked: boolean) => change({asked}),
  }
}

/** Tells the backend where the user is. Answers the town that it takes this for, if there is one. */
export async function sendPlace(
  {label = '', lat, lng}: Point & {label?: string},
  client = getMirvakApiClient(),
): Promise<{city: string} | undefined> {
  const {data} = await client
    .put('/api/v1/users/me/place', {
      label,
      lat,
      lng,
    })
    .then(replyOf(having({city: or(text, null)})))
  return data?.city ? {city: data.city} : undefined
}

export const devicePoint = currentPoint
