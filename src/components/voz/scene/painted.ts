/** The pictures of the painted scene. `scripts/voz-art.mts` draws them. */
import blink from '@/../assets/sig/figure/blink.webp'
import celebrate0 from '@/../assets/sig/figure/celebrate-0.webp'
import celebrate1 from '@/../assets/sig/figure/celebrate-1.webp'
import celebrate2 from '@/../assets/sig/figure/celebrate-2.webp'
import celebrate3 from '@/../assets/sig/figure/celebrate-3.webp'
import celebrate4 from '@/../assets/sig/figure/celebrate-4.webp'
import celebrate5 from '@/../assets/sig/figure/celebrate-5.webp'
import frown from '@/../assets/sig/figure/frown.webp'
import move0 from '@/../assets/sig/figure/move-0.webp'
import move1 from '@/../assets/sig/figure/move-1.webp'
import move2 from '@/../assets/sig/figure/move-2.webp'
import move3 from '@/../assets/sig/figure/move-3.webp'
import move4 from '@/../assets/sig/figure/move-4.webp'
import move5 from '@/../assets/sig/figure/move-5.webp'
import smile from '@/../assets/sig/figure/smile.webp'
import smirk from '@/../assets/sig/figure/smirk.webp'
import surprise from '@/../assets/sig/figure/surprise.webp'
import throw0 from '@/../assets/sig/figure/throw-0.webp'
import throw1 from '@/../assets/sig/figure/throw-1.webp'
import throw2 from '@/../assets/sig/figure/throw-2.webp'
import throw3 from '@/../assets/sig/figure/throw-3.webp'
import throw4 from '@/../assets/sig/figure/throw-4.webp'
import throw5 from '@/../assets/sig/figure/throw-5.webp'
import upset0 from '@/../assets/sig/figure/upset-0.webp'
import upset1 from '@/../assets/sig/figure/upset-1.webp'
import upset2 from '@/../assets/sig/figure/upset-2.webp'
import upset3 from '@/../assets/sig/figure/upset-3.webp'
import upset4 from '@/../assets/sig/figure/upset-4.webp'
import upset5 from '@/../assets/sig/figure/upset-5.webp'
import plate from '@/../assets/sig/scene-12.webp'
import {FACE, FIGURE, REACH} from '@/lib/voz/look/scene-12'
import type {Figure} from './figure'

export const plateArt = plate

/**
 * Spreads a box together with its pictures. `takeAt` counts through them by index, so the order of
 * the arguments is the order in which they play.
 */
const body = (...cells: number[]) => ({...FIGURE, cells})
/**
 * Throwing and moving have a box of their own, apart from the one for cheering and sulking.
 * `Patch` stretches a picture to fill its box, so a picture put into the wrong one comes out
 * distorted and out of place.
 */
const reach = (...cells: number[]) => ({...REACH, cells})
/**
 * Faces and blink share one box and have a single picture, which is why `ScenePlate` asks for cell
 * 0.
 */
const face = (cell: number) => ({...FACE, cells: [cell]})

/**
 * A clip lasts its frame time times its pictures: 660 ms for a throw, 720 for a move, 1260 for a
 * cheer, 1560 for a sulk, each followed by the fade. A key counts from the start of its clip and
 * does not move with the frame time: 360 falls into the fourth picture of the throw (360 / 110 =
 * 3.27), 260 into the third of the move. Whoever changes a frame time has to look at the key
 * again.
 */
export const figure: Figure = {
  actions: {
    throw: {
      key: 360,
      frame: 110,
      patch: reach(throw0, throw1, throw2, throw3, throw4, throw5),
    },
    move: {key: 260, frame: 120, patch: reach(move0, move1, move2, move3, move4, move5)},
    celebrate: {
      key: 0,
      frame: 210,
      patch: body(celebrate0, celebrate1, celebrate2, celebrate3, celebrate4, celebrate5),
    },
    upset: {
      key: 0,
      frame: 260,
      patch: body(upset0, upset1, upset2, upset3, upset4, upset5),
    },
  },
  faces: {surprise: face(surprise), smile: face(smile), frown: face(frown), smirk: face(smirk)},
  blink: face(blink),
}
