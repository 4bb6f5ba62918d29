import {nextTid} from '@/atproto/ids/tid'
import type {Postgate, PostgateRule, ThreadgateRule} from '@/atproto/lexicon/feed'
import type {FacetLink} from '@/atproto/lexicon/richtext'
import {RichText} from '@/atproto/rich-text/rich-text'
import type {Gif} from '@/lib/api/gifs'
import {isZudiPostUrl, postUriToRelativePath, toZudiAppUrl} from '@/lib/links/urls'
import {createPostgateRecord} from '@/state/queries/postgate/rules'
import {
  type ThreadgateAllowUISetting,
  threadgateRecordToAllowUISetting,
} from '@/state/queries/threadgate/rules'
import {getShortenedLength} from './finish'
import {type ComposerImage, createInitialImages} from './gallery'
import {insertMentionAt, type Links, suggestLinkCardUri} from './mentions'

export const MAX_IMAGES = 4

interface Address {
  type: 'link'
  uri: string
}

export interface ComposerEmbed {
  /** The web address of the post that is quoted. */
  quote?: Address
  /** What is shown as a card. */
  link?: Address
  media?: {type: 'images'; images: ComposerImage[]} | {type: 'gif'; gif: Gif; alt: string}
}

export interface ComposerPostState {
  id: string
  richtext: RichText
  shortenedGraphemeLength: number
  /** What the author says of the post, as a warning. */
  labels: string[]
  embed: ComposerEmbed
}

export interface ComposerThread {
  /** Each later one answers the one before. */
  posts: ComposerPostState[]
  /** Its post has no address before it is out. */
  postgate: Postgate
  threadgate: ThreadgateAllowUISetting[]
}

export interface ComposerState {
  activePostIndex: number
  /** The keyboard has to move to the active post; whoever moves it takes the mark away. */
  mutableNeedsFocusActive: boolean
  isDirty: boolean
  thread: ComposerThread
}

export type PostAction =
  | {type: 'update_richtext'; richtext: RichText}
  | {type: 'update_labels'; labels: string[]}
  | {type: 'embed_add_images'; images: ComposerImage[]}
  | {type: 'embed_update_image'; image: ComposerImage}
  | {type: 'embed_remove_image'; image: ComposerImage}
  | {type: 'embed_add_gif'; gif: Gif}
  | {type: 'embed_update_gif'; alt: string}
  | {type: 'embed_remove_gif'}
  /** A link that was written: a post is quoted, anything else gets a card. */
  | {type: 'embed_add_uri'; uri: string}
  | {type: 'embed_remove_quote'}
  | {type: 'embed_remove_link'}

interface InteractionSettings {
  threadgateAllowRules?: ThreadgateRule[]
  postgateEmbeddingRules?: PostgateRule[]
}

export type ComposerAction =
  | {type: 'update_postgate'; postgate: Postgate}
  | {type: 'update_threadgate'; threadgate: ThreadgateAllowUISetting[]}
  | {type: 'update_post'; postId: string; postAction: PostAction}
  | {type: 'add_post'}
  | {type: 'remove_post'; postId: string}
  | {type: 'focus_post'; postId: string}
  | {type: 'clear'; initInteractionSettings?: InteractionSettings}

interface Beginning {
  initText?: string
  initMention?: string
  initImageUris?: Parameters<typeof createInitialImages>[0]
  /** The network's own address of a post to quote. */
  initQuoteUri?: string
  initInteractionSettings?: InteractionSettings
}

const addressOf = (uri: string | undefined): Address | undefined =>
  uri ? {type: 'link', uri} : undefined

const createPost = (richtext: RichText, embed: ComposerEmbed = {}): ComposerPostState => ({
  id: nextTid(),
  richtext,
  shortenedGraphemeLength: getShortenedLength(richtext),
  labels: [],
  embed,
})

export function createComposerState({
  initText,
  initMention,
  initImageUris = [],
  initQuoteUri,
  initInteractionSettings: settings,
}: Beginning): ComposerState {
  const mention = initMention && `@${initMention}`
  const text = initText || (mention ? insertMentionAt(mention, mention.length, initMention) : '')
  const richtext = new RichText({text})
  richtext.detectFacetsWithoutResolution()
  const found = initText ? addressesIn(richtext) : {}
  const path = initQuoteUri && postUriToRelativePath(initQuoteUri)
  const post = createPost(richtext, {
    quote: addressOf(path ? toZudiAppUrl(path) : found.post),
    link: addressOf(found.page),
    media: initImageUris.length
      ? {type: 'images', images: createInitialImages(initImageUris)}
      : undefined,
  })
  return {
    activePostIndex: 0,
    mutableNeedsFocusActive: false,
    isDirty: false,
    thread: {
      posts: [post],
      postgate: createPostgateRecord({
        post: '',
        embeddingRules: settings?.postgateEmbeddingRules ?? [],
      }),
      threadgate: threadgateRecordToAllowUISetting({allow: settings?.threadgateAllowRules}),
    },
  }
}

