import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {list, text} from '@/atproto/lexicon/read'
import {MAX_HOME_ROOMS} from '@/lib/home/limits'
import {GUEST} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

export type HomeRoomKey = 'explore' | 'listen' | 'foryou' | 'watch' | 'live' | 'read' | 'shop'

export interface HomeRoom {
  key: HomeRoomKey
  label: MessageDescriptor
  line: MessageDescriptor
}

/** The rooms that a user may pin to Home, in the order in which they stand there. */
export const HOME_ROOMS: readonly HomeRoom[] = [
  {key: 'explore', label: msg`Explore`, line: msg`What is going on around you`},
  {key: 'listen', label: msg`Listen`, line: msg`Music, talks and stories`},
  {key: 'foryou', label: msg`For you`, line: msg`Posts picked for your taste`},
  {key: 'watch', label: msg`Watch`, line: msg`Videos, one after the other`},
  {key: 'live', label: msg`Live`, line: msg`People who are live now`},
  {key: 'read', label: msg`Read`, line: msg`News and long reads`},
  {key: 'shop', label: msg`Shop`, line: msg`Things from shops you like`},
]

export const DEFAULT_HOME_ROOMS: HomeRoomKey[] = ['explore', 'foryou', 'watch']
const FORMER_DEFAULT: HomeRoomKey[] = ['listen', 'foryou', 'watch']

export const homeRoom = (key: string) => HOME_ROOMS.find(room => room.key === key)

/** The rooms to show for a stored choice. The default of earlier versions reads as today's. */
export function pinnedRooms(stored: unknown): HomeRoomKey[] {
  if (!Array.isArray(stored)) return DEFAULT_HOME_ROOMS
  const former = stored.length === 3 && FORMER_DEFAULT.every(key => stored.includes(key))
  if (former) return DEFAULT_HOME_ROOMS
  const known = HOME_ROOMS.map(({key}) => key).filter(key => stored.includes(key))
  return known.length > 0 ? known.slice(0, MAX_HOME_ROOMS) : DEFAULT_HOME_ROOMS
}

/** No room. It tells a choice of today from the default of earlier versions, which may name the same three. */
const CHOSEN = 'chosen'

/** An account's pinned rooms, or a guest's. */
export function useHomeRooms(did = GUEST) {
  const [stored, store] = useStorage(account, [did, 'homeRooms'], list(text))
  const choose = (rooms: HomeRoomKey[]) => store([...rooms, CHOSEN])
  return [pinnedRooms(stored), choose] as const
}
