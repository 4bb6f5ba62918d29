/** The pictures of Voz. `scripts/voz-art.mts` draws them. */
import sand10 from '@/../assets/sig/board-sand-10.webp'
import sand12 from '@/../assets/sig/board-sand-12.webp'
import sand16 from '@/../assets/sig/board-sand-16.webp'
import sand21 from '@/../assets/sig/board-sand-21.webp'
import wood10 from '@/../assets/sig/board-wood-10.webp'
import wood12 from '@/../assets/sig/board-wood-12.webp'
import wood16 from '@/../assets/sig/board-wood-16.webp'
import wood21 from '@/../assets/sig/board-wood-21.webp'
import dung from '@/../assets/sig/piece-dung.webp'
import pieceShadow from '@/../assets/sig/piece-shadow.webp'
import shells from '@/../assets/sig/piece-shells.webp'
import twigs from '@/../assets/sig/piece-twigs.webp'
import bare from '@/../assets/sig/stick-bare.webp'
import painted from '@/../assets/sig/stick-painted.webp'
import stickShadow from '@/../assets/sig/stick-shadow.webp'
import trophy from '@/../assets/sig/trophy.webp'
import {boardArt} from '@/lib/voz/look/board-art'
import type {SigBoard} from '@/lib/voz/look/pieces'
import type {SigPieces} from '@/lib/voz/seats/table'

const boards: Record<SigBoard, Record<number, number>> = {
  sand: {10: sand10, 12: sand12, 16: sand16, 21: sand21},
  wood: {10: wood10, 12: wood12, 16: wood16, 21: wood21},
}

/** The board for that many holes in a row; `boardArt` tells where they lie in it. */
export const boardImage = (holes: number, board: SigBoard = 'sand') =>
  boards[board][boardArt(holes, board).holes]

/** Each stands in a square, on its foot. */
export const pieceArt: Record<SigPieces, number> = {twigs, shells, dung}

/** A throwing stick, seen from above, lying from left to right. */
export const stickArt = {bare, painted}

/**
 * What a piece throws on the ground: as wide as its square, three eighths of that high. Its foot stands
 * at 0.425 of the width and in the middle of the height.
 */
export const pieceShadowArt = pieceShadow

/** What a stick throws: it reaches 0.8 of the stick's thickness further on every side. */
export const stickShadowArt = stickShadow

export const trophyArt = trophy
