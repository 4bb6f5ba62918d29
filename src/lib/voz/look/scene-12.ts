import {type ArtPit, artRow} from './board-art'

/** A board that is painted into a picture, with the one who sits across. */
export interface PaintedScene {
  holes: number
  /** The name of its picture. */
  plate: 'scene-12'
  /** The size of the picture. */
  width: number
  height: number
  /** Four rows, the near one first, as fractions of the picture. */
  pits: ArtPit[][]
  /** Where thrown sticks lie, as fractions of the height. */
  zone: {y0: number; y1: number}
  farFace: {x: number; y: number}
}

export const SCENE_12: PaintedScene = {
  holes: 12,
  plate: 'scene-12',
  width: 1000,
  height: 1080,
  pits: [
    {y: 0.6505, x: 0.13},
    {y: 0.6014, x: 0.1462},
    {y: 0.5564, x: 0.1611},
    {y: 0.515, x: 0.1748},
  ].map(row => artRow(row, 12)),
  zone: {y0: 0.725, y1: 0.935},
  farFace: {x: 0.5, y: 0.125},
}

/** What of the picture changes when the figure moves, and when only its face does. */
export const FIGURE = {x: 0.22, y: 0, w: 0.56, h: 0.5}
/** The same when his hand reaches over the board. */
export const REACH = {...FIGURE, h: 5 / 9}
export const FACE = {x: 0.38, y: 0, w: 0.24, h: 0.225}
