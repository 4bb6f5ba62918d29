import {render} from '@testing-library/react'
import {expect, test} from 'vitest'
import {AskMirvakStill} from './drawing'
import {starPaceAngle, starPaceRush} from './star'

test('two stars on a screen name their own colours', () => {
  const {container} = render(
    <>
      <AskMirvakStill />
      <AskMirvakStill />
    </>,
  )
  const ids = [...container.querySelectorAll('[id]')].map(({id}) => id)
  expect(ids).toHaveLength(8)
  expect(new Set(ids).size).toBe(8)
  const used = [...container.innerHTML.matchAll(/url\(#(\w+)\)/g)].map(([, id]) => id)
  expect(new Set(used)).toEqual(new Set(ids))
})

test('a loader’s pace is one whole turn that begins and ends at rest', () => {
  expect(starPaceAngle(0)).toBe(0)
  expect(starPaceAngle(0.9999) % 360).toBeCloseTo(360, 1)
  expect([0, 0.5].map(starPaceRush)).toEqual([0, 1])
})
