/*
 * Builds the posts of the composer again from a draft and the files that were loaded for it.
 * loadedMedia is asked by the same local paths that stand in the record and that extractLocalRefs
 * collects. Text, labels, link, quote, GIF and pictures go straight into the posts. Films are
 * handed back apart, each with the index of its post, because they have to be made ready before
 * they can go in.
 */
import type {Draft, DraftCaption, DraftPost, DraftVideo} from '@/atproto/lexicon/draft'
import {RichText} from '@/atproto/rich-text/rich-text'
import {postUriToRelativePath, toZudiAppUrl} from '@/lib/links/urls'
import {Logger} from '@/logger'
import {readImage} from '@/platform/photos'
import {type ComposerImage, createComposerImage} from '@/state/composer/gallery'
import {
  type ComposerEmbed,
  type ComposerPostState,
  createPost,
  type LoadedMedia,
} from '@/state/composer/state'
import {parseGif, toGif} from './gif'
import {mimeTypeOfPath} from './media/paths'

const logger = Logger.create(Logger.Context.Drafts)

export interface RestoredVideo {
  uri: string
  mimeType: string
  altText: string
  captions: Pick<DraftCaption, 'lang' | 'content'>[]
}

interface Restored {
  posts: ComposerPostState[]
  /** Each with the index of its post, into which it goes once it was made ready again. */
  restoredVideos: [postIndex: number, video: RestoredVideo][]
}

/** What a draft says, as it is written on. */
export async function draftToComposerPosts(
  draft: Draft,
  loadedMedia: LoadedMedia,
): Promise<Restored> {
  const posts: ComposerPostState[] = []
  const restoredVideos: Restored['restoredVideos'] = []
  for (const [index, post] of draft.posts.entries()) {
    const richtext = new RichText({text: post.text || ''})
    // The draft keeps bare text, so its facets are found anew here.
    richtext.detectFacetsWithoutResolution()
    const labels = post.labels?.values.map(({val}) => val) ?? []
    posts.push({...createPost(richtext, await embedOf(post, loadedMedia)), labels})
    const video = post.embedVideos?.[0]
    const uri = video && loadedMedia.get(video.localRef.path)
    // A film whose file was not loaded is left out without an error, and its post stays.
    if (uri) restoredVideos.push([index, videoOf(video, uri)])
  }
  return {posts, restoredVideos}
}

async function embedOf(post: DraftPost, loaded: LoadedMedia): Promise<ComposerEmbed> {
  const externals = post.embedExternals ?? []
  // The same list can hold GIFs and plain links, and parseGif tells them apart. The last GIF and
  // the first link count: of link A, GIF B and GIF C, A and C are taken.
  const gif = externals.map(parseGif).findLast(Boolean)
  const link = externals.find(external => !parseGif(external))
  const quoted = post.embedRecords?.[0]?.record.uri
  const path = quoted && postUriToRelativePath(quoted)
  const images = await restoreImages(post, loaded)
  // Pictures go before a GIF. The choice looks at the pictures that could be read, so a GIF still
  // shows if none of them could.
  return {
    quote: path ? {type: 'link', uri: toZudiAppUrl(path)} : undefined,
    link: link && {type: 'link', uri: link.uri},
    media: images.length
      ? {type: 'images', images}
      : gif && {type: 'gif', gif: toGif(gif), alt: gif.alt},
  }
}

/** One after the other: each is as large as the camera made it, and is opened for its size. */
async function restoreImages({embedImages = []}: DraftPost, loaded: LoadedMedia) {
  const images: ComposerImage[] = []
  for (const {localRef, alt = ''} of embedImages) {
    const {path} = localRef
    const file = loaded.get(path)
    // A picture without a loaded file is skipped, and the ones after it move up.
    if (!file) continue
    try {
      // The path goes along so that record.ts can save an unedited picture under the same name
      // again. It and the alt text come after the spread, so they win over what the new picture
      // brings.
      images.push({...(await createComposerImage(await readImage(file))), alt, localRefPath: path})
    } catch (error) {
      logger.error('Failed to load draft image', {path, safeMessage: error})
    }
  }
  return images
}

const videoOf = ({localRef, alt = '', captions = []}: DraftVideo, uri: string): RestoredVideo => ({
  uri,
  mimeType: mimeTypeOfPath(localRef.path),
  altText: alt,
  captions: captions.map(({lang, content}) => ({lang, content})),
})

/** The names of all pictures and films of a draft. */
export const extractLocalRefs = ({posts}: Draft): Set<string> =>
  new Set(
    posts.flatMap(({embedImages = [], embedVideos = []}) =>
      [...embedImages, ...embedVideos].map(({localRef}) => localRef.path),
    ),
  )
