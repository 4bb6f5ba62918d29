import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import * as api from '@/lib/sounds/api/sounds'
import {keepForLater} from '@/state/outbox/outbox'
import {useAgent} from '@/state/session'
import {type SoundUse, soundJob} from '../sound-job'
import {
  SAVED_SOUNDS_RQKEY,
  SOUND_BY_POST_RQKEY,
  SOUND_POSTS_RQKEY,
  SOUND_RQKEY,
  SOUND_SAVED_STATUS_RQKEY,
} from './keys'

/** Takes the sound out of a post's video. It can take the backend a while. */
export function useExtractSoundMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (input: api.SoundExtraction) => unwrap(await api.extractSound(input)),
    onSuccess(sound, {postUri}) {
      const queryKey = SOUND_BY_POST_RQKEY(postUri)
      if (sound.audioUrl) queryClient.setQueryData(queryKey, sound)
      void queryClient.invalidateQueries({queryKey})
    },
  })
}

// Not a hook, whatever its name says.
const {useSound: countUse} = api

/** From then on the sound's page shows the post, and the post its sound. */
export async function tellSoundUse(queryClient: QueryClient, {soundId, input}: SoundUse) {
  const reply = unwrap(await countUse(soundId, input))
  const stale = [SOUND_RQKEY(soundId), SOUND_POSTS_RQKEY(soundId)]
  if ('postUri' in input) stale.push(SOUND_BY_POST_RQKEY(input.postUri))
  for (const queryKey of stale) void queryClient.invalidateQueries({queryKey})
  return reply
}

/** What could not be told at once is told later. */
export function useUseSoundMutation() {
  const queryClient = useQueryClient()
  const {did} = useAgent()
  return useMutation({
    mutationFn: (use: SoundUse) => tellSoundUse(queryClient, use),
    onError: (_, use) => did && keepForLater(did, soundJob(use)),
  })
}

/** The mark flips at once. What the backend says afterwards holds. */
function useSavedMutation(isSaved: boolean) {
  const queryClient = useQueryClient()
  const change = isSaved ? api.saveSound : api.unsaveSound
  return useMutation({
    mutationFn: async (id: string) => unwrap(await change(id)),
    async onMutate(id) {
      const queryKey = SOUND_SAVED_STATUS_RQKEY(id)
      await queryClient.cancelQueries({queryKey})
      queryClient.setQueryData(queryKey, isSaved)
    },
    onSuccess: () => void queryClient.invalidateQueries({queryKey: SAVED_SOUNDS_RQKEY}),
    onError: (_, id) => queryClient.setQueryData(SOUND_SAVED_STATUS_RQKEY(id), !isSaved),
    onSettled: (_, __, id) =>
      void queryClient.invalidateQueries({queryKey: SOUND_SAVED_STATUS_RQKEY(id)}),
  })
}

export const useSaveSoundMutation = () => useSavedMutation(true)
export const useUnsaveSoundMutation = () => useSavedMutation(false)
