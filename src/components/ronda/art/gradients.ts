/*
 * Holds the gradients that shapes refer to by name in a fill such as url(#paper), as plain records
 * of direction and colour stops. gradientsIn collects those names from a drawing, and they are the
 * keys of this table.
 */
import {COURT, R, SUIT} from '@/lib/ronda/look'

interface Gradient {
  /**
   * The kind settles how many numbers belong in at, four or three; the type does not check that
   * the two agree.
   */
  kind: 'linear' | 'radial'
  /** In shares of the shape's box: x1, y1, x2, y2, or cx, cy, r. */
  at: readonly number[]
  /**
   * Offsets climb from 0 to 1. Only sunburst gives opacities, to fade one colour from 0.55 to 0.
   */
  stops: readonly (readonly [offset: number, ink: string, opacity?: number])[]
}

/**
 * Fills are plain strings, so the compiler won't catch a name misspelt in a drawing. Keep the keys
 * to letters, digits and underscores: gradientsIn matches nothing else.
 */
export const GRADIENTS: Readonly<Record<string, Gradient>> = {
  paper: {
    kind: 'linear',
    at: [0, 0, 0, 1],
    stops: [
      [0, R.paper],
      [1, R.paperShade],
    ],
  },
  oroRim: {
    kind: 'radial',
    at: [0.4, 0.35, 0.75],
    stops: [
      [0, SUIT.oroLight],
      [0.6, SUIT.oro],
      [1, SUIT.oroDeep],
    ],
  },
  oroFace: {
    kind: 'linear',
    at: [0, 0, 1, 1],
    stops: [
      [0, SUIT.oroLight],
      [1, SUIT.oro],
    ],
  },
  goldBar: {
    kind: 'linear',
    at: [0, 0, 1, 0],
    stops: [
      [0, SUIT.oroLight],
      [0.55, SUIT.oro],
      [1, SUIT.oroDeep],
    ],
  },
  copaBody: {
    kind: 'linear',
    at: [0, 0, 1, 0],
    stops: [
      [0, SUIT.copaLight],
      [0.5, SUIT.copa],
      [1, SUIT.copaDeep],
    ],
  },
  blade: {
    kind: 'linear',
    at: [0, 0, 1, 0],
    stops: [
      [0, SUIT.steelLight],
      [0.45, SUIT.steel],
      [1, SUIT.espada],
    ],
  },
  club: {
    kind: 'linear',
    at: [0, 0, 1, 0],
    stops: [
      [0, SUIT.bastoLight],
      [0.5, SUIT.basto],
      [1, SUIT.bastoDeep],
    ],
  },
  skin: {
    kind: 'linear',
    at: [0, 0, 1, 1],
    stops: [
      [0, COURT.skin],
      [1, COURT.skinShade],
    ],
  },
  horse: {
    kind: 'linear',
    at: [0, 0, 0, 1],
    stops: [
      [0, COURT.horse],
      [1, COURT.horseShade],
    ],
  },
  backField: {
    kind: 'radial',
    at: [0.5, 0.45, 0.8],
    stops: [
      [0, R.back],
      [1, R.backDeep],
    ],
  },
  sunburst: {
    kind: 'radial',
    at: [0.5, 0.5, 0.5],
    stops: [
      [0, SUIT.oroLight, 0.55],
      [1, SUIT.oroLight, 0],
    ],
  },
}
