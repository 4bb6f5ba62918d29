import {nextTid} from '@/atproto/ids/tid'
import type {Postgate, PostgateRule, ThreadgateRule} from '@/atproto/lexicon/feed'
import type {FacetLink} from '@/atproto/lexicon/richtext'
import {RichText} from '@/atproto/rich-text/rich-text'
import type {Gif} from '@/lib/api/gifs'
import {isZudiPostUrl, postUriToRelativePath, toZudiAppUrl} from '@/lib/links/urls'
import {MAX_IMAGES} from '@/lib/posts/limits'
import {createPostgateRecord} from '@/lib/posts/who-may-quote'
import {
  type ThreadgateAllowUISetting,
  threadgateRecordToAllowUISetting,
} from '@/lib/posts/who-may-reply'
import {
  createVideoState,
  type VideoAction,
  type VideoAsset,
  type VideoState,
  videoReducer,
} from '@/state/video-editor/video-upload/state'
import {getShortenedLength} from './finish'
import {type ComposerImage, createInitialImages} from './gallery'
import {insertMentionAt, type Links, linksOf, suggestLinkCardUri} from './mentions'

/** How many more pictures a post takes. */
export function placesLeft({embed: {media}}: ComposerPostState) {
  if (media && media.type !== 'images') return 0
  return MAX_IMAGES - (media?.images.length ?? 0)
}

interface Address {
  type: 'link'
  uri: string
}

export interface ComposerEmbed {
  /** The web address of the post that is quoted. */
  quote?: Address
  /** What is shown as a card. */
  link?: Address
  media?:
    | {type: 'images'; images: ComposerImage[]}
    | {type: 'video'; video: VideoState}
    | {type: 'gif'; gif: Gif; alt: string}
}

