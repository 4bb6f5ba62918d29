import {hasProp, isRecord} from '@/base/values'
import type {SigPresence} from '@/lib/voz/api/players'
import {readPerson} from '../table/invites'
import type {SigPerson} from '../table/record'

/** Somebody whom the player follows, or who follows the player. */
export interface SigFriend extends SigPerson {
  handle: string
  /** The player follows them. */
  you: boolean
  /** They follow the player. */
  them: boolean
  /** Names the player's follow. */
  rkey?: string
  /** Only of those who follow each other. */
  status?: SigPresence
}

/** What a mark keeps of somebody, so that they can be listed before the service lists them. */
export type MarkedPerson = SigPerson & {handle?: string}

/** A follow, or the end of one, that was asked for on this phone. */
export interface SigFriendMark {
  you: boolean
  /** It is being written. */
  pending?: boolean
  rkey?: string
  person: MarkedPerson
  /** When the player asked for it. */
  at: number
}

export type SigFriendMarks = ReadonlyMap<string, SigFriendMark>

export interface SigFriendList {
  /** The service has answered. */
  on: boolean
  people: readonly SigFriend[]
  /** When the request went out. */
  asked: number
}

const RKEY = /^[A-Za-z0-9._:~-]{1,512}$/
const PRESENCE: readonly SigPresence[] = ['playing', 'online', 'offline']

/** Friends stand first, then who waits to be followed back, then whom the player follows. */
const groupOf = ({you, them}: SigFriend) => (you && them ? 0 : them ? 1 : 2)

export function readFriend(raw: unknown): SigFriend | null {
  const person = readPerson(raw)
  if (!person || !isRecord(raw)) return null
  const you = raw.you === true
  const them = raw.them === true
  if (!you && !them) return null
  const {rkey, handle} = raw
  const hasKey = you && typeof rkey === 'string' && RKEY.test(rkey)
  return {
    ...person,
    handle: typeof handle === 'string' ? handle : '',
    you,
    them,
    ...(hasKey && {rkey}),
    ...(you && them && {status: PRESENCE.find(word => word === raw.status) ?? 'offline'}),
  }
}

export function readFriends(reply: unknown): SigFriend[] {
  const body = hasProp(reply, 'success') && hasProp(reply, 'data') ? reply.data : reply
  const rows = isRecord(body) ? body.people : body
  const friends = new Map<string, SigFriend>()
  for (const row of Array.isArray(rows) ? rows : []) {
    const friend = readFriend(row)
    if (friend && !friends.has(friend.did)) friends.set(friend.did, friend)
  }
  return [...friends.values()]
}

/** Lets go of the marks that a list has caught up with. A list that was asked for before them tells nothing. */
export function settleMarks(marks: SigFriendMarks, {on, people, asked}: SigFriendList) {
  if (!on || !marks.size) return marks
  const followed = new Set(people.flatMap(({did, you}) => (you ? [did] : [])))
  const left = [...marks].filter(
    ([did, {pending, at, you}]) => pending || at > asked || followed.has(did) !== you,
  )
  return left.length < marks.size ? new Map(left) : marks
}

function withMark(friend: SigFriend, mark: SigFriendMark | undefined): SigFriend[] {
  if (!mark) return [friend]
  const {did, name, avatar, handle, them, status} = friend
  const key = mark.rkey ? {rkey: mark.rkey} : {}
  if (mark.you === friend.you) return [mark.you ? {...friend, ...key} : friend]
  if (mark.you) {
    return [{...friend, you: true, ...key, ...(them && {status: status ?? 'offline'})}]
  }
  return them ? [{did, name, avatar, handle, you: false, them}] : []
}

/** The service's list as it stands after what the player has done since. */
export function friendsWithMarks(
  people: readonly SigFriend[],
  marks: SigFriendMarks,
): readonly SigFriend[] {
  const listed = new Set(people.map(({did}) => did))
  const added = [...marks.values()]
    .filter(({you, person}) => you && !listed.has(person.did))
    .sort((one, other) => other.at - one.at)
    .map(({person, rkey}): SigFriend => {
      const {did, name, avatar, handle = ''} = person
      return {did, name, avatar, handle, you: true, them: false, ...(rkey && {rkey})}
    })
  const rank = ({status}: SigFriend) => (status ? PRESENCE.indexOf(status) : 0)
  return [...added, ...people.flatMap(friend => withMark(friend, marks.get(friend.did)))].sort(
    (one, other) => groupOf(one) - groupOf(other) || rank(one) - rank(other),
  )
}
