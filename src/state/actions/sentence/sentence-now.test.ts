import {expect, test} from 'vitest'
import {getAction, replaceAction} from '@/state/home/explore/action'
import {sentenceNow} from './sentence-now'

test('an hour that is over is seen as "now" before anything is ordered', () => {
  const at = {value: {iso: '2020-01-01T10:00:00.000Z'}, weak: false}
  replaceAction({key: 'ride', slots: {at}, editing: null, inTab: false})
  expect(sentenceNow('ride')).toBeUndefined()
  expect(getAction()?.slots.at?.value).toEqual({now: true})
  expect(sentenceNow('ride')).toBe(getAction())
})