/** Of the links in a text, one page to show as a card and one post to quote. */
function addressesIn(rt: RichText): {page?: string; post?: string} {
  const pages: Links = new Map()
  const posts: Links = new Map()
  for (const facet of rt.facets ?? []) {
    for (const feature of facet.features) {
      if (feature.$type !== 'app.zudi.richtext.facet#link') continue
      const {uri} = feature as FacetLink
      const kind = isZudiPostUrl(uri) ? posts : pages
      kind.set(uri, {facet, rt})
    }
  }
  const suggested = new Set<string>()
  const none = new Map()
  return {
    page: suggestLinkCardUri(true, pages, none, suggested),
    post: suggestLinkCardUri(true, posts, none, suggested),
  }
}

export function composerReducer(state: ComposerState, action: ComposerAction): ComposerState {
  const {thread} = state
  const {posts} = thread
  const changed = (part: Partial<ComposerThread>): ComposerState => ({
    ...state,
    isDirty: true,
    thread: {...thread, ...part},
  })
  switch (action.type) {
    case 'update_postgate':
      return changed({postgate: action.postgate})
    case 'update_threadgate':
      return changed({threadgate: action.threadgate})
    case 'update_post':
      return changed({
        posts: posts.map(post =>
          post.id === action.postId ? postReducer(post, action.postAction) : post,
        ),
      })
    case 'add_post':
      return changed({
        posts: posts.toSpliced(state.activePostIndex + 1, 0, createPost(new RichText({text: ''}))),
      })
    case 'remove_post': {
      if (posts.length < 2) return state
      const at = posts.findIndex(({id}) => id === action.postId)
      const next = {...changed({}), mutableNeedsFocusActive: true}
      if (at < 0) return next
      return {
        ...next,
        activePostIndex: Math.max(0, at - 1),
        thread: {...thread, posts: posts.toSpliced(at, 1)},
      }
    }
    case 'focus_post': {
      const at = posts.findIndex(({id}) => id === action.postId)
      return at < 0 || at === state.activePostIndex ? state : {...state, activePostIndex: at}
    }
    case 'clear':
      return createComposerState({initInteractionSettings: action.initInteractionSettings})
  }
}

export function postReducer(post: ComposerPostState, action: PostAction): ComposerPostState {
  const {media, quote, link} = post.embed
  const images = media?.type === 'images' ? media.images : []
  const withEmbed = (part: ComposerEmbed) => ({...post, embed: {...post.embed, ...part}})
  const withImages = (next: ComposerImage[]) =>
    withEmbed({media: next.length ? {type: 'images', images: next} : undefined})
  const isSame = ({source}: ComposerImage, other: ComposerImage) => source.id === other.source.id

  switch (action.type) {
    case 'update_richtext': {
      const {richtext} = action
      return {...post, richtext, shortenedGraphemeLength: getShortenedLength(richtext)}
    }
    case 'update_labels':
      return {...post, labels: action.labels}
    case 'embed_add_images':
      // A GIF that was chosen stays: whoever wants pictures takes it out first.
      if (media?.type === 'gif') return post
      return withImages([...images, ...action.images].slice(0, MAX_IMAGES))
    case 'embed_update_image':
      return withImages(images.map(image => (isSame(image, action.image) ? action.image : image)))
    case 'embed_remove_image':
      return withImages(images.filter(image => !isSame(image, action.image)))
    case 'embed_add_gif':
      return media ? post : withEmbed({media: {type: 'gif', gif: action.gif, alt: ''}})
    case 'embed_update_gif':
      return media?.type === 'gif' ? withEmbed({media: {...media, alt: action.alt}}) : post
    case 'embed_remove_gif':
      return media?.type === 'gif' ? withEmbed({media: undefined}) : post
    case 'embed_add_uri':
      if (isZudiPostUrl(action.uri)) return quote ? post : withEmbed({quote: addressOf(action.uri)})
      return link ? post : withEmbed({link: addressOf(action.uri)})
    case 'embed_remove_quote':
      return withEmbed({quote: undefined})
    case 'embed_remove_link':
      return withEmbed({link: undefined})
  }
}
