/** The games' pictures. `scripts/game-art.mts` draws them. */
import drellin from '@/../assets/games/drellin.webp'
import mariass from '@/../assets/games/mariass.webp'
import mariassTile from '@/../assets/games/mariass-tile.webp'
import ronda from '@/../assets/games/ronda.webp'
import rondaTile from '@/../assets/games/ronda-tile.webp'
import sig from '@/../assets/games/sig.webp'
import sigTile from '@/../assets/games/sig-tile.webp'
import sticks from '@/../assets/games/sticks.webp'

/**
 * For tall cards: 4 wide, 5 high. What matters stands in the upper half; the lower one is calm and dark,
 * for text.
 */
export const gameCards = {sig, mariass, ronda, drellin}

/** Square, without a ground: they lie on the game's own. */
export const gameTiles = {sig: sigTile, mariass: mariassTile, ronda: rondaTile}

/** A handful of throwing sticks without a ground, 76 wide and 66 high. */
export const throwingSticks = sticks
