/*
 * Checks how typed prices are read, how requests are sorted and named, and how draft photos are
 * uploaded. The upload itself is replaced by a mock, so nothing leaves the machine.
 */
import {i18n} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import {readAmountCents} from './amount'
import {uploadDraftPhotos} from './drafts'
import {quoteCustomerName, quoteSellerName, sortQuoteRequests} from './quotes'

// With no translations loaded the source texts are used, which is why "Seller" can be expected
// below.
i18n.loadAndActivate({locale: 'en', messages: {}})

/**
 * `vi.mock` is moved above the imports, so the function it hands out has to be hoisted as well.
 */
const uploadQuotePhoto = vi.hoisted(() => vi.fn())
vi.mock('@/lib/quotes/api/photos', () => ({uploadQuotePhoto}))

test('a typed price is the one that was meant', () => {
  // One comma has two meanings: before a single digit it marks decimals, before three it groups
  // thousands.
  const cases: [typed: string, cents: number | undefined][] = [
    ['12,5', 1250],
    [',5', 50],
    ['.5', 50],
    ['٫٥', 50],
    ['19.99', 1999],
    ['1,250', 125_000],
    ['١٬٢٥٠', 125_000],
    ['1 250,50 MAD', 125_050],
    ['300.', 30_000],
    ['0', undefined],
    ['about 20', undefined],
    ['-20', undefined],
    ['', undefined],
  ]
  for (const [typed, cents] of cases) expect(readAmountCents(typed, undefined), typed).toBe(cents)
})

test('a price that waits for its buyer comes first, and the list of the cache stays as it is', () => {
  const quote = (id: string, status: 'requested' | 'declined' | 'quoted', createdAt: string) =>
    ({id, status, createdAt}) as const
  const requests = [
    quote('newest', 'declined', '2026-05-03T00:00:00Z'),
    quote('asked', 'requested', '2026-05-01T00:00:00Z'),
    quote('answered', 'quoted', '2026-04-01T00:00:00Z'),
  ]
  // Sorting a frozen array in place would throw, so this passes only if a copy is sorted. The
  // oldest request comes first because its rank counts before its date.
  const order = sortQuoteRequests(Object.freeze(requests)).map(({id}) => id)
  expect(order).toEqual(['answered', 'asked', 'newest'])
  expect(quoteSellerName({...requests[0], sellerDisplayName: null}, i18n)).toBe('Seller')
  const customer = {customerName: ' ', customerDisplayName: null, customerHandle: 'lea.example'}
  expect(quoteCustomerName(customer, i18n)).toContain('lea')
})

test('photos go up one after the other, and a second try takes only the rest', async () => {
  const drafts = ['a', 'b', 'c', 'd'].map(uri => ({uri}))
  uploadQuotePhoto.mockImplementation(async (uri: string) => `https://up.example/${uri}`)
  // The single-use answers are taken in turn: "a" and "b" go up, "c" fails, and later calls get
  // the general answer above.
  uploadQuotePhoto.mockImplementationOnce(async () => 'https://up.example/a')
  uploadQuotePhoto.mockImplementationOnce(async () => 'https://up.example/b')
  uploadQuotePhoto.mockRejectedValueOnce(new Error('Upload failed'))
  let kept: Parameters<typeof uploadDraftPhotos>[0] = drafts
  const keep = (next: typeof kept) => {
    kept = next
  }
  await expect(uploadDraftPhotos(drafts, keep)).rejects.toThrow('Upload failed')
  // Forgets the calls so far but keeps the general answer, so only the second try is counted.
  uploadQuotePhoto.mockClear()
  const uploaded = await uploadDraftPhotos(kept, keep)
  expect(uploadQuotePhoto.mock.calls.map(([uri]) => uri)).toEqual(['c', 'd'])
  expect(uploaded.map(({url}) => url?.at(-1))).toEqual(['a', 'b', 'c', 'd'])
})
