/*
 * Names what this app can do at an online table, and picks phrases and emotes by what both sides
 * know. Outside the games app the own list is empty, so the choice falls back to the `_1` sets.
 */
import {IS_GAMES_APP} from '@/env'
import {SIG_EMOTES, SIG_EMOTES_1, SIG_PHRASES, SIG_PHRASES_1} from '@/lib/voz/engine/protocol'

const CAPS = [
  'first-entry',
  'board-size',
  'hmar-house',
  'atyar',
  'universal',
  'edition-2',
  'oct-31',
  'atyar-now',
  'say-2',
  'emote-2',
]

/** What this application can play and say at an online table. */
export const sigClientCaps = (gamesApp = IS_GAMES_APP): string[] => (gamesApp ? CAPS : [])

/**
 * Undefined counts as an empty list: nothing is shared then.
 */
type Words = readonly string[] | undefined

/** Both sides know it. */
const both = (word: string, offered: Words, gamesApp?: boolean) =>
  sigClientCaps(gamesApp).includes(word) && !!offered?.includes(word)

export const sigPhrasesOffered = (offered: Words, gamesApp?: boolean) =>
  both('say-2', offered, gamesApp) ? SIG_PHRASES : SIG_PHRASES_1

export const sigEmotesOffered = (offered: Words, gamesApp?: boolean) =>
  both('emote-2', offered, gamesApp) ? SIG_EMOTES : SIG_EMOTES_1

export const sigAtyarNowOffered = (offered: Words, gamesApp?: boolean) =>
  both('atyar-now', offered, gamesApp)
