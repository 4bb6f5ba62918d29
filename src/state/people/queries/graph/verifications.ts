import {useMutation} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {AnyProfileView, VerificationView} from '@/atproto/lexicon/actor'
import {until} from '@/lib/async/retry'
import {useAnalytics} from '@/state/analytics/analytics'
import {useAgent} from '@/state/session'
import {useUpdateProfileVerificationCache} from './verification'

/**
 * Waits until the network's service shows a change of an account's verifications. The record is written by
 * then: a read that fails is no answer yet, and no failure of the change.
 */
const whenShown = (agent: Agent, did: string, isShown: (uris: string[]) => boolean) =>
  until(
    5,
    1000,
    answer => {
      if (!answer) return false
      return isShown(answer.data.verification?.verifications.map(({uri}) => uri) ?? [])
    },
    () => agent.getProfile({actor: did}),
  )

/** Vouches for an account, under the handle and the name that it has now. */
export function useVerificationCreateMutation() {
  const agent = useAgent()
  const {metric} = useAnalytics()
  const refresh = useUpdateProfileVerificationCache()
  return useMutation({
    async mutationFn({profile}: {profile: AnyProfileView}) {
      if (!agent.did) throw new Error('User not logged in')
      const {did: subject, handle, displayName = ''} = profile
      const record = {subject, handle, displayName}
      const {uri} = await agent.createRecord('app.zudi.graph.verification', record)
      await whenShown(agent, subject, uris => uris.includes(uri))
    },
    async onSuccess(_, {profile}) {
      metric('verification:create')
      await refresh({profile})
    },
  })
}

interface Removal {
  profile: AnyProfileView
  /** Those that the user wrote. */
  verifications: VerificationView[]
}

export function useVerificationsRemoveMutation() {
  const agent = useAgent()
  const {metric} = useAnalytics()
  const refresh = useUpdateProfileVerificationCache()
  return useMutation({
    async mutationFn({profile, verifications}: Removal) {
      if (!agent.did) throw new Error('User not logged in')
      const removed = verifications.map(({uri}) => uri)
      await Promise.all(removed.map(uri => agent.deleteRecord(uri)))
      await whenShown(agent, profile.did, uris => !removed.some(uri => uris.includes(uri)))
    },
    async onSuccess(_, {profile}) {
      metric('verification:revoke')
      await refresh({profile})
    },
  })
}
