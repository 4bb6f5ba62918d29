/*
 * Holds the follows and unfollows made on this phone, so that they show before the server's list
 * has them. A change is marked as pending, written to the network, and then confirmed or put back.
 * A fresh list from the server settles the marks of its account. Marks are kept by account and
 * emptied on an account reset, which can happen while a write is still under way.
 */
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {messageOf} from '@/lib/errors/log'
import {
  type MarkedPerson,
  type SigFriendList,
  type SigFriendMark,
  type SigFriendMarks,
  settleMarks,
} from '@/lib/voz/people/friends'
import {logger} from '@/logger'

/**
 * One shared map for "no marks", because `setMarks` tells by identity whether anything changed.
 */
const NONE: SigFriendMarks = new Map()
const FOLLOW = 'app.zudi.graph.follow'

/** The marks of each account, by its DID. */
const store = createStore<ReadonlyMap<string, SigFriendMarks>>(new Map())
registerAccountReset('sig-friend-marks', () => store.set(new Map()))

const marksOf = (me: string | undefined) => (me && store.get().get(me)) || NONE
export const friendMark = (me: string, did: string) => marksOf(me).get(did)
export const useFriendMarks = (me: string | undefined) => store.useValue(() => marksOf(me))

/**
 * The same map back means no change, and the store then gets its old value.
 */
const setMarks = (me: string, marks: SigFriendMarks) =>
  store.set(all => (marks === marksOf(me) ? all : new Map(all).set(me, marks)))

/**
 * Works on a copy: the map in the store may be in a reader's hands, and an edit in place would
 * keep its identity.
 */
function setMark(me: string, did: string, mark: SigFriendMark | undefined) {
  const marks = new Map(marksOf(me))
  if (mark) marks.set(did, mark)
  else marks.delete(did)
  setMarks(me, marks)
}

export const settleFriendMarks = (me: string, list: SigFriendList) =>
  setMarks(me, settleMarks(marksOf(me), list))

export const followUri = (me: string, rkey: string) => `at://${me}/${FOLLOW}/${rkey}`

interface By {
  agent: Pick<Agent, 'createRecord' | 'deleteRecord' | 'getProfile'>
  me: string
  now?: number
}

/**
 * A guest can't be followed: 'did:guest:1' is refused, 'did:plc:1' is not.
 */
const canFollow = (did: string, me: string) =>
  did !== me && did.startsWith('did:') && !did.startsWith('did:guest:')

/**
 * Leaves behind whatever else the caller's object carries, such as an `rkey`.
 */
const pick = ({did, name, avatar, handle}: MarkedPerson): MarkedPerson => ({
  did,
  name,
  avatar,
  ...(handle && {handle}),
})

/** Shows a change at once, and takes only that back if it can't be written. */
async function whileMarked(
  me: string,
  mark: SigFriendMark,
  write: () => Promise<Partial<SigFriendMark>>,
): Promise<boolean> {
  const {did} = mark.person
  // Read before the pending mark replaces it. If it is undefined, putting it back removes the
  // mark.
  const before = friendMark(me, did)
  setMark(me, did, {...mark, pending: true})
  try {
    const written = await write()
    // Who has left the phone since has no marks any more.
    if (friendMark(me, did)) setMark(me, did, {...mark, ...written})
    return true
  } catch (error) {
    logger.warn('sig friends: the follow was not changed', {error: messageOf(error)})
    if (friendMark(me, did)) setMark(me, did, before)
    return false
  }
}

/** Whether the player follows them now. One change at a time for each person. */
export async function followPerson(person: MarkedPerson, {agent, me, now = Date.now()}: By) {
  const {did} = person
  // No await stands between this check and the pending mark, so a second tap can't slip in.
  if (!canFollow(did, me) || friendMark(me, did)?.pending) return false
  return whileMarked(me, {you: true, person: pick(person), at: now}, async () => {
    const createdAt = new Date(now).toISOString()
    const {uri} = await agent.createRecord(FOLLOW, {subject: did, createdAt})
    return {rkey: new AtUri(uri).rkey}
  })
}

export async function unfollowPerson(
  person: MarkedPerson & {rkey?: string},
  {agent, me, now = Date.now()}: By,
) {
  const {did} = person
  const mark = friendMark(me, did)
  if (mark?.pending) return false
  // A mark that says "followed" is newer than the row that was tapped, so its key goes first.
  // Without a key, the profile is asked for the follow's address.
  const known = mark?.you ? mark.rkey : person.rkey
  return whileMarked(me, {you: false, person: pick(person), at: now}, async () => {
    const uri = known
      ? followUri(me, known)
      : (await agent.getProfile({actor: did})).data.viewer?.following
    // Caught in `whileMarked`, which puts the old mark back and answers false.
    if (!uri) throw new Error('No follow is known')
    await agent.deleteRecord(uri)
    // Nothing to add: the mark stays as "not followed", no longer pending, until a list settles
    // it.
    return {}
  })
}
