import {utf8Length} from '@/atproto/rich-text/utf8'
import {countGraphemes} from './graphemes'

/** Both hold on the network's servers: a family of emoji is one character and has 25 bytes. */
export interface TextLimit {
  graphemes: number
  bytes: number
}

export const roomLeft = (text: string, {graphemes}: TextLimit) => graphemes - countGraphemes(text)

export const isTooLong = (text: string, limit: TextLimit) =>
  roomLeft(text, limit) < 0 || utf8Length(text) > limit.bytes

/** Of the words that somebody looks for. */
export const LONGEST_SEARCH = 100

/** A single letter finds too much. */
export const SHORTEST_SEARCH = 2

/** Whether what somebody typed is long enough to be searched for. */
export const countsAsSearch = (text: string) => text.trim().length >= SHORTEST_SEARCH
