/*
 * Condenses a stored draft into what a list of drafts needs: a short form of each post, and counts
 * over the whole thread. summaryOf handles one post and returns its files and GIFs beside the
 * short form, because the counts take in more than is shown. Whether a file is there is asked of
 * the local media store while the summary is made, so the answer is as old as the summary.
 */
import type {Draft, DraftPost, DraftView} from '@/atproto/lexicon/draft'
import type {useAnalytics} from '@/state/analytics/analytics'
import {getDeviceId} from '@/state/analytics/device-id'
import {type DraftGif, parseGif} from './gif'
import {mediaExists} from './media/store'

export interface DraftMedia {
  localPath: string
  altText: string
  /** Its file is on this phone. */
  exists: boolean
}

export interface DraftPostSummary {
  /**
   * Made from the position, as post-0 for the first, so it is unique only within one draft.
   */
  id: string
  text: string
  images?: DraftMedia[]
  /**
   * The first film only, though all of them are counted in meta.
   */
  video?: DraftMedia
  gif?: DraftGif
}

/** What the list of drafts shows of one. */
export interface DraftSummary {
  id: string
  createdAt: string
  updatedAt: string
  draft: Draft
  posts: DraftPostSummary[]
  meta: {
    isOriginatingDevice: boolean
    postCount: number
    replyCount: number
    hasMedia: boolean
    hasMissingMedia: boolean
    mediaCount: number
    hasQuotes: boolean
    quoteCount: number
  }
}

const mediaOf = ({localRef: {path}, alt = ''}: {localRef: {path: string}; alt?: string}) => ({
  localPath: path,
  altText: alt,
  exists: mediaExists(path),
})

function summaryOf(post: DraftPost, index: number) {
  const images = post.embedImages?.map(mediaOf)
  const videos = post.embedVideos?.map(mediaOf) ?? []
  // An external that is no GIF becomes an empty list and so drops out; plain links are not counted
  // as media.
  const gifs = post.embedExternals?.flatMap(external => parseGif(external) ?? []) ?? []
  const shown: DraftPostSummary = {
    id: `post-${index}`,
    text: post.text || '',
    images: images?.length ? images : undefined,
    video: videos[0],
    gif: gifs.at(-1),
  }
  return {shown, files: [...(images ?? []), ...videos], gifCount: gifs.length}
}

interface Options {
  view: DraftView
  analytics: Pick<ReturnType<typeof useAnalytics>, 'logger'>
}

export function draftViewToSummary({view, analytics}: Options): DraftSummary {
  const {id, createdAt, updatedAt, draft} = view
  const posts = draft.posts.map(summaryOf)
  const files = posts.flatMap(post => post.files)
  // Starts from the pictures and films and adds the GIFs: two pictures and a film in one post and
  // a GIF in the next make 3 + 1 = 4.
  const mediaCount = posts.reduce((sum, {gifCount}) => sum + gifCount, files.length)
  const quoteCount = draft.posts.reduce((sum, post) => sum + (post.embedRecords?.length ?? 0), 0)
  const isOriginatingDevice = draft.deviceId === getDeviceId()
  // GIFs have no local file here, so they can't be missing.
  const hasMissingMedia = files.some(({exists}) => !exists)
  // On other devices missing files are to be expected, so only the one that made the draft warns.
  if (isOriginatingDevice && hasMissingMedia) {
    analytics.logger.warn('Draft is missing media on originating device')
  }
  return {
    id,
    createdAt,
    updatedAt,
    draft,
    posts: posts.map(({shown}) => shown),
    meta: {
      isOriginatingDevice,
      postCount: posts.length,
      replyCount: posts.length - 1,
      hasMedia: mediaCount > 0,
      hasMissingMedia,
      mediaCount,
      hasQuotes: quoteCount > 0,
      quoteCount,
    },
  }
}
