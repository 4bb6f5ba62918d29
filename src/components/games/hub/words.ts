/*
 * Gives a function that turns a game's id into two translated texts: a line about the game and who
 * can play it. The switch has no default, so a new id needs its own case.
 */
import {useLingui} from '@lingui/react/macro'
import type {GameId} from '@/lib/games/hub'

/** What a game is, and who plays it. */
export function useGameWords() {
  const {t} = useLingui()
  return (game: GameId): {line: string; who: string} => {
    switch (game) {
      case 'sig':
        return {
          line: t`Throw the sticks, walk the sand`,
          who: t`2 to 8 people, or against the house`,
        }
      case 'mariass':
        return {line: t`Bid high, and keep your partner happy`, who: t`4 people in two pairs`}
      case 'ronda':
        return {line: t`Catch cards that are alike`, who: t`2 to 4 people, quick`}
    }
  }
}
