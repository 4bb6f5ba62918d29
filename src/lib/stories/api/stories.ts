import {
  date,
  flag,
  having,
  id,
  list,
  map,
  need,
  number,
  or,
  row,
  text,
} from '@/atproto/lexicon/read'
import {getMirvakApiClient, type MirvakApiClient, replyOf, withQuery} from '@/lib/api/mirvak/client'

export type StoryMediaType = 'image' | 'video'

/** The product that a story shows. */
export interface StoryProduct {
  productId: string | null
  productPrice: number | null
  productFlashPrice: number | null
  productCurrency: string | null
}

const readStoryProduct = row<StoryProduct>({
  productId: or(id, null),
  productPrice: or(number, null),
  productFlashPrice: or(number, null),
  productCurrency: or(text, null),
})

/** The sound of a story, and the part of it that plays, in milliseconds. */
interface StorySound {
  soundId: string | null
  soundStartMs: number | null
  soundEndMs: number | null
}

const readStorySound = row<StorySound>({
  soundId: or(id, null),
  soundStartMs: or(number, null),
  soundEndMs: or(number, null),
})

/** The post that a story shows or was made from, and where it lies on the picture. */
interface StoryEmbed {
  embedUri: string | null
  embedType: string | null
  embedX: number | null
  embedY: number | null
  embedScale: number | null
}

const readStoryEmbed = row<StoryEmbed>({
  embedUri: or(text, null),
  embedType: or(text, null),
  embedX: or(number, null),
  embedY: or(number, null),
  embedScale: or(number, null),
})

export interface StoryRecord extends StoryProduct, StorySound, StoryEmbed {
  id: string
  authorDid: string
  /** Names a file of the storage, or is its address. */
  mediaKey: string
  mediaType: StoryMediaType
  /** The poster, in the same form. */
  thumbnailKey: string | null
  text: string | null
  /** In seconds. */
  duration: number | null
  viewCount: number
  createdAt: string
  expiresAt: string
  isViewed: boolean
  isOwn: boolean
  /** The circle that sees it; without one, everybody who follows its author. */
  listId?: string
}

const readStoryRecord = row<StoryRecord>({
  ...readStoryProduct.fields,
  ...readStorySound.fields,
  ...readStoryEmbed.fields,
  id: need(id),
  authorDid: need(text),
  mediaKey: need(text),
  mediaType: need(text),
  thumbnailKey: or(text, null),
  text: or(text, null),
  duration: or(number, null),
  viewCount: or(number, 0),
  createdAt: or(date, ''),
  expiresAt: or(date, ''),
  isViewed: or(flag, false),
  isOwn: or(flag, false),
  listId: id,
})

/** What the tray knows of an author's stories. */
export interface StoryAuthorSummary {
  authorDid: string
  latestStoryAt: string
  thumbnailKey: string | null
  mediaType: StoryMediaType
  storyCount: number
  hasUnread: boolean
  isOwnStory: boolean
}

const readStoryAuthorSummary = row<StoryAuthorSummary>({
  authorDid: need(text),
  latestStoryAt: or(date, ''),
  thumbnailKey: or(text, null),
  mediaType: or(text, 'image'),
  storyCount: or(number, 0),
  hasUnread: or(flag, false),
  isOwnStory: or(flag, false),
})

/** How many stories somebody has, and how many of them the reader hasn't seen. */
export interface StoryCounts {
  count: number
  unseen: number
}

const readStoryCounts = row<StoryCounts>({count: or(number, 0), unseen: or(number, 0)})

export interface NewStory extends Partial<StoryProduct & StorySound & StoryEmbed> {
  /** One for each shot: a second try makes no second story. */
  requestKey: string
  mediaKey: string
  mediaType: StoryMediaType
  thumbnailKey?: string
  text?: string
  /** In seconds. */
  duration?: number
  /** The story list that sees it; without one, everybody who follows. */
  listId?: string
}

interface StoryUpload {
  method: 'PUT'
  /** Takes the file once, without a token: it is a secret. */
  uploadUrl: string
  mediaKey: string
}

const readStoryUpload = row<StoryUpload>({
  method: or(text, 'PUT'),
  uploadUrl: need(text),
  mediaKey: need(text),
})

export interface StoryReply {
  id: string
  authorDid: string
  text: string
  createdAt: string
}

const readStoryReply = row<StoryReply>({
  id: need(id),
  authorDid: need(text),
  text: or(text, ''),
  createdAt: or(date, ''),
})

export interface StoryView {
  viewerDid: string
  viewedAt: string
}

const readStoryView = row<StoryView>({viewerDid: need(text), viewedAt: or(date, '')})

