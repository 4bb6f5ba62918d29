/*
 * Finishes a sign-up in two independent parts. One writes the profile and lets its errors reach
 * the caller; the other fills the home with follows, interests and feeds, where a failure is
 * logged and dropped. The seeds and the starter pack come in as promises, so the caller can start
 * loading them early.
 */
import type {Agent} from '@/atproto/agent'
import type {StarterPackView} from '@/atproto/lexicon/graph'
import {IS_GAMES_APP} from '@/env'
import {putMyInterests} from '@/lib/api/mirvak/ask-hub'
import {logger} from '@/logger'
import type {OnboardingState} from '../state'
import {bulkWriteFollows} from './bulk-write-follows'
import {saveGamesProfile, saveProfile} from './save-profile'
import {membersOf, pinFeedsOf} from './starter-pack'

/** Work that may fail without keeping anybody from their home. */
async function optional<T>(name: string, work: () => Promise<T>): Promise<T | undefined> {
  try {
    // The await matters: returning the bare promise would let its rejection slip past this catch.
    return await work()
  } catch (error) {
    logger.info(`onboarding: ${name} failed`, {safeMessage: String(error)})
    return undefined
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

/** Fills the home of a new account. Never fails. */
export async function fillHome({agent, interests, seeds, pack}: Newcomer): Promise<void> {
  const follow = async () => {
    const invited = await pack
    const members =
      invited && (await optional('the pack’s people', () => membersOf(agent, invited)))
    // The set drops duplicates: members A and B with seeds B and C give three follows, not four.
    // If the members can't be read, the seeds still count.
    const dids = new Set([...(members ?? []), ...(await seeds)])
    dids.delete(agent.assertDid)
    // With nobody left after removing the account itself, no write is sent.
    if (dids.size) await bulkWriteFollows(agent, [...dids])
  }
  const keepInterests = async () => {
    // An empty choice writes nothing.
    if (!interests.length) return
    await Promise.all([agent.setInterestsPref({tags: interests}), putMyInterests(interests)])
  }
  const pinFeeds = async () => {
    const invited = await pack
    if (invited) await pinFeedsOf(agent, invited)
  }
  await Promise.all([
    optional('the first follows', follow),
    optional('saving the interests', keepInterests),
    optional('the pack’s feeds', pinFeeds),
  ])
}

/** Fails when the network has not got the profile. */
export async function introduce(
  agent: Agent,
  {profileStepResults}: OnboardingState,
  pack: StarterPackView | undefined,
): Promise<void> {
  if (IS_GAMES_APP) return saveGamesProfile(agent, profileStepResults)
  // Only the reference to the pack is stored, not its whole view; without a pack it stays
  // undefined.
  const joinedViaStarterPack = pack && {uri: pack.uri, cid: pack.cid}
  await saveProfile(agent, profileStepResults, joinedViaStarterPack && {joinedViaStarterPack})
}
