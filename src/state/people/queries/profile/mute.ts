import {useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {currentProfile, updateProfileShadow} from '@/state/cache/profile-shadow'
import {toggle} from '@/state/cache/toggle'
import {RQKEY as mutedKey} from '@/state/people/queries/my-accounts/muted'
import {useAgent} from '@/state/session'

type Press = () => Promise<boolean>

export function useProfileMuteMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return async ({did}: {did: string}) => {
    await agent.mute(did)
    void queryClient.invalidateQueries({queryKey: mutedKey()})
  }
}

export function useProfileUnmuteMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return async ({did}: {did: string}) => {
    await agent.unmute(did)
    void queryClient.invalidateQueries({queryKey: mutedKey()})
  }
}

/** `[mute, unmute]` of one account. */
export function useProfileMuteMutationQueue(profile: AnyProfileView): [mute: Press, unmute: Press] {
  const queryClient = useQueryClient()
  const mute = useProfileMuteMutation()
  const unmute = useProfileUnmuteMutation()
  const {did} = profile

  const press = (muted: boolean) => {
    const initialState = Boolean(currentProfile(profile).viewer?.muted)
    updateProfileShadow(queryClient, did, {muted})
    return toggle(`mute ${did}`, muted, {
      initialState,
      async runMutation(_, wanted) {
        await (wanted ? mute : unmute)({did})
        return wanted
      },
      onSuccess: muted => updateProfileShadow(queryClient, did, {muted}),
    })
  }
  return [() => press(true), () => press(false)]
}
