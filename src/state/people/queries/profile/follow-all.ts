import {useMutation, useQueryClient} from '@tanstack/react-query'
import type {ProfileView} from '@/atproto/lexicon/actor'
import {wait} from '@/lib/async/wait'
import {isBlockedOrBlocking} from '@/lib/records/relation'
import {currentProfile, updateProfileShadow} from '@/state/cache/profile-shadow'
import {PENDING} from '@/state/cache/shadowed'
import {toggle} from '@/state/cache/toggle'
import {outdateFollowing} from '@/state/feeds/queries/keys'
import {RQKEY as followsKey} from '@/state/people/queries/graph/follows'
import {useAgent} from '@/state/session'
import {patchFollowed} from '@/state/stories/queries/followed'
import {bulkWriteFollows} from './bulk-write-follows'
import {countFollowsAnew} from './follow'

const SHORTEST = 500

/** Who can still be followed, each once. */
export const toFollow = (profiles: ProfileView[]): string[] => [
  ...new Set(
    profiles.flatMap(profile => {
      const now = currentProfile(profile)
      return now.viewer?.following || isBlockedOrBlocking(now) ? [] : [now.did]
    }),
  ),
]

/** Follows many accounts in one go. They show it at once, and those that fail go back to what they were. */
export function useFollowAllMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (dids: string[]) => {
      const known = new Map<string, string>()
      const written = wait(SHORTEST, bulkWriteFollows(agent, dids, known))
      // It can fail before the buttons wait for it.
      written.catch(() => {})
      const follow = (did: string) => {
        updateProfileShadow(queryClient, did, {followingUri: PENDING})
        // An account's own button waits until all are written.
        return toggle<string | undefined>(`follow ${did}`, true, {
          initialState: undefined,
          async runMutation() {
            await written.catch(error => {
              // Those before the failure are followed.
              if (!known.has(did)) throw error
            })
            return known.get(did)
          },
          onSuccess(followingUri) {
            updateProfileShadow(queryClient, did, {followingUri})
            if (agent.did && followingUri) patchFollowed(queryClient, agent.did, did, true)
          },
        })
      }
      await Promise.allSettled(dids.map(follow))
      void outdateFollowing(queryClient)
      if (agent.did) {
        countFollowsAnew(queryClient, agent.did)
        // It is read anew when it is next opened.
        void queryClient.invalidateQueries({queryKey: followsKey(agent.did), refetchType: 'none'})
      }
      await written
      return dids
    },
  })
}
