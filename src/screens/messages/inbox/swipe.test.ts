import {expect, test} from 'vitest'
import {type Armed, activeSlot, arm, createInterpolation, released} from './swipe'

test.each([
  [
    {
      side: 'left',
      firstThreshold: 60,
      secondThreshold: 150,
      firstColor: 'grey',
      secondColor: 'red',
    },
    [-150, -100, -60, 0],
    ['red', 'grey', 'grey', 'transparent'],
  ],
  [
    {
      side: 'right',
      firstThreshold: 60,
      secondThreshold: 150,
      firstColor: 'grey',
      secondColor: 'red',
    },
    [0, 60, 60, 150],
    ['transparent', 'grey', 'grey', 'red'],
  ],
  [{side: 'right', firstThreshold: 60, firstColor: 'blue'}, [0, 60], ['transparent', 'blue']],
  [{side: 'left', firstThreshold: 0, firstColor: 'blue'}, [0], ['transparent']],
] as const)('the colours behind a row: %o', (colors, inputRange, outputRange) => {
  expect(createInterpolation(colors)).toEqual({inputRange, outputRange})
})

test('a second threshold needs a colour of its own, and the other way round', () => {
  for (const half of [{secondThreshold: 150}, {secondColor: 'red'}]) {
    const colors = {side: 'left', firstThreshold: 60, firstColor: 'grey', ...half} as const
    expect(() => createInterpolation(colors)).toThrow('must provide a second color')
  }
})

const SLOTS = {leftFirst: 60, leftSecond: 150, rightFirst: 60}

/** Drags through the offsets and lets go at the last. */
function drag(...offsets: number[]) {
  let armed: Armed = {first: false, second: false}
  let felt = ''
  for (const offset of offsets) {
    const {pops, taps, ...next} = arm(offset, SLOTS, armed)
    felt += taps ? 'T' : pops ? 'p' : '.'
    armed = next
  }
  return [felt, released(offsets.at(-1)!, armed)]
}

test.each([
  [[-30, -60, -70], '.T.', 'leftFirst'],
  [[-60, -59], 'T.', null],
  [[-60, -150, -160], 'TT.', 'leftSecond'],
  // Back from the second one, the first is armed again without a second tap.
  [[-60, -150, -100], 'TTp', 'leftFirst'],
  // Over both at once: the first is armed only on the way back.
  [[-200, -100], 'TT', 'leftFirst'],
  [[80], 'T', 'rightFirst'],
  // What was armed on one side counts for nothing on the other.
  [[-200, 20], 'Tp', null],
  [[-70, 0], 'T.', null],
])('dragged through %o', (offsets, felt, slot) => {
  expect(drag(...offsets)).toEqual([felt, slot])
})

test('the icon is that of the threshold in reach', () => {
  const at = (offset: number) => activeSlot(offset, {...SLOTS, rightSecond: 150})
  expect([0, -1, -149, -150, 1, 150, 151].map(at)).toEqual([
    null,
    'leftFirst',
    'leftFirst',
    'leftSecond',
    'rightFirst',
    'rightFirst',
    'rightSecond',
  ])
})
