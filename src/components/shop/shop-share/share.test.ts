/*
 * Tests the helpers that hand a shop on: the pure ones with tables of input and output, the others
 * against the preview platform. That platform is a shared object whose fields decide how a share
 * ends and which records what was shared.
 */
import {i18n} from '@lingui/core'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import * as Toast from '@/state/shell/toasts'
import {
  cardPhotos,
  copyText,
  fileUrl,
  linkPayload,
  pictureOf,
  shareImage,
  shareMyShop,
  shownLink,
} from './share'

vi.mock('@/state/shell/toasts', () => ({show: vi.fn()}))
i18n.loadAndActivate({locale: 'en', messages: {}})
const LINK = 'https://mirvak.test/store/amina'

// The preview outlives a test, so its answers are put back and its list is emptied in place.
afterEach(() => {
  Object.assign(preview, {shareAnswer: 'shared', sharesFiles: true})
  preview.shared.length = 0
  vi.restoreAllMocks()
})

test('links and paths', () => {
  const links = [LINK, 'http://a.b', 'a.b/c', 'HTTPS://a.b', 'https://https://a']
  expect(links.map(shownLink)).toEqual([
    ...['mirvak.test/store/amina', 'a.b', 'a.b/c', 'HTTPS://a.b', 'https://a'],
  ])
  expect(['/tmp/a.png', 'file:///a.png', 'FILE:///a', 'content://a'].map(fileUrl)).toEqual([
    ...['file:///tmp/a.png', 'file:///a.png', 'file://FILE:///a', 'content://a'],
  ])
  expect(linkPayload('open', LINK, true)).toEqual({message: 'open'})
  expect(linkPayload('open', LINK, false)).toEqual({message: 'open', url: LINK})
})

test('the card shows three pictures at most, each once, and none that it can’t load', () => {
  const one = 'https://a/1'
  const file = 'file:///2'
  const two = 'http://a/3'
  const three = 'https://a/4'
  expect(cardPhotos(['', 'data:image/png,x', one, undefined, one, file, null, two, three])).toEqual(
    [one, file, two],
  )
})

test('only a share sheet that fails is told', async () => {
  preview.shareAnswer = 'dismissed'
  expect(await shareMyShop(i18n, 'Bowls', LINK)).toBe('dismissed')
  expect(preview.shared).toEqual([{message: `Bowls is open: ${LINK}`}])
  expect(Toast.show).not.toHaveBeenCalled()
  // The preview records a share with a push, so a push that throws acts as a share sheet that
  // fails.
  vi.spyOn(preview.shared, 'push').mockImplementation(() => {
    throw new Error('no sheet')
  })
  expect(await shareMyShop(i18n, 'Bowls', LINK)).toBe('failed')
  expect(Toast.show).toHaveBeenCalledOnce()
})

test('what the phone can’t do gives a failure, and throws nothing', async () => {
  preview.sharesFiles = false
  expect(await shareImage('/tmp/card.png', 'Bowls')).toBe('failed')
  expect(await pictureOf({current: null}, 'card')).toBeUndefined()
  expect(await copyText(LINK)).toBe(true)
  expect(preview.clipboard).toBe(LINK)
})
