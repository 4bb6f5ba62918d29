import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/** The traditional games, in the order in which they are listed. */
export const GAMES = ['sig', 'mariass', 'ronda'] as const

export type GameId = (typeof GAMES)[number]

/** What people read. In code, addresses and on the wire the games go by their ids. */
export const GAME_NAME: Record<GameId, MessageDescriptor> = {
  sig: msg`Dud`,
  mariass: msg`Mariass`,
  ronda: msg`Ronda`,
}

/** The screen that opens a game. */
export const GAME_ROUTE = {sig: 'Voz', mariass: 'Mariass', ronda: 'Ronda'} as const

export const isGame = (game: string | undefined): game is GameId => GAMES.includes(game as GameId)

export const gameName = (game: string | undefined): MessageDescriptor | undefined =>
  isGame(game) ? GAME_NAME[game] : undefined
