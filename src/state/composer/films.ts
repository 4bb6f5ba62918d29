import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Agent} from '@/atproto/agent'
import {isBlobMissing} from '@/atproto/xrpc'
import {readVideo} from '@/state/video-editor/video-upload/asset'
import {processVideo} from '@/state/video-editor/video-upload/process'
import type {CompressedVideo, VideoAsset, VideoState} from '@/state/video-editor/video-upload/state'
import {act} from './changes'
import {filmOf} from './readiness'
import type {ComposerThread, PostAction} from './state'
import {getWritten, keepJob} from './written'

export interface Place {
  /** Where the post is kept that is being written. */
  at: string
  postId: string
}

/** Changes a post wherever it is written, also after its screen is gone. */
export const changePost = ({at, postId}: Place, postAction: PostAction) =>
  act(at, {type: 'update_post', postId, postAction})

/** Puts a film into a post, and sends it while one writes on. */
export function startFilm(
  place: Place,
  asset: VideoAsset,
  agent: Agent,
  made?: CompressedVideo | null,
) {
  const control = new AbortController()
  const {signal} = control
  changePost(place, {type: 'embed_add_video', asset, abortController: control})
  const job = processVideo(
    asset,
    videoAction => changePost(place, {type: 'embed_update_video', videoAction}),
    agent,
    agent.did ?? '',
    signal,
    made,
  )
  keepJob(control, job)
  return signal
}

/**
 * Puts a film that was just picked into a post. It is there at once, so that the post can't go out
 * without it; the rest of what its file tells comes after. Fails, without a film, if nobody can read it.
 */
export async function addFilm(place: Place, picked: Parameters<typeof readVideo>[0], agent: Agent) {
  const abortController = new AbortController()
  const known = {mimeType: 'video/mp4', width: 0, height: 0, ...picked}
  changePost(place, {type: 'embed_add_video', asset: known, abortController})
  /** Unless it was taken out, or its post is gone. */
  const current = () => {
    const posts = getWritten(place.at)?.state.thread.posts ?? []
    const film = posts.filter(({id}) => id === place.postId).map(filmOf)[0]
    return film?.abortController === abortController ? film : undefined
  }
  try {
    const asset = await readVideo(picked)
    const film = current()
    if (film) retryFilm(place, {...film, asset}, agent)
  } catch (error) {
    if (!current()) return
    changePost(place, {type: 'embed_remove_video'})
    throw error
  }
}

/** Sends it once more, with its words and captions. */
export function retryFilm(
  place: Place,
  {asset, video, altText, captions}: Pick<VideoState, 'asset' | 'video' | 'altText' | 'captions'>,
  agent: Agent,
) {
  if (!asset) return
  const signal = startFilm(place, asset, agent, video)
  const change = (videoAction: Extract<PostAction, {type: 'embed_update_video'}>['videoAction']) =>
    changePost(place, {type: 'embed_update_video', videoAction})
  change({type: 'update_alt_text', altText, signal})
  change({type: 'update_captions', updater: () => captions, signal})
}

/** A service keeps a film only for a while that no post shows. All other files go up anew with each try. */
export const isFilmMissing = (error: unknown, {posts}: ComposerThread) =>
  isBlobMissing(error) && posts.some(post => filmOf(post)?.status === 'done')

export const tellFilmGone = () => i18n._(msg`The video has to be sent once more.`)

/** The service has no film any more that was sent from here: each has its way to be sent anew. */
export function returnFilms(at: string) {
  for (const post of getWritten(at)?.state.thread.posts ?? []) {
    const film = filmOf(post)
    if (film?.status !== 'done') continue
    const {signal} = film.abortController
    const videoAction = {type: 'to_error', error: tellFilmGone(), signal} as const
    changePost({at, postId: post.id}, {type: 'embed_update_video', videoAction})
  }
}
