import {getMirvakApiClient, withQuery} from '@/lib/api/mirvak/client'

export type SoundStatus = 'processing' | 'ready'

/** A sound that the backend took out of the video of a post. */
export interface SoundRecord {
  id: string
  /** May be empty. */
  title?: string
  /** A ready sound can lack it: it then plays from its stream. */
  audioUrl?: string
  /** A sound without one can't be played. */
  audioKey?: string
  durationMs?: number
  status: SoundStatus
  authorDid?: string
  authorHandle?: string
  authorDisplayName?: string
  usageCount?: number
  thumbnailUrl?: string
}

export interface SoundExtraction {
  postUri: string
  videoUrl: string
  title: string
  thumbnailUrl?: string
}

/** A sound in the making has no address yet. */
export type PendingSound = Pick<SoundRecord, 'id' | 'status' | 'audioUrl'>

/** A post or a story ("mirvak:story:…") that uses a sound. */
export interface SoundPost {
  postUri?: string
  authorDid?: string
  thumbnailUrl?: string
}

export interface SoundPostsPage {
  posts: SoundPost[]
  cursor?: string
}

export interface SoundList {
  sounds: SoundRecord[]
}

const PATH = '/api/v1/sounds'
const place = (id: string) => `${PATH}/${encodeURIComponent(id)}`

// All of them give the whole reply: `unwrap` takes the data out of it, and throws for a refusal.

export const getSoundByPost = (postUri: string, client = getMirvakApiClient()) =>
  client.get<SoundRecord | null>(`${PATH}/by-post/${encodeURIComponent(postUri)}`)

export const getSound = (id: string, client = getMirvakApiClient()) =>
  client.get<SoundRecord>(place(id))

export const getSoundStatus = (id: string, client = getMirvakApiClient()) =>
  client.get<PendingSound>(`${place(id)}/status`)

export const extractSound = (input: SoundExtraction, client = getMirvakApiClient()) =>
  client.post<PendingSound | SoundRecord>(`${PATH}/extract`, input)

/** Counts one more use of the sound, by a post or by a story. No hook. */
export const useSound = (
  id: string,
  input: {postUri: string} | {storyId: string},
  client = getMirvakApiClient(),
) => client.post(`${place(id)}/use`, input)

export const getSoundsForPosts = (postUris: string[], client = getMirvakApiClient()) =>
  client.post<{sounds: Record<string, SoundRecord>}>(`${PATH}/for-posts`, {postUris})

export const getSoundPosts = (
  id: string,
  {limit, cursor}: {limit?: number; cursor?: string} = {},
  client = getMirvakApiClient(),
) => client.get<SoundPostsPage>(withQuery(`${place(id)}/posts`, {limit: limit || null, cursor}))

export const getTrendingSounds = (
  {limit, offset, q}: {limit?: number; offset?: number; q?: string} = {},
  client = getMirvakApiClient(),
) =>
  client.get<SoundList>(
    withQuery(`${PATH}/trending`, {limit: limit || null, offset: offset || null, q}),
  )

export const saveSound = (id: string, client = getMirvakApiClient()) =>
  client.post(`${place(id)}/save`, {})

export const unsaveSound = (id: string, client = getMirvakApiClient()) =>
  client.delete(`${place(id)}/save`)

export const isSoundSaved = (id: string, client = getMirvakApiClient()) =>
  client.get<{saved: boolean}>(`${place(id)}/saved`)

export const getSavedSounds = (
  {limit, offset}: {limit?: number; offset?: number} = {},
  client = getMirvakApiClient(),
) =>
  client.get<SoundList>(
    withQuery(`${PATH}/saved/list`, {limit: limit || null, offset: offset || null}),
  )
