/*
 * Starts loading the accounts to follow and the starter pack of an invitation, and hands both out
 * as promises that the caller can await later.
 */
import {useState} from 'react'
import type {StarterPackView} from '@/atproto/lexicon/graph'
import {logger} from '@/logger'
import {useActiveStarterPack} from '@/state/account/logged-out/starter-pack'
import {getSeedFollowDids} from '@/state/account/onboarding/seed-follows'
import {useAgent} from '@/state/session'

export interface FirstHome {
  seeds: Promise<string[]>
  pack: Promise<StarterPackView | undefined>
}

/** What the first home will be made of is looked up while the questions are answered. */
export function useFirstHome(): FirstHome {
  const agent = useAgent()
  const invited = useActiveStarterPack()
  // The lazy initialiser starts the requests once, with the agent and the invitation of the first
  // render; later renders return the same promises.
  const [home] = useState(() => {
    const loadPack = async (starterPack: string) => {
      try {
        return (await agent.call('app.zudi.graph.getStarterPack', {starterPack})).data.starterPack
      } catch (error) {
        // A pack that fails to load counts as no pack, so awaiting it does not reject.
        logger.info('onboarding: no starter pack', {safeMessage: String(error)})
        return undefined
      }
    }
    return {
      seeds: getSeedFollowDids(agent.assertDid),
      pack: invited ? loadPack(invited.uri) : Promise.resolve(undefined),
    }
  })
  return home
}
