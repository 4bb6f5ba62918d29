import type {ChatPrivacy} from '@/lib/messages/api/types'
import {Viewer} from '../appview/viewer'
import {allowedBy} from '../world/gates'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

/** What people have chosen to show of themselves, by DID. */
export const privacyOf = perWorld(() => new Map<string, ChatPrivacy>())

/** Whether a reader may see that somebody is there. */
export function showsPresence(world: World, did: string, reader: string) {
  const account = world.accounts.get(did)
  if (!account || account.status || privacyOf(world).get(did)?.lastSeen === false) return false
  return !new Viewer(world, 'pds', reader).isBlockedEitherWay(did)
}

/**
 * Why somebody may not write to another, in the words by which apps tell the cases apart. Who has
 * written back can be written to whatever they let in.
 */
export function closedTo(world: World, from: string, to: string, hasWritten: boolean) {
  if (!world.accounts.get(to)) return 'recipient does not exist'
  if (new Viewer(world, 'pds', from).isBlockedEitherWay(to)) {
    return 'block between recipient and sender'
  }
  const allowed = hasWritten ? 'all' : allowedBy(world.repos, to)
  if (allowed === 'none') return 'recipient has disabled incoming messages'
  if (allowed === 'following' && !world.network.follows.get(to, from)) {
    return 'recipient requires incoming messages to come from someone they follow'
  }
}
