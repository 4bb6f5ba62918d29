import {expect, test} from 'vitest'
import {throwOnlyWhatMoves} from './presses.web'

test('a finger that came to rest is told to have moved no more before it leaves', async () => {
  throwOnlyWhatMoves()
  const seen: string[] = []
  const note = ({type, clientX}: PointerEvent) => seen.push(`${type} ${clientX}`)
  for (const type of ['pointermove', 'pointerup'] as const)
    document.body.addEventListener(type, note)
  const touch = (type: string, clientX: number) =>
    document.body.dispatchEvent(new PointerEvent(type, {clientX, bubbles: true}))
  const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

  touch('pointerdown', 0)
  touch('pointermove', 9)
  touch('pointerup', 9)
  touch('pointerdown', 0)
  await wait(80)
  touch('pointerup', 0)
  expect(seen).toEqual(['pointermove 9', 'pointerup 9', 'pointerup 0'])
  seen.length = 0

  touch('pointerdown', 0)
  touch('pointermove', 9)
  await wait(80)
  touch('pointerup', 9)
  expect(seen).toEqual(['pointermove 9', 'pointermove 9', 'pointerup 9'])
})
