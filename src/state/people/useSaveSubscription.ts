import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {ActivitySubscription} from '@/atproto/lexicon/notification'
import {updateProfileShadow} from '@/state/cache/profile-shadow'
import {useAgent} from '@/state/session'

async function save(
  agent: Agent,
  queryClient: QueryClient,
  did: string,
  activitySubscription: ActivitySubscription,
) {
  await agent.call('app.zudi.notification.putActivitySubscription', {
    subject: did,
    activitySubscription,
  })
  updateProfileShadow(queryClient, did, {activitySubscription})
  void queryClient.invalidateQueries({queryKey: ['activity-subscriptions']})
}

/** Keeps which of an account's doings the user hears of. */
export function useSaveSubscription(did: string) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (wanted: ActivitySubscription) => save(agent, queryClient, did, wanted),
  })
}

/** The bell goes from the profile with the follow: nobody could turn it off there any more. */
export const endSubscription = (agent: Agent, queryClient: QueryClient, did: string) =>
  save(agent, queryClient, did, {post: false, reply: false})
