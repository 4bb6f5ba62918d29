import type {Agent} from '@/atproto/agent'
import {processVideo} from '@/state/video-upload/process'
import type {VideoAsset, VideoState} from '@/state/video-upload/state'
import {composerReducer, type PostAction} from './state'
import {getWritten, keepJob, write} from './written'

interface Place {
  /** Where the post is kept that is being written. */
  at: string
  postId: string
}

/** Changes a post wherever it is written, also after its screen is gone. */
export function changePost({at, postId}: Place, postAction: PostAction) {
  const written = getWritten(at)
  if (!written) return
  const state = composerReducer(written.state, {type: 'update_post', postId, postAction})
  write(at, {...written, state})
}

/** Puts a film into a post, and sends it while one writes on. */
export function startFilm(place: Place, asset: VideoAsset, agent: Agent) {
  const control = new AbortController()
  const {signal} = control
  changePost(place, {type: 'embed_add_video', asset, abortController: control})
  const job = processVideo(
    asset,
    videoAction => changePost(place, {type: 'embed_update_video', videoAction}),
    agent,
    agent.did ?? '',
    signal,
  )
  keepJob(control, job)
  return signal
}

/** Sends it once more, with its words and captions. */
export function retryFilm(place: Place, {asset, altText, captions}: VideoState, agent: Agent) {
  if (!asset) return
  const signal = startFilm(place, asset, agent)
  const change = (videoAction: Extract<PostAction, {type: 'embed_update_video'}>['videoAction']) =>
    changePost(place, {type: 'embed_update_video', videoAction})
  change({type: 'update_alt_text', altText, signal})
  change({type: 'update_captions', updater: () => captions, signal})
}