export interface ComposerPostState {
  id: string
  richtext: RichText
  shortenedGraphemeLength: number
  /** The links that had their turn as a card or a picture: what was taken out does not come back. */
  offeredLinks: readonly string[]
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

/** The files of a draft on this phone, by the names that its record gives them. */
export type LoadedMedia = ReadonlyMap<string, string>

export interface ComposerState {
  activePostIndex: number
  /** The keyboard has to move to the active post; whoever moves it takes the mark away. */
  mutableNeedsFocusActive: boolean
  isDirty: boolean
  /** Who may reply and quote was chosen for this thread, or stands in its draft. */
  hasChosenGates?: boolean
  /** The draft that is being edited. */
  draftId?: string
  loadedMediaMap?: LoadedMedia
  /** The files that the draft had when it was opened. */
  originalLocalRefs?: ReadonlySet<string>
  thread: ComposerThread
}

export type PostAction =
  | {type: 'update_richtext'; richtext: RichText; offeredLinks?: readonly string[]}
  | {type: 'update_labels'; labels: string[]}
  | {type: 'embed_add_images'; images: ComposerImage[]}
  | {type: 'embed_update_image'; image: ComposerImage}
  | {type: 'embed_remove_image'; image: ComposerImage}
  | {type: 'embed_add_gif'; gif: Gif}
  | {type: 'embed_update_gif'; alt: string}
  | {type: 'embed_remove_gif'}
  /** Takes the place of a film that is there already, and ends its job. */
  | {type: 'embed_add_video'; asset: VideoAsset; abortController: AbortController}
  | {type: 'embed_update_video'; videoAction: VideoAction}
  | {type: 'embed_remove_video'}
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
  /** What the account wants for all its posts, wherever nothing else was chosen. */
  | {type: 'take_defaults'; settings: InteractionSettings | undefined}
  | {type: 'update_post'; postId: string; postAction: PostAction}
  | {type: 'add_post'}
  | {type: 'remove_post'; postId: string}
  | {type: 'focus_post'; postId: string}
  | {
      type: 'restore_from_draft'
      /** Nothing for a draft that is to stay as it is. */
      draftId?: string
      posts: ComposerPostState[]
      threadgateAllow?: ThreadgateRule[]
      postgateEmbeddingRules?: PostgateRule[]
      loadedMedia: LoadedMedia
      originalLocalRefs: ReadonlySet<string>
    }
  /** What is written now is what the draft says. */
  | {type: 'mark_saved'; draftId: string}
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

export const createPost = (richtext: RichText, embed: ComposerEmbed = {}): ComposerPostState => ({
  id: nextTid(),
  richtext,
  shortenedGraphemeLength: getShortenedLength(richtext),
  offeredLinks: [...linksOf(richtext).keys()],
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
    thread: {posts: [post], ...gatesOf(settings)},
  }
}

const gatesOf = (settings: InteractionSettings = {}) => ({
  postgate: createPostgateRecord({
    post: '',
    embeddingRules: settings.postgateEmbeddingRules ?? [],
  }),
  threadgate: threadgateRecordToAllowUISetting({allow: settings.threadgateAllowRules}),
})

/** Ends the job of a film that nobody waits for any more. */
function dropFilms(posts: readonly ComposerPostState[]) {
  for (const {embed} of posts) {
    if (embed.media?.type === 'video') embed.media.video.abortController.abort()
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
      return {...changed({postgate: action.postgate}), hasChosenGates: true}
    case 'update_threadgate':
      return {...changed({threadgate: action.threadgate}), hasChosenGates: true}
    case 'take_defaults':
      return state.hasChosenGates || !action.settings
        ? state
        : {...state, thread: {...thread, ...gatesOf(action.settings)}}
    case 'update_post': {
      const next = posts.map(post =>
        post.id === action.postId ? postReducer(post, action.postAction) : post,
      )
      if (isOwnChange(action.postAction)) return changed({posts: next})
      const isSame = next.every((post, i) => post === posts[i])
      return isSame ? state : {...state, thread: {...thread, posts: next}}
    }
    case 'add_post':
      return changed({
        posts: posts.toSpliced(state.activePostIndex + 1, 0, createPost(new RichText({text: ''}))),
      })
    case 'remove_post': {
      if (posts.length < 2) return state
      const at = posts.findIndex(({id}) => id === action.postId)
      const next = {...changed({}), mutableNeedsFocusActive: true}
      if (at < 0) return next
      dropFilms([posts[at]!])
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
    case 'restore_from_draft': {
      dropFilms(posts)
      const {draftId, loadedMedia, originalLocalRefs, threadgateAllow, postgateEmbeddingRules} =
        action
      return {
        activePostIndex: 0,
        mutableNeedsFocusActive: true,
        isDirty: false,
        hasChosenGates: true,
        draftId,
        loadedMediaMap: loadedMedia,
        originalLocalRefs,
        thread: {
          posts: action.posts,
          ...gatesOf({threadgateAllowRules: threadgateAllow, postgateEmbeddingRules}),
        },
      }
    }
    case 'mark_saved':
      return {...state, isDirty: false, draftId: action.draftId}
    case 'clear':
      dropFilms(posts)
      return createComposerState({initInteractionSettings: action.initInteractionSettings})
  }
}

/** That a film is on its way is nothing that somebody wrote. */
const isOwnChange = (action: PostAction) =>
  action.type !== 'embed_update_video' ||
  ['update_alt_text', 'update_captions'].includes(action.videoAction.type)

export function postReducer(post: ComposerPostState, action: PostAction): ComposerPostState {
  const {media, quote, link} = post.embed
  const images = media?.type === 'images' ? media.images : []
  const withEmbed = (part: ComposerEmbed) => ({...post, embed: {...post.embed, ...part}})
  const withImages = (next: ComposerImage[]) =>
    withEmbed({media: next.length ? {type: 'images', images: next} : undefined})
  const isSame = ({source}: ComposerImage, other: ComposerImage) => source.id === other.source.id

  switch (action.type) {
    case 'update_richtext': {
      const {richtext, offeredLinks = post.offeredLinks} = action
      const shortenedGraphemeLength = getShortenedLength(richtext)
      return {...post, richtext, shortenedGraphemeLength, offeredLinks}
    }
    case 'update_labels':
      return {...post, labels: action.labels}
    case 'embed_add_images':
      // A GIF or a film that was chosen stays: whoever wants pictures takes it out first.
      if (media && media.type !== 'images') return post
      return withImages([...images, ...action.images].slice(0, MAX_IMAGES))
    case 'embed_update_image':
      // Its description may come after it was taken out, and something else put in its place.
      if (media?.type !== 'images') return post
      return withImages(images.map(image => (isSame(image, action.image) ? action.image : image)))
    case 'embed_remove_image':
      if (media?.type !== 'images') return post
      return withImages(images.filter(image => !isSame(image, action.image)))
    case 'embed_add_gif':
      return media ? post : withEmbed({media: {type: 'gif', gif: action.gif, alt: ''}})
    case 'embed_update_gif':
      return media?.type === 'gif' ? withEmbed({media: {...media, alt: action.alt}}) : post
    case 'embed_remove_gif':
      return media?.type === 'gif' ? withEmbed({media: undefined}) : post
    case 'embed_add_video': {
      dropFilms([post])
      const video = createVideoState(action.asset, action.abortController)
      return withEmbed({media: {type: 'video', video}})
    }
    case 'embed_update_video': {
      if (media?.type !== 'video') return post
      const video = videoReducer(media.video, action.videoAction)
      return video === media.video ? post : withEmbed({media: {type: 'video', video}})
    }
    case 'embed_remove_video':
      if (media?.type !== 'video') return post
      dropFilms([post])
      return withEmbed({media: undefined})
    case 'embed_add_uri':
      if (isZudiPostUrl(action.uri)) return quote ? post : withEmbed({quote: addressOf(action.uri)})
      return link ? post : withEmbed({link: addressOf(action.uri)})
    case 'embed_remove_quote':
      return withEmbed({quote: undefined})
    case 'embed_remove_link':
      return withEmbed({link: undefined})
  }
}
