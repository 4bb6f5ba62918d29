import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {nextTid} from '@/atproto/ids/tid'
import type {Post} from '@/atproto/lexicon/feed'
import {RichText} from '@/atproto/rich-text/rich-text'
import type {Gif} from '@/lib/api/gifs'
import {POST_IMG_MAX} from '@/lib/constants'
import {createGIFDescription} from '@/lib/link-meta/gif-description'
import {compressIfNeeded} from '@/lib/media/manip'
import type {ImageFile} from '@/platform/photos'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {uploadImage} from '@/state/queries/profile/upload-image'
import {fetchResolveGifQuery} from '@/state/queries/resolve-link'
import {postThreadQueryKeyRoot} from '@/state/queries/usePostThread/keys'
import {COMMENTS_THREAD_ROOT} from './thread'

export type CommentMedia =
  {type: 'image'; image: ImageFile & {alt?: string}} | {type: 'gif'; gif: Gif}

interface Comment {
  agent: Agent
  queryClient: QueryClient
  /** The post, or the comment, that it answers. */
  targetUri: string
  text: string
  media?: CommentMedia
}

/** Writes a comment as a reply post. Nothing is written when any step before fails. */
export async function submitVideoComment({agent, queryClient, targetUri, text, media}: Comment) {
  if (!targetUri.startsWith('at://')) throw new Error(`Invalid comment target: ${targetUri}`)
  const {host, rkey} = new AtUri(targetUri)
  const target = await agent.getPost({repo: host, rkey})
  const parent = {uri: target.uri, cid: target.cid}

  const richText = new RichText({text: text.trim()})
  if (richText.text) await richText.detectFacets(agent)
  const value: Post = {
    $type: 'app.zudi.feed.post',
    createdAt: new Date().toISOString(),
    text: richText.text,
    facets: richText.facets,
    reply: {root: target.value.reply?.root ?? parent, parent},
    embed: await embedOf(agent, queryClient, media),
  }
  await agent.call('com.atproto.repo.applyWrites', {
    repo: agent.assertDid,
    validate: true,
    writes: [
      {
        $type: 'com.atproto.repo.applyWrites#create',
        collection: 'app.zudi.feed.post',
        rkey: nextTid(),
        value,
      },
    ],
  })
  invalidateOwnRecentPosts()
  await queryClient.invalidateQueries({queryKey: [postThreadQueryKeyRoot]})
  await queryClient.invalidateQueries({queryKey: [COMMENTS_THREAD_ROOT]})
}

async function embedOf(
  agent: Agent,
  queryClient: QueryClient,
  media: CommentMedia | undefined,
): Promise<Post['embed']> {
  if (media?.type === 'image') {
    const {width, height, ...file} = await compressIfNeeded(media.image, POST_IMG_MAX.size)
    const image = await uploadImage(agent, file)
    const alt = media.image.alt ?? ''
    return {
      $type: 'app.zudi.embed.images',
      images: [{image, alt, aspectRatio: {width, height}}],
    }
  }
  if (media?.type === 'gif') {
    const {uri, title, thumb} = await fetchResolveGifQuery(queryClient, agent, media.gif)
    const external = {uri, title, description: createGIFDescription(title)}
    if (!thumb) return {$type: 'app.zudi.embed.external', external}
    const blob = await uploadImage(agent, thumb.source)
    return {$type: 'app.zudi.embed.external', external: {...external, thumb: blob}}
  }
}
