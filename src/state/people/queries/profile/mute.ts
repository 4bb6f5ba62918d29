import {useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {currentProfile, updateProfileShadow} from '@/state/cache/profile-shadow'
import {toggle} from '@/state/cache/toggle'
import {RQKEY as mutedKey} from '@/state/people/queries/my-accounts/muted'
import {useAgent} from '@/state/session'

type Press = () => Promise<boolean>

/** `[mute, unmute]` of one account. */
export function useProfileMuteMutationQueue(profile: AnyProfileView): [mute: Press, unmute: Press] {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {did} = profile

  const press = (muted: boolean) => {
    const initialState = Boolean(currentProfile(profile).viewer?.muted)
    updateProfileShadow(queryClient, did, {muted})
    return toggle(`mute ${did}`, muted, {
      initialState,
      async runMutation(_, wanted) {
        await (wanted ? agent.mute(did) : agent.unmute(did))
        void queryClient.invalidateQueries({queryKey: mutedKey()})
        return wanted
      },
      onSuccess: muted => updateProfileShadow(queryClient, did, {muted}),
    })
  }
  return [() => press(true), () => press(false)]
}
