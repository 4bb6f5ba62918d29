/*
 * Puts the given game in preview.openGame; undefined empties it.
 */
import {preview} from './preview'

export function showOpenGame(game: object | undefined) {
  preview.openGame = game
}
