import {flag, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {registerKept} from '@/base/account-scope'
import {readWire} from '@/lib/api/mirvak/wire'
import {dropImage} from '@/platform/photos'
import {account} from '@/storage'
import {type Prepared, readPrepared} from './files'
import type {StoryToPublish} from './publish'

const readStoryToPublish = row<StoryToPublish>({
  uri: need(text),
  mediaType: need(text),
  isTaken: or(flag, false),
  mediaKey: text,
  coverUri: text,
  words: or(readWire, {}),
})

/** A story that is not out yet, with what is done of it: another try goes on from there. */
export interface KeptStory {
  story: StoryToPublish
  requestKey: string
  /** When it was told. */
  at: number
  hasFailed: boolean
  /** How often it was broken off, as others took their turn or the app ended. */
  breaks?: number
  media?: Prepared
  mediaKey?: string
  thumbnailKey?: string
}

const readKeptStory = row<KeptStory>({
  story: need(readStoryToPublish),
  requestKey: need(text),
  at: need(number),
  hasFailed: or(flag, false),
  breaks: number,
  media: readPrepared,
  mediaKey: text,
  thumbnailKey: text,
})

const pathOf = (did: string) => [did, 'stories']

/** Stories on their way outlive the app, and wait while others take their turn on the phone. */
export const keptStories = (did: string) => account.get(pathOf(did), list(readKeptStory)) ?? []

export const keepStories = (did: string, stories: KeptStory[]) =>
  account.set(pathOf(did), stories.length ? stories : undefined)

/** The files that the app made for a story go with it. */
export function dropFiles({story: {uri, isTaken, coverUri}, media}: KeptStory) {
  if (isTaken) dropImage(uri)
  if (coverUri) dropImage(coverUri)
  if (media && media.uri !== uri) dropImage(media.uri)
}

/** For an account that is signed out. */
export function forgetStories(did: string) {
  keptStories(did).forEach(dropFiles)
  account.remove(pathOf(did))
}

registerKept('stories', forgetStories)
