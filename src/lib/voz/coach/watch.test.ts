/*
 * Checks the boxes that overlays must avoid on a watched table, and the place of the microphone's
 * card. The stage is 844 by 390 with an inset of 47 on the left only, so mirrored results differ
 * by more than a sign.
 */
import {expect, test} from 'vitest'
import {makeStage} from '../stage/stage'
import {coachBox, watchBlocks} from './watch'

const stageOf = (far: number, rtl = false) =>
  makeStage(
    844,
    390,
    12,
    [{team: 0}, ...Array(far).fill({team: 1})],
    {top: 0, bottom: 0, left: 47, right: 0},
    undefined,
    'sand',
    rtl,
  )

test('what is laid over a table for watchers stays off all that they watch', () => {
  const stage = stageOf(1)
  const blocks = watchBlocks(stage, false)
  const covers = (x: number, y: number) =>
    blocks.some(box => x >= box.x && x <= box.x + box.w && y >= box.y && y <= box.y + box.h)
  for (const {x, y} of [...stage.seats, ...stage.pits.flat()]) expect(covers(x, y)).toBe(true)
  expect(covers(stage.w / 2, stage.prompt + 1)).toBe(true)
  // The sky beside the far row is theirs.
  expect(covers(60, 20)).toBe(false)
})

test('a cry keeps its room only beside somebody who is alone across', () => {
  const cries = (far: number) => watchBlocks(stageOf(far), false).filter(({clear}) => clear === 2)
  // A clearance of 2 marks the box of a cry, as the other boxes get the wider default.
  expect([cries(1).length, cries(2).length, cries(4).length]).toEqual([1, 0, 0])
})

test('the corner button is where reading ends', () => {
  // The button is read as the last box, so its place in the list of `watchBlocks` matters.
  const corner = (rtl: boolean) => watchBlocks(stageOf(1, rtl), rtl).at(-1)!
  // Left to right it is 844 - 8 - 36 = 800; right to left it is 47 + 8 = 55.
  expect([corner(false).x, corner(true).x]).toEqual([800, 55])
})

test('the card of the microphone changes sides with the reading', () => {
  const place = {box: {width: 800, height: 360}, bottom: 0, rail: 60, mic: 40, side: 70, top: 0}
  const card = {...place, width: 180}
  const ltr = coachBox({...card, rtl: false})
  expect(ltr).toEqual({x: 20, y: 210, w: 180, h: 44})
  expect(coachBox({...card, rtl: true}).x).toBe(600)
})
