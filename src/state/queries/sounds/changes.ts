/*
 * Takes sounds out of posts, counts their use and marks them as saved, then brings the cached
 * answers in line. What is known already goes straight into the cache, and invalidation has React
 * Query ask the backend again.
 */
import {useMutation, useQueryClient} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import * as api from '@/lib/api/mirvak/sounds'
import {
  SAVED_SOUNDS_RQKEY,
  SOUND_BY_POST_RQKEY,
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
      // A sound without an audio address isn't cached as the answer. The invalidation below runs
      // either way, so the post's sound is asked for again.
      if (sound.audioUrl) queryClient.setQueryData(queryKey, sound)
      void queryClient.invalidateQueries({queryKey})
    },
  })
}

// Not a hook, whatever its name says.
const {useSound: countUse} = api

interface Use {
  soundId: string
  input: Parameters<typeof countUse>[1]
}

export function useUseSoundMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async ({soundId, input}: Use) => unwrap(await countUse(soundId, input)),
    onSuccess: (_, {soundId}) =>
      void queryClient.invalidateQueries({queryKey: SOUND_RQKEY(soundId)}),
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
      // A status request still on its way could land after the flip and put the old mark back.
      await queryClient.cancelQueries({queryKey})
      queryClient.setQueryData(queryKey, isSaved)
    },
    onSuccess: () => void queryClient.invalidateQueries({queryKey: SAVED_SOUNDS_RQKEY}),
    // Goes back to the opposite of the wish, so a failed save shows false until the refetch in
    // onSettled brings the stored status.
    onError: (_, id) => queryClient.setQueryData(SOUND_SAVED_STATUS_RQKEY(id), !isSaved),
    onSettled: (_, __, id) =>
      void queryClient.invalidateQueries({queryKey: SOUND_SAVED_STATUS_RQKEY(id)}),
  })
}

export const useSaveSoundMutation = () => useSavedMutation(true)
export const useUnsaveSoundMutation = () => useSavedMutation(false)
