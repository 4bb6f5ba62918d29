import type {MessageDescriptor} from '@lingui/core'
import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {parseAtUri} from '@/atproto/ids/at-uri'
import type {Post} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import type {Preferences} from '@/atproto/preferences/read'
import {RichText} from '@/atproto/rich-text/rich-text'
import {utf8Length} from '@/atproto/rich-text/utf8'
import {isRecordMissing} from '@/atproto/xrpc'
import {getLikelyType, LikelyType} from '@/lib/link-meta/likely-type'
import {listingLinkUrl} from '@/lib/links/store'
import {compressIfNeeded, POST_IMG_MAX} from '@/lib/media/manip'
import {MAX_GRAPHEME_LENGTH, MAX_IMAGES} from '@/lib/posts/limits'
import {createPostgateRecord} from '@/lib/posts/who-may-quote'
import {buildListingPostText} from '@/lib/shop/listings/texts'
import {logger} from '@/logger'
import {dropImage, encodeImage} from '@/platform/photos'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {shortenLinks} from '@/state/composer/finish'
import {resetProfilePostsQueries} from '@/state/feeds/queries/keys'
import {uploadImage} from '@/state/people/queries/profile/upload-image'
import {takeOffScreens} from '@/state/posts/queries/delete'
import {writePostgateRecord} from '@/state/posts/queries/postgate/repository'
import {writeThreadgateRecord} from '@/state/posts/queries/threadgate/repository'
import {getAppLanguageAsContentLanguage} from '@/state/preferences/languages'

const POST = 'app.zudi.feed.post'
const LINK = 'app.zudi.richtext.facet#link'
const NETWORK_TAKES_NOTE = 1000

interface ListingRef {
  kind: 'product' | 'service'
  listingId: string
}

/** What the post tells of a listing. */
export interface ListingToPost extends ListingRef {
  title: string
  description?: string | null
  /** What buyers pay; 0 for none. */
  price: number
  currency: string
  /** Their addresses. */
  images: string[]
}

type Translated = ListingToPost & {_: (message: MessageDescriptor) => string}

const linkOf = ({kind, listingId}: ListingRef) => listingLinkUrl({kind, id: listingId})

/** Announces a listing on the network, from the agent's account. */
export async function writeListingPost(
  agent: Agent,
  queryClient: QueryClient,
  listing: Translated,
): Promise<StrongRef> {
  const {postInteractionSettings} = await agent.getPreferences()
  const post = await agent.post({
    ...textOf(listing),
    embed: await embedOf(agent, listing),
    langs: [getAppLanguageAsContentLanguage()],
  })
  await writeGates(agent, post.uri, postInteractionSettings).catch(error => {
    // The post is out: a second try would write another.
    logger.error('listingPost: its gates could not be written', {safeMessage: String(error)})
  })
  invalidateOwnRecentPosts()
  resetProfilePostsQueries(queryClient, agent.assertDid, NETWORK_TAKES_NOTE)
  return post
}

/** Who may answer and quote: what the account has chosen for all of its posts. */
function writeGates(
  agent: Agent,
  postUri: string,
  {threadgateAllowRules: allow, postgateEmbeddingRules}: Preferences['postInteractionSettings'],
) {
  const postgate = createPostgateRecord({post: postUri, embeddingRules: postgateEmbeddingRules})
  return Promise.all([
    allow && writeThreadgateRecord({agent, postUri, threadgate: {allow}}),
    postgate.embeddingRules?.length && writePostgateRecord({agent, postUri, postgate}),
  ])
}

/** Tells the listing's post what has changed. Nothing is written when it is gone, or not its own. */
export async function updateListingPost(
  agent: Agent,
  listing: Translated & {postUri: string; mediaChanged?: boolean},
): Promise<StrongRef | undefined> {
  const known = await readOwnPost(agent, listing.postUri, listing)
  if (!known) return
  const {place, value, cid} = known
  const {data} = await agent.call('com.atproto.repo.putRecord', {
    ...place,
    record: {
      ...value,
      ...textOf(listing),
      embed: listing.mediaChanged ? await embedOf(agent, listing, value.embed) : value.embed,
    },
    // Whoever changed it in between keeps their words.
    swapRecord: cid,
  })
  return {uri: data.uri, cid: data.cid}
}

export async function deleteListingPost(
  agent: Agent,
  queryClient: QueryClient,
  {postUri, ...listing}: ListingRef & {postUri: string | undefined},
): Promise<void> {
  const known = postUri && (await readOwnPost(agent, postUri, listing))
  if (!known) return
  await agent.call('com.atproto.repo.deleteRecord', known.place)
  takeOffScreens(queryClient, agent.assertDid, postUri)
}

/**
 * The post that was made for a listing. The address comes from outside: it may name something else of
 * this account, or a post that was written by hand, which stays as it is.
 */
async function readOwnPost(agent: Agent, postUri: string, listing: ListingRef) {
  const address = parseAtUri(postUri)
  if (!address?.rkey || address.host !== agent.did || address.collection !== POST) return
  const place = {repo: address.host, collection: POST, rkey: address.rkey}
  try {
    const {data} = await agent.call('com.atproto.repo.getRecord', place)
    const value = data.value as Post
    const link = linkOf(listing)
    const isItsOwn = value.facets?.some(({features}) =>
      features.some(feature => feature.$type === LINK && feature.uri === link),
    )
    return isItsOwn ? {place, value, cid: data.cid} : undefined
  } catch (error) {
    if (!isRecordMissing(error)) throw error
  }
}

/** The text with its link. A description for which there is no room is left out. */
function textOf({_, ...item}: Translated): Pick<Post, 'text' | 'facets'> {
  const link = linkOf(item)
  const write = (description: ListingToPost['description']) => {
    const text = buildListingPostText({_, item: {...item, description}, link})
    const byteStart = utf8Length(text.slice(0, text.lastIndexOf(link)))
    const index = {byteStart, byteEnd: byteStart + utf8Length(link)}
    const facets = [{index, features: [{$type: LINK, uri: link} as const]}]
    return shortenLinks(new RichText({text, facets}))
  }
  const whole = write(item.description)
  const {text, facets} = whole.graphemeLength > MAX_GRAPHEME_LENGTH ? write('') : whole
  return {text, facets}
}

/** The listing's pictures, or what stood there before when none of them can be sent. */
async function embedOf(
  agent: Agent,
  {images, title}: ListingToPost,
  before?: Post['embed'],
): Promise<Post['embed']> {
  const pictures = images
    .filter(address => getLikelyType(address) !== LikelyType.Video)
    .slice(0, MAX_IMAGES)
  const sent = await Promise.all(
    pictures.map(address =>
      sendPicture(agent, address, title).catch(error => {
        // A post with a picture less is better than none.
        logger.warn('listingPost: a picture could not be sent', {safeMessage: String(error)})
      }),
    ),
  )
  const there = sent.filter(picture => picture !== undefined)
  if (there.length) return {$type: 'app.zudi.embed.images', images: there}
  return pictures.length ? before : undefined
}

async function sendPicture(agent: Agent, address: string, alt: string) {
  const whole = await encodeImage(address, {quality: 0.92})
  const file = await compressIfNeeded(whole, POST_IMG_MAX.size)
  const image = await uploadImage(agent, file)
  for (const {path} of new Set([whole, file])) dropImage(path)
  // Records hold whole numbers only.
  const aspectRatio = {width: Math.round(file.width), height: Math.round(file.height)}
  return {image, alt, aspectRatio}
}
