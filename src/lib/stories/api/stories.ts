import {getMirvakApiClient, type MirvakApiClient, withQuery} from '@/lib/api/mirvak/client'

export type StoryMediaType = 'image' | 'video'

/** The product that a story shows. */
export interface StoryProduct {
  productId: string | null
  productPrice: number | null
  productFlashPrice: number | null
  productCurrency: string | null
}

/** The sound of a story, and the part of it that plays, in milliseconds. */
export interface StorySound {
  soundId: string | null
  soundStartMs: number | null
  soundEndMs: number | null
}

/** The post that a story shows or was made from, and where it lies on the picture. */
export interface StoryEmbed {
  embedUri: string | null
  embedType: string | null
  embedX: number | null
  embedY: number | null
  embedScale: number | null
}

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
}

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

/** How many stories somebody has, and how many of them the reader hasn't seen. */
export interface StoryCounts {
  count: number
  unseen: number
}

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

export interface StoryUpload {
  method: 'PUT'
  /** Takes the file once, without a token: it is a secret. */
  uploadUrl: string
  mediaKey: string
}

export interface StoryReply {
  id: string
  authorDid: string
  text: string
  createdAt: string
}

export interface StoryView {
  viewerDid: string
  viewedAt: string
}

export interface StoryList {
  id: string
  name: string
  type: 'close_friends' | 'custom'
}

export interface StoryListDetail extends StoryList {
  /** Their DIDs. */
  members: string[]
}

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
  client.get<{authors: StoryAuthorSummary[]; cursor?: string}>(withQuery(`${PATH}/feed`, {...page}))

export const getAuthorStories = (did: string, client = getMirvakApiClient()) =>
  client.get<{stories: StoryRecord[]}>(at(`${PATH}/author`, did))

export const getActiveStoryAuthors = (
  dids: string[],
  client = getMirvakApiClient(),
  signal?: AbortSignal,
) =>
  client.request<{authors?: Record<string, StoryCounts>}>(`${PATH}/active-authors`, {
    method: 'POST',
    body: {dids},
    signal,
  })

export const getStoryMediaUrl = (key: string, client = getMirvakApiClient()) =>
  client.get<{url: string}>(withQuery(`${PATH}/media-url`, {key}))

/** Where to put a file that a story will show. */
export const getStoryUploadUrl = (
  input: {mimeType: string; mediaType: StoryMediaType},
  client = getMirvakApiClient(),
) => client.post<StoryUpload>(`${PATH}/upload-url`, input)

export const createStory = (input: NewStory, client = getMirvakApiClient()) =>
  client.post<StoryRecord>(PATH, input)

export const viewStory = (id: string, client = getMirvakApiClient()) =>
  client.post(`${at(PATH, id)}/view`)

export const deleteStory = (id: string, client = getMirvakApiClient()) =>
  client.delete(at(PATH, id))

export const getStoryViewers = (
  id: string,
  client = getMirvakApiClient(),
  page: PageRequest = {},
) =>
  client.get<{viewers: StoryView[]; cursor?: string}>(
    withQuery(`${at(PATH, id)}/viewers`, {...page}),
  )

export const getStoryReplies = (
  id: string,
  client = getMirvakApiClient(),
  page: PageRequest = {},
) =>
  client.get<{replies: StoryReply[]; cursor?: string}>(
    withQuery(`${at(PATH, id)}/replies`, {...page}),
  )

export const replyToStory = (
  id: string,
  input: {requestKey: string; text: string},
  client = getMirvakApiClient(),
) => client.post<StoryReply>(`${at(PATH, id)}/replies`, input)

export const deleteStoryReply = (id: string, replyId: string, client = getMirvakApiClient()) =>
  client.delete(at(`${at(PATH, id)}/replies`, replyId))

export const getStoryLists = (client = getMirvakApiClient()) =>
  client.get<{lists: StoryList[]}>(LISTS)

export const getStoryListDetail = (id: string, client = getMirvakApiClient()) =>
  client.get<StoryListDetail>(at(LISTS, id))

export const createStoryList = (
  input: {name: string; type: 'custom'},
  client = getMirvakApiClient(),
) => client.post<StoryList>(LISTS, input)

export const updateStoryList = (id: string, name: string, client = getMirvakApiClient()) =>
  client.patch<StoryList>(at(LISTS, id), {name})

export const deleteStoryList = (id: string, client = getMirvakApiClient()) =>
  client.delete(at(LISTS, id))

export const addStoryListMembers = (id: string, members: string[], client = getMirvakApiClient()) =>
  client.post<StoryListDetail>(`${at(LISTS, id)}/members`, {members})

export const removeStoryListMember = (id: string, did: string, client = getMirvakApiClient()) =>
  client.delete<StoryListDetail>(at(`${at(LISTS, id)}/members`, did))
