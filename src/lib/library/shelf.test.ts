/*
 * Covers the way of a purchase to the reader: whether it can be opened, what its file is called,
 * how its download id travels in a slug, and the document built from its text. The purchases pass
 * through normalizeDigitalPurchase first, so the states are checked on its output.
 */
import {expect, test} from 'vitest'
import {normalizeDigitalPurchase} from '@/lib/library/api/purchases'
import {
  buildShelfDocument,
  entitlementState,
  isShelfSlug,
  shelfAssetLabel,
  shelfDocumentSlug,
  shelfDownloadIdFromSlug,
} from './shelf'

/**
 * A fixed clock, so that an expiry one second before it and one exactly on it can be told apart.
 */
const NOW = Date.parse('2026-05-01T12:00:00Z')
const bought = (about: object = {}) =>
  normalizeDigitalPurchase({
    downloadId: 'd1',
    orderId: 'o1',
    fileName: 'tea.md',
    downloadUrl: 'https://files.example/a',
    ...about,
  })!

test.each([
  [{}, 'readable'],
  [{fileName: 'tea.pdf'}, 'file'],
  [{fileName: 'Tea', fileType: 'Text/Plain; charset=utf-8'}, 'readable'],
  [{expiresAt: '2026-05-01T11:59:59Z'}, 'expired'],
  [{expiresAt: '2026-05-01T12:00:00Z'}, 'readable'],
  [{expiresAt: 'some day'}, 'readable'],
  [{maxDownloads: 3, downloadCount: 2}, 'readable'],
  [{maxDownloads: 3, downloadCount: 3}, 'expired'],
  [{maxDownloads: 0}, 'expired'],
  [{downloadUrl: null}, 'expired'],
])('%o is %s', (about, state) => {
  expect(entitlementState(bought(about), NOW).state).toBe(state)
})

test.each([
  ['Tea.Vol 2.PDF', null, 'PDF'],
  ['notes.markdown', 'audio/mpeg', 'AUDIO'],
  ['notes', 'text/plain', ''],
  [null, null, ''],
])('%s (%s) is called "%s"', (name, type, label) => {
  expect(shelfAssetLabel(name, type)).toBe(label)
})

test('a slug of the shelf carries any download id, and is none of the library', () => {
  for (const id of ['d1', 'order:1/2 %?#', 'كتاب']) {
    const slug = shelfDocumentSlug(id)
    expect(isShelfSlug(slug)).toBe(true)
    // The ids hold a colon, a slash, a percent sign and Arabic letters, which must survive the
    // round trip.
    expect(shelfDownloadIdFromSlug(slug)).toBe(id)
  }
  expect(isShelfSlug('shelf')).toBe(false)
  // A link can say anything.
  expect(shelfDownloadIdFromSlug('shelf:%')).toBe('')
})

test('a bought text reads like a document of its seller', () => {
  // 500 words at 200 a minute are 2.5 minutes, rounded to 3. No purchase date is given, so
  // created_at falls back to the present.
  const document = buildShelfDocument(bought({sellerHandle: 'tea.example'}), 'word '.repeat(500))
  expect(document).toMatchObject({
    id: 'd1',
    author_name: '@tea.example',
    subtitle: '@tea.example',
    date_published: null,
    word_count: 500,
    reading_time_min: 3,
  })
  expect(Date.parse(document.created_at)).not.toBeNaN()
})
