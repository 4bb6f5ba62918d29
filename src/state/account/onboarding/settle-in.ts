import type {Agent} from '@/atproto/agent'
import type {StarterPackView} from '@/atproto/lexicon/graph'
import {IS_GAMES_APP} from '@/env'
import {putMyInterests} from '@/lib/assistant/api/ask-hub'
import {logger} from '@/logger'
import type {ProfileStepResults} from '@/state/account/onboarding/results'
import {bulkWriteFollows} from '@/state/people/queries/profile/bulk-write-follows'
import {saveGamesProfile, saveProfile} from './save-profile'
import {getSeedFollowDids} from './seed-follows'
import {membersOf, pinFeedsOf} from './starter-pack'

function tell(name: string, error: unknown) {
  logger.info(`onboarding: ${name} failed`, {safeMessage: String(error)})
}

/** Work that may fail without keeping anybody from their home. It is done once, and tried anew until then. */
function optional(name: string, work: () => Promise<unknown>): () => Promise<void> {
  let doing: Promise<void> | undefined
  const run = async () => {
    try {
      await work()
    } catch (error) {
      tell(name, error)
      doing = undefined
    }
  }
  return () => {
    doing ??= run()
    return doing
  }
}

interface Newcomer {
  agent: Agent
  interests: string[]
  /** Whom everybody follows at first. */
  seeds: Promise<string[]>
  /** What the person was invited to. */
  pack: Promise<StarterPackView | undefined>
}

/**
 * Gives what fills the home of a new account. It never fails; called again, it does what had failed
 * before.
 */
export function createHomeFiller({agent, interests, seeds, pack}: Newcomer): () => Promise<void> {
  const followed = new Map<string, string>()
  const follow = async () => {
    const invited = await pack
    const known = await seeds
    // There may have been no connection when they were first asked for.
    const dids = new Set(known.length ? known : await getSeedFollowDids(agent.assertDid))
    try {
      for (const did of invited ? await membersOf(agent, invited) : []) dids.add(did)
    } catch (error) {
      tell('the pack’s people', error)
    }
    dids.delete(agent.assertDid)
    if (dids.size) await bulkWriteFollows(agent, [...dids], followed)
  }
  const keepInterests = async () => {
    if (!interests.length) return
    await Promise.all([agent.setInterestsPref({tags: interests}), putMyInterests(interests)])
  }
  const pinFeeds = async () => {
    const invited = await pack
    if (invited) await pinFeedsOf(agent, invited)
  }
  const work = [
    optional('the first follows', follow),
    optional('saving the interests', keepInterests),
    optional('the pack’s feeds', pinFeeds),
  ]
  return async () => {
    await Promise.all(work.map(run => run()))
  }
}

/** Fails when the network has not got the profile, or the photo that was picked for it. */
export async function introduce(
  agent: Agent,
  {profileStepResults}: {profileStepResults: ProfileStepResults},
  pack: StarterPackView | undefined,
): Promise<void> {
  if (IS_GAMES_APP) return saveGamesProfile(agent, profileStepResults)
  const joinedViaStarterPack = pack && {uri: pack.uri, cid: pack.cid}
  const more = joinedViaStarterPack && {joinedViaStarterPack}
  const {failure} = await saveProfile(agent, profileStepResults, more)
  if (failure && profileStepResults.image) throw failure
}