export interface StoryList {
  id: string
  name: string
  type: 'close_friends' | 'custom'
}

const readStoryList = row<StoryList>({
  id: need(id),
  name: or(text, ''),
  type: or(text, 'custom'),
})

interface StoryListDetail extends StoryList {
  /** Their DIDs. */
  members: string[]
}

const readStoryListDetail = row<StoryListDetail>({
  ...readStoryList.fields,
  members: or(list(text), []),
})

export interface PageRequest {
  cursor?: string
  limit?: number
}

/** The most accounts that one request may ask for. */
export const ACTIVE_STORY_AUTHORS_MAX = 100

const PATH = '/api/v1/stories'
const LISTS = `${PATH}/lists`
const at = (parent: string, ...names: string[]) =>
  [parent, ...names.map(encodeURIComponent)].join('/')

// All of them give the whole reply: `unwrap` takes the data out of it, and throws for a refusal.

export const getStoryFeed = (client: MirvakApiClient, page: PageRequest) =>
  client
    .get(withQuery(`${PATH}/feed`, {...page}))
    .then(replyOf(having({authors: or(list(readStoryAuthorSummary), []), cursor: text})))

export const getAuthorStories = (did: string, client = getMirvakApiClient()) =>
  client
    .get(at(`${PATH}/author`, did))
    .then(replyOf(having({stories: or(list(readStoryRecord), [])})))

export const getActiveStoryAuthors = (
  dids: string[],
  client = getMirvakApiClient(),
  signal?: AbortSignal,
) =>
  client
    .request(`${PATH}/active-authors`, {
      method: 'POST',
      body: {dids},
      signal,
    })
    .then(replyOf(having({authors: map(readStoryCounts)})))

export const getStoryMediaUrl = (key: string, client = getMirvakApiClient()) =>
  client.get(withQuery(`${PATH}/media-url`, {key})).then(replyOf(having({url: need(text)})))

/** Where to put a file that a story will show. */
export const getStoryUploadUrl = (
  input: {mimeType: string; mediaType: StoryMediaType},
  client = getMirvakApiClient(),
) => client.post(`${PATH}/upload-url`, input).then(replyOf(readStoryUpload))

export const createStory = (input: NewStory, client = getMirvakApiClient()) =>
  client.post(PATH, input).then(replyOf(readStoryRecord))

export const viewStory = (id: string, client = getMirvakApiClient()) =>
  client.post(`${at(PATH, id)}/view`)

export const deleteStory = (id: string, client = getMirvakApiClient()) =>
  client.delete(at(PATH, id))

export const getStoryViewers = (
  id: string,
  client = getMirvakApiClient(),
  page: PageRequest = {},
) =>
  client
    .get(withQuery(`${at(PATH, id)}/viewers`, {...page}))
    .then(replyOf(having({viewers: or(list(readStoryView), []), cursor: text})))

export const getStoryReplies = (
  id: string,
  client = getMirvakApiClient(),
  page: PageRequest = {},
) =>
  client
    .get(withQuery(`${at(PATH, id)}/replies`, {...page}))
    .then(replyOf(having({replies: or(list(readStoryReply), []), cursor: text})))

export const replyToStory = (
  id: string,
  input: {requestKey: string; text: string},
  client = getMirvakApiClient(),
) => client.post(`${at(PATH, id)}/replies`, input)

export const deleteStoryReply = (id: string, replyId: string, client = getMirvakApiClient()) =>
  client.delete(at(`${at(PATH, id)}/replies`, replyId))

export const getStoryLists = (client = getMirvakApiClient()) =>
  client.get(LISTS).then(replyOf(having({lists: or(list(readStoryList), [])})))

export const getStoryListDetail = (id: string, client = getMirvakApiClient()) =>
  client.get(at(LISTS, id)).then(replyOf(readStoryListDetail))

export const createStoryList = (
  input: {name: string; type: 'custom'},
  client = getMirvakApiClient(),
) => client.post(LISTS, input).then(replyOf(readStoryList))

export const updateStoryList = (id: string, name: string, client = getMirvakApiClient()) =>
  client.patch(at(LISTS, id), {name})

export const deleteStoryList = (id: string, client = getMirvakApiClient()) =>
  client.delete(at(LISTS, id))

export const addStoryListMembers = (id: string, members: string[], client = getMirvakApiClient()) =>
  client.post(`${at(LISTS, id)}/members`, {members})

export const removeStoryListMember = (id: string, did: string, client = getMirvakApiClient()) =>
  client.delete(at(`${at(LISTS, id)}/members`, did))
