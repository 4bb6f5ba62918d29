import type {RecordEmbed} from '@/atproto/lexicon/embed'
import {type HandleResolver, RichText} from '@/atproto/rich-text/rich-text'
import {utf8Length} from '@/atproto/rich-text/utf8'
import {shortenLinks} from '@/lib/links/rich-text'
import {postOf} from '@/lib/messages/link-data'
import {logger} from '@/logger'
import {stripInvalidMentions} from '@/state/composer/finish'
import {leadsTo} from '../composer/quoted-post'
import type {ChatActions, Outgoing} from './chat-actions'

interface Written {
  text: string
  /** The quoted post. */
  embedUri?: string
  backend: ChatActions['backend']
}

interface Helpers {
  getPost: (post: {uri: string}) => Promise<{uri: string; cid: string}>
  resolver: HandleResolver
}

/** The words without the link of the post that they quote, if they begin or end with it. */
function withoutLink(words: RichText, postUri: string): RichText {
  const link = words.facets?.find(({features}) =>
    features.some(
      feature => feature.$type === 'app.zudi.richtext.facet#link' && leadsTo(feature.uri, postUri),
    ),
  )
  if (!link) return words
  const {byteStart, byteEnd} = link.index
  if (byteStart === 0 || byteEnd === utf8Length(words.text)) words.delete(byteStart, byteEnd)
  return new RichText({text: words.text.trim()}, {cleanNewlines: true})
}

/** Makes a message of what was written. Nothing when neither words nor a post are left. */
export async function composeMessage(
  {text, embedUri, backend}: Written,
  {getPost, resolver}: Helpers,
): Promise<Outgoing | undefined> {
  let words = new RichText({text: text.trimEnd()}, {cleanNewlines: true})
  const uri = embedUri && postOf(embedUri)
  let post: {uri: string; cid?: string} | undefined
  if (uri) {
    try {
      // The own chat shows a post by its address: nobody waits for the network there.
      post = backend === 'own' ? {uri} : await getPost({uri})
      words.detectFacetsWithoutResolution()
      // A name that nobody has looked up may lead nowhere: its link stays.
      if (post.cid || uri.startsWith('at://did:')) words = withoutLink(words, post.uri)
    } catch (error) {
      logger.error('Failed to get post as quote for DM', {safeMessage: String(error)})
    }
  }
  if (!words.text.trim() && !post) return undefined
  if (backend === 'own') {
    return {
      backend,
      text: words.text,
      ...(post && {embed: {type: 'link', data: {url: post.uri}}}),
    }
  }
  await words.detectFacets(resolver)
  const {text: short, facets} = stripInvalidMentions(shortenLinks(words))
  const embed: RecordEmbed | undefined = post?.cid
    ? {$type: 'app.zudi.embed.record', record: {uri: post.uri, cid: post.cid}}
    : undefined
  return {backend, text: short, facets, ...(embed && {embed})}
}
