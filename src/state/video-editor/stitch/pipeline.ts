/*
 * Turns a stretch of somebody's video and one's own clip into one film, and publishes it as a
 * story or as a post. Both halves are made ready first, then composed and exported, and the
 * address that comes back goes into the story or the post. What a step yields is written into the
 * caller's work object and is not made again while it is there, so a failed try can be repeated
 * with the same object. The signal is looked at between steps, and progress is told as a share of
 * the whole.
 */
import {unwrap} from '@/lib/api/mirvak/client'
import {createStory} from '@/lib/stories/api/stories'
import {closestShape, type EditorComposition} from '@/lib/video-editor/composition'
import {ASPECT_RATIOS} from '@/lib/video-editor/constants'
import {newVideoClip} from '@/lib/video-editor/new-clips'
import {isFileThere, isOwnFile} from '@/platform/files'
import {dropImage} from '@/platform/photos'
import {frameAt} from '@/platform/video-files'
import {isFilmMissing} from '@/state/composer/films'
import {post} from '@/state/composer/post'
import {type ComposerThread, createComposerState} from '@/state/composer/state'
import {putIntoStorage} from '@/state/stories/publish/files'
import {storyMade} from '@/state/stories/queries/changes'
import {exportVideo} from '@/state/video-editor/export/export'
import {extractS3KeyFromUrl, fetchRendered} from '@/state/video-editor/export/storage'
import {readVideo} from '@/state/video-editor/video-upload/asset'
import {compressVideo} from '@/state/video-editor/video-upload/compress'
import {processVideo} from '@/state/video-editor/video-upload/process'
import {
  createVideoState,
  type VideoAsset,
  type VideoState,
  videoReducer,
} from '@/state/video-editor/video-upload/state'
import type {StitchInput} from './jobs'
import {fetchStitchSource} from './source'
import type {StitchJob} from './store'

/** What is done of a stitch: another try goes on from there. */
export interface Work {
  /** Storage keys of the files that are up, by their address. */
  keys: Map<string, string>
  halves?: {source: VideoAsset; own: VideoAsset}
  composition?: EditorComposition
  /** The address of the finished video. */
  url?: string
  thumbnailKey?: string
  thread?: ComposerThread
}

type Tell = (change: Partial<Pick<StitchJob, 'status' | 'progress'>>) => void

/** Makes one video of a part of somebody's and one's own, and publishes it. */
export async function makeStitch(
  input: StitchInput & {id: string},
  work: Work,
  tell: Tell,
  signal: AbortSignal,
) {
  /** A step's part of the whole, from one percentage to another. */
  const reach = (from: number, to: number) => (done: number) =>
    tell({progress: Math.round(from + done * (to - from))})

  // Set only once both halves are ready: a failure or an abort on the way leaves it empty, and the
  // next try prepares them anew.
  work.halves ??= await prepareHalves(input, reach(0, 15), signal)
  signal.throwIfAborted()
  const {halves} = work
  if (!work.url) {
    tell({status: 'uploading'})
    const onProgress = (percent: number) => {
      // The export's own 0 to 100 fills 15 to 70 of the whole: at 40 the job shows 15 + 0.4 × 55 =
      // 37.
      if (percent > 45) tell({status: 'processing'})
      reach(15, 70)(percent / 100)
    }
    work.composition ??= compose(halves, input.source)
    const {composition} = work
    const did = input.agent.assertDid
    work.url = (await exportVideo({composition}, did, onProgress, work.keys, signal)).url
  }
  signal.throwIfAborted()
  if (input.targetType === 'story') await tellStory(input, work.url, work, tell, signal)
  else await publishPost(input, work.url, work, tell, reach(75, 95), signal)
  // The compressed copy may go only now that the film is published, as a failed try still needs
  // it. Where compression gave back the clip's own address there is no copy, and the clip is left
  // alone.
  if (halves.own.uri !== input.clip.uri) dropImage(halves.own.uri)
}

async function prepareHalves(
  {source: {localPath, videoUrl}, clip}: StitchInput,
  onProgress: (done: number) => void,
  signal: AbortSignal,
) {
  const isKnown = localPath && isOwnFile(localPath) && (await isFileThere(localPath))
  const file = isKnown ? localPath : await fetchStitchSource(videoUrl, signal)
  signal.throwIfAborted()
  const source = await readVideo({uri: file})
  const taken = await readVideo({uri: clip.uri})
  // Length and size stay those of the clip as it was read before; only the address is that of the
  // compressed file.
  const {uri} = await compressVideo(taken, {isPicked: !clip.isTaken, onProgress, signal})
  return {source, own: {...taken, uri}}
}

