import {type QueryKey, useQuery} from '@tanstack/react-query'
import {type ApiEnvelope, unwrap} from '@/lib/api/mirvak/client'
import * as api from '@/lib/sounds/api/sounds'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {
  SAVED_SOUNDS_RQKEY,
  SOUND_BY_POST_RQKEY,
  SOUND_POSTS_RQKEY,
  SOUND_RQKEY,
  SOUND_SAVED_STATUS_RQKEY,
  SOUND_STATUS_RQKEY,
  SOUNDS_FOR_POSTS_RQKEY,
  TRENDING_SOUNDS_RQKEY,
} from './keys'

const PAGE = 30
const ASKS_AGAIN_MS = 2000

/** What only members may ask for. */
function useMemberQuery<T>(
  queryKey: QueryKey,
  ask: () => Promise<ApiEnvelope<T>>,
  isWanted: boolean,
) {
  const {hasSession} = useSession()
  return useQuery({
    queryKey,
    queryFn: async () => unwrap(await ask()),
    staleTime: STALE.MINUTES.FIVE,
    enabled: hasSession && isWanted,
  })
}

/** The sound of a post's video; null when nobody has taken it out yet. */
export const useSoundByPostQuery = (postUri = '') =>
  useMemberQuery(
    SOUND_BY_POST_RQKEY(postUri),
    async () => {
      const {data = null, ...reply} = await api.getSoundByPost(postUri)
      return {...reply, data}
    },
    !!postUri,
  )

export const useSoundQuery = (id = '') =>
  useMemberQuery(SOUND_RQKEY(id), () => api.getSound(id), !!id)

/** Asks again and again until the sound is no longer in the making. */
export const useSoundStatusQuery = (id = '', enabled = false) =>
  useQuery({
    queryKey: SOUND_STATUS_RQKEY(id),
    queryFn: async () => unwrap(await api.getSoundStatus(id)),
    enabled: enabled && !!id,
    // One answer that got lost doesn't end the wait.
    refetchInterval: ({state: {data}}) =>
      data && data.status !== 'processing' ? false : ASKS_AGAIN_MS,
  })

/** For rows that ask for many at once; the app's own road is `useSoundByPostQuery`. */
export const useSoundsForPostsQuery = (postUris: string[]) =>
  useMemberQuery(
    SOUNDS_FOR_POSTS_RQKEY(postUris),
    () => api.getSoundsForPosts(postUris),
    postUris.length > 0,
  )

export const useSoundPostsQuery = (id = '') =>
  useMemberQuery(SOUND_POSTS_RQKEY(id), () => api.getSoundPosts(id, {limit: PAGE}), !!id)

export const useTrendingSoundsQuery = (text = '') =>
  useMemberQuery(
    TRENDING_SOUNDS_RQKEY(text),
    () => api.getTrendingSounds({limit: PAGE, q: text}),
    true,
  )

export const useSoundSavedQuery = (id = '') =>
  useMemberQuery(
    SOUND_SAVED_STATUS_RQKEY(id),
    async () => {
      const {data, ...reply} = await api.isSoundSaved(id)
      return {...reply, data: data?.saved ?? false}
    },
    !!id,
  )

export const useSavedSoundsQuery = () =>
  useMemberQuery(SAVED_SOUNDS_RQKEY, () => api.getSavedSounds(), true)
