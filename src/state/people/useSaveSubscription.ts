import {useMutation, useQueryClient} from '@tanstack/react-query'
import type {ActivitySubscription} from '@/atproto/lexicon/notification'
import {updateProfileShadow} from '@/state/cache/profile-shadow'
import {useAgent} from '@/state/session'

/** Keeps which of an account's doings the user hears of. */
export function useSaveSubscription(did: string) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (activitySubscription: ActivitySubscription) =>
      agent.call('app.zudi.notification.putActivitySubscription', {
        subject: did,
        activitySubscription,
      }),
    onSuccess(_, activitySubscription) {
      updateProfileShadow(queryClient, did, {activitySubscription})
      void queryClient.invalidateQueries({queryKey: ['activity-subscriptions']})
    },
  })
}
