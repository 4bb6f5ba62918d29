import {Viewer} from '../appview/viewer'
import {allowedBy} from '../world/gates'
import type {World} from '../world/world'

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