/** The chosen part of the source, then one's own half, in a frame of its shape. */
function compose(
  {source, own}: NonNullable<Work['halves']>,
  {startMs, endMs, isMuted}: StitchInput['source'],
): EditorComposition {
  // An asset calls its length duration, a clip durationMs; a missing length counts as 0.
  const clipOf = (id: string, {duration = 0, ...film}: VideoAsset) =>
    newVideoClip(id, {...film, durationMs: duration})
  // These fields must follow the spread, which brings the values of the whole file. From 2000 to
  // 5000 of the source makes a clip of 3000 at the start, and one's own half then begins at 3000.
  const first = {
    ...clipOf('source', source),
    durationMs: endMs - startMs,
    trimStartMs: startMs,
    trimEndMs: endMs,
    volume: isMuted ? 0 : 1,
  }
  const second = {...clipOf('own', own), startMs: first.durationMs}
  const {width, height} = closestShape(own, Object.values(ASPECT_RATIOS))
  return {width, height, fps: 30, tracks: [{id: 'video', type: 'video', clips: [first, second]}]}
}

async function tellStory(
  {id, source, captionText, queryClient}: StitchInput & {id: string},
  url: string,
  work: Work,
  tell: Tell,
  signal: AbortSignal,
) {
  tell({status: 'creating-story', progress: 85})
  const mediaKey = extractS3KeyFromUrl(url)
  if (!mediaKey) throw new Error('The video is not in the storage')
  const {source: file, own} = work.halves!
  if (!work.thumbnailKey) {
    // The picture comes from where the chosen part begins, asked for in seconds: 2500 ms become
    // 2.5.
    const {path} = await frameAt(file.uri, source.startMs / 1000)
    const picture = {uri: path, mimeType: 'image/jpeg'}
    work.thumbnailKey = await putIntoStorage(picture, 'image', {signal})
    dropImage(path)
  }
  signal.throwIfAborted()
  // The job's id is the request's key and stays the same over all tries, so a repeated request can
  // be told from a new story. The length is in seconds: 3000 ms of the source and 4500 ms of one's
  // own make 7.5.
  const answer = await createStory({
    requestKey: id,
    mediaKey,
    mediaType: 'video',
    thumbnailKey: work.thumbnailKey,
    text: captionText,
    duration: (source.endMs - source.startMs + (own.duration ?? 0)) / 1000,
    embedUri: source.postUri,
    embedType: 'stitch',
  })
  storyMade(queryClient, unwrap(answer).authorDid)
}

async function publishPost(
  {agent, queryClient, source, captionText, langs, gates}: StitchInput,
  url: string,
  work: Work,
  tell: Tell,
  onProgress: (done: number) => void,
  signal: AbortSignal,
) {
  // A kept thread already holds its uploaded film, so a try after a refused post goes straight to
  // posting.
  if (!work.thread) {
    tell({status: 'downloading', progress: 70})
    const asset = await readVideo({uri: await fetchRendered(url, `stitch-${Date.now()}`)})
    signal.throwIfAborted()
    tell({status: 'uploading-zudi'})
    const video = await upload(asset, agent, onProgress, signal)
    const {thread} = createComposerState({
      initText: captionText,
      initQuoteUri: source.postUri,
      initInteractionSettings: gates,
    })
    const [first] = thread.posts
    // Only the media of the embed is replaced; whatever else the composer put there stays, and the
    // thread is cut down to this one post.
    const embed = {...first!.embed, media: {type: 'video', video} as const}
    work.thread = {...thread, posts: [{...first!, embed}]}
  }
  tell({status: 'creating-post', progress: 95})
  const {thread} = work
  try {
    await post(agent, queryClient, {thread, langs, signal})
  } catch (error) {
    // The service clears away what waits too long: the next try sends it again.
    if (isFilmMissing(error, thread)) work.thread = undefined
    // Thrown on in either case, so that the job fails; only what the next try finds differs.
    throw error
  }
}

/** Sends a video as the composer does, and gives what a post embeds. */
async function upload(
  asset: VideoAsset,
  agent: StitchInput['agent'],
  onProgress: (done: number) => void,
  signal: AbortSignal,
): Promise<VideoState> {
  // The video's state takes a controller, not a signal, so the job's abort is passed on to one
  // made here.
  const control = new AbortController()
  signal.addEventListener('abort', () => control.abort())
  let state = createVideoState(asset, control)
  const did = agent.assertDid
  await processVideo(
    asset,
    action => {
      state = videoReducer(state, action)
      if (state.status === 'uploading') onProgress(state.progress)
    },
    agent,
    did,
    control.signal,
  )
  // Looked at before the state, so that a stopped job ends with its abort and not with a message
  // about the video.
  signal.throwIfAborted()
  if (state.status !== 'done') {
    throw new Error(state.status === 'error' ? state.error : 'The video was not taken')
  }
  return state
}
