import {
  flag,
  having,
  id,
  list,
  map,
  need,
  number,
  or,
  orNone,
  row,
  text,
} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'

type SoundStatus = 'processing' | 'ready'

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

export const readSoundRecord = row<SoundRecord>({
  id: need(id),
  title: text,
  audioUrl: text,
  audioKey: text,
  durationMs: number,
  // Only one in the making has to say so.
  status: or(text, 'ready'),
  authorDid: text,
  authorHandle: text,
  authorDisplayName: text,
  usageCount: number,
  thumbnailUrl: text,
})

export interface SoundExtraction {
  postUri: string
  videoUrl: string
  title: string
  thumbnailUrl?: string
}

/** A sound in the making has no address yet. */
export type PendingSound = Pick<SoundRecord, 'id' | 'status' | 'audioUrl'>

const readPendingSound = row<PendingSound>({
  id: need(id),
  status: or(text, 'ready'),
  audioUrl: text,
})

const readSoundStatus = having({status: need(text)})

/** A post or a story ("mirvak:story:…") that uses a sound. */
export interface SoundPost {
  postUri?: string
  authorDid?: string
  thumbnailUrl?: string
}

const readSoundPost = row<SoundPost>({postUri: text, authorDid: text, thumbnailUrl: text})

interface SoundPostsPage {
  posts: SoundPost[]
  cursor?: string
}

const readSoundPostsPage = row<SoundPostsPage>({
  posts: or(list(readSoundPost), []),
  cursor: text,
})

interface SoundList {
  sounds: SoundRecord[]
}

const readSoundList = row<SoundList>({sounds: or(list(readSoundRecord), [])})

const PATH = '/api/v1/sounds'
const place = (id: string) => `${PATH}/${idInPath(id)}`

// All of them give the whole reply: `unwrap` takes the data out of it, and throws for a refusal.

export const getSoundByPost = (postUri: string, client = getMirvakApiClient()) =>
  client.get(`${PATH}/by-post/${idInPath(postUri)}`).then(replyOf(orNone(readSoundRecord)))

export const getSound = (id: string, client = getMirvakApiClient()) =>
  client.get(place(id)).then(replyOf(readSoundRecord))

export const getSoundStatus = (id: string, client = getMirvakApiClient()) =>
  client.get(`${place(id)}/status`).then(replyOf(readSoundStatus))

export const extractSound = (input: SoundExtraction, client = getMirvakApiClient()) =>
  client.post(`${PATH}/extract`, input).then(replyOf(readPendingSound))

/** Counts one more use of the sound, by a post or by a story. No hook. */
export const useSound = (
  id: string,
  input: {postUri: string} | {storyId: string},
  client = getMirvakApiClient(),
) => client.post(`${place(id)}/use`, input)

export const getSoundsForPosts = (postUris: string[], client = getMirvakApiClient()) =>
  client
    .post(`${PATH}/for-posts`, {postUris})
    .then(replyOf(having({sounds: or(map(readSoundRecord), {})})))

export const getSoundPosts = (
  id: string,
  {limit, cursor}: {limit?: number; cursor?: string} = {},
  client = getMirvakApiClient(),
) =>
  client
    .get(withQuery(`${place(id)}/posts`, {limit: limit || null, cursor}))
    .then(replyOf(readSoundPostsPage))

export const getTrendingSounds = (
  {limit, offset, q}: {limit?: number; offset?: number; q?: string} = {},
  client = getMirvakApiClient(),
) =>
  client
    .get(withQuery(`${PATH}/trending`, {limit: limit || null, offset: offset || null, q}))
    .then(replyOf(readSoundList))

export const saveSound = (id: string, client = getMirvakApiClient()) =>
  client.post(`${place(id)}/save`, {})

export const unsaveSound = (id: string, client = getMirvakApiClient()) =>
  client.delete(`${place(id)}/save`)

export const isSoundSaved = (id: string, client = getMirvakApiClient()) =>
  client.get(`${place(id)}/saved`).then(replyOf(having({saved: or(flag, false)})))

export const getSavedSounds = (
  {limit, offset}: {limit?: number; offset?: number} = {},
  client = getMirvakApiClient(),
) =>
  client
    .get(withQuery(`${PATH}/saved/list`, {limit: limit || null, offset: offset || null}))
    .then(replyOf(readSoundList))
