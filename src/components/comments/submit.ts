/*
 * Turns a written comment into a reply record and then brings the caches up to date. The target is
 * fetched first for its uri and cid, then mentions and links are found in the text, then the media
 * is resolved, and only then is the record written. The cache steps stand after the write, so a
 * failed write leaves counts and threads as they were.
 */
import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {nextTid} from '@/atproto/ids/tid'
import type {Post} from '@/atproto/lexicon/feed'
import {RichText} from '@/atproto/rich-text/rich-text'
import type {Gif} from '@/lib/api/gifs'
import type {ImageFile} from '@/platform/photos'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {countOwnReply} from '@/state/cache/post-shadow'
import {resolveMedia} from '@/state/composer/embed'
import {stripInvalidMentions} from '@/state/composer/finish'
import type {ComposerEmbed} from '@/state/composer/state'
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
  /** Stops a picture on its way. */
  signal?: AbortSignal
}

/** Writes a comment as a reply post. Nothing is written when any step before fails. */
export async function submitVideoComment(comment: Comment) {
  const {agent, queryClient, targetUri, text} = comment
  if (!targetUri.startsWith('at://')) throw new Error(`Invalid comment target: ${targetUri}`)
  const {host, rkey} = new AtUri(targetUri)
  const target = await agent.getPost({repo: host, rkey})
  // A reply refers to a post by address and cid together, and targetUri holds just the address.
  const parent = {uri: target.uri, cid: target.cid}

  const words = new RichText({text: text.trim()})
  // A comment may be a picture or a GIF alone; without words there is nothing to detect.
  if (words.text) await words.detectFacets(agent)
  const richText = stripInvalidMentions(words)
  // The root is passed on from the target. Answering comment B in the thread of post A gives root
  // A and parent B; answering A itself, which has no reply field, gives A for both.
  const value: Post = {
    $type: 'app.zudi.feed.post',
    createdAt: new Date().toISOString(),
    text: richText.text,
    facets: richText.facets,
    reply: {root: target.value.reply?.root ?? parent, parent},
    embed: await embedOf(comment),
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
  countOwnReply(queryClient, targetUri)
  invalidateOwnRecentPosts()
  // Both thread queries are awaited, so the caller's promise settles after those on screen have
  // been fetched anew.
  await queryClient.invalidateQueries({queryKey: [postThreadQueryKeyRoot]})
  await queryClient.invalidateQueries({queryKey: [COMMENTS_THREAD_ROOT]})
}

const embedOf = ({agent, queryClient, media, signal}: Comment) =>
  media && resolveMedia(agent, queryClient, {media: chosenOf(media)}, {tell: () => {}, signal})

const chosenOf = (media: CommentMedia): ComposerEmbed['media'] => {
  if (media.type === 'gif') return {...media, alt: ''}
  // The alt text is taken out of the file because the composer keeps it beside the source, not in
  // it.
  const {alt = '', ...file} = media.image
  return {type: 'images', images: [{source: {...file, id: ''}, alt}]}
}
