/*
 * Tests that drafts are held one for each project, redraw a view only on a real change, and are
 * gone after an account reset, and that a preview's address gives up its token.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  clearVornDraft,
  getVornDraft,
  previewTokenFromUrl,
  setVornDraft,
  useVornDraft,
} from './draft'

// The drafts live in the module, so they would otherwise pass from one test to the next.
afterEach(() => void resetAccountData())

const draft = {themeId: 'theme-1', previewToken: 'secret'}

test('the same draft again changes nothing, whatever else comes with it', () => {
  const draws = vi.fn(() => useVornDraft('p1'))
  renderHook(draws)
  act(() => setVornDraft({...draft, projectId: 'p1', note: 'first'}))
  act(() => setVornDraft({...draft, projectId: 'p1', note: 'second'}))
  act(() => clearVornDraft('p2'))
  // Once at first and once for the first draft. The second has the same theme and token, so its
  // note is not taken, and 'p2' holds nothing to clear.
  expect(draws).toHaveBeenCalledTimes(2)
  expect(getVornDraft('p1')).toMatchObject({note: 'first'})
  act(() => clearVornDraft('p1'))
  expect(draws).toHaveLastReturnedWith(null)
})

test('a draft without a project has one place, however that is told', () => {
  setVornDraft(draft)
  expect([getVornDraft(''), getVornDraft(null), getVornDraft('p1')]).toEqual([draft, draft, null])
})

test('nobody finds the draft of whoever was at the phone before', () => {
  setVornDraft({...draft, projectId: 'p1'})
  resetAccountData()
  expect(getVornDraft('p1')).toBeNull()
})

// An empty token is passed over for a later one that has text. The broken escape in the last row
// makes the decoding throw, which reads as null.
test.each([
  [undefined, null],
  ['https://shop.test/a?preview_token=', null],
  ['https://shop.test/a?x=1&preview_token=a%20b&y=2#top', 'a b'],
  ['https://shop.test/a?preview_token=&preview_token=b', 'b'],
  ['https://shop.test/a#preview_token=c', null],
  ['https://shop.test/a?my_preview_token=c', null],
  ['https://shop.test/a?preview_token=%E0%A4%A', null],
])('the token of %s is %s', (url, token) => {
  expect(previewTokenFromUrl(url)).toBe(token)
})
