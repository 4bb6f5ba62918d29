/*
 * Pins down how a project is sorted into a kind, what work and offers follow from that, and which
 * site carries the owner's posts. Many cases use odd stored data, such as unknown verticals,
 * unreadable dates and foreign list entries, for which the helpers have to fall back to a plain
 * answer.
 */
import {expect, test} from 'vitest'
import type {Project} from '@/lib/business/api/projects'
import {capabilityPresetDiff, isBookedAlone, kindOfProject, waitingFits} from './kind'
import {candidateSiteOf, hiddenOf, postsSiteOf, sitePostsUrl, withHidden} from './posts-site'

const project = (more: Partial<Project>): Project => ({
  id: 'one',
  title: 'One',
  vertical: null,
  store: null,
  settings: {},
  ...more,
})

test('a business is of the kind that its vertical says, else its store decides', () => {
  // `toString` is inherited by plain objects, so a bare lookup in the table would find something.
  // It has to count as unknown, just as `circus` does.
  const kinds = (hasStore: boolean) =>
    ['stay', 'spa', 'restaurant', 'creator', 'other', 'circus', 'toString', null].map(vertical =>
      kindOfProject({vertical}, hasStore),
    )
  const known = ['stay', 'services', 'food', 'shop', 'custom']
  expect(kinds(true)).toEqual([...known, 'shop', 'shop', 'shop'])
  expect(kinds(false)).toEqual([...known, 'page', 'page', 'page'])
})

test('people come for a time or a night alone as long as nothing else is offered', () => {
  const alone = (...verticals: string[]) =>
    isBookedAlone(verticals.map(vertical => project({vertical})))
  // `circus` becomes a page here, as it has no store. A page offers nothing and is left out, so it
  // doesn't spoil the answer; on its own it leaves no offers, which is false.
  const some = [alone('salon'), alone('salon', 'trades', 'circus'), alone('stay', 'spa')]
  expect(some).not.toContain(false)
  expect([alone(), alone('circus'), alone('salon', 'ecommerce')]).not.toContain(true)
})

test('work that waits belongs to the business that it can come from', () => {
  const keys = ['bookings', 'orders', 'stock', 'disputes'] as const
  const fitting = (['stay', 'services', 'shop', 'food', 'page', 'custom'] as const).map(kind =>
    keys.filter(key => waitingFits(kind, key)).join(' '),
  )
  const trade = 'orders stock disputes'
  expect(fitting).toEqual(['bookings', 'bookings', trade, trade, '', `bookings ${trade}`])
  // What is missing comes in the order of the preset, not of the current list.
  expect(capabilityPresetDiff('freelancer', ['commerce'])).toEqual([
    'services-booking',
    'link-in-bio',
    'newsletter',
  ])
})

test('of several sites that claim the posts, the one chosen last has them', () => {
  const on = (id: string, postsOnWebSince?: string) =>
    project({id, settings: {postsOnWeb: true, postsOnWebSince}})
  const early = on('early', '2026-01-01T00:00:00Z')
  const late = on('late', '2026-02-01T00:00:00Z')
  // `soon` can't be parsed and counts as time 0, so `late` replaces it; `early` comes after `late`
  // and still loses.
  expect(postsSiteOf([project({}), on('odd', 'soon'), late, early])?.id).toBe('late')
  // Both count as 0, and only a greater time replaces the one found, so the first stays.
  expect(postsSiteOf([on('a'), on('b')])?.id).toBe('a')
  expect([postsSiteOf([project({})]), postsSiteOf()]).toEqual([null, null])
})

test('the list of hidden posts forgets the oldest, and what it should never have held', () => {
  const many = Array.from({length: 500}, (_, at) => `post-${at}`)
  const full = project({settings: {postsHidden: many}})
  // 500 keys and a new one make 501; the last 500 are kept, so `post-0` drops out.
  const hidden = withHidden(full, 'new', true)
  expect([hidden.length, hidden[0], hidden.at(-1)]).toEqual([500, 'post-1', 'new'])
  // Hiding a key again moves it to the end, so it becomes the last to be dropped.
  expect(withHidden(full, 'post-3', true).at(-1)).toBe('post-3')
  // The number is filtered out on reading, and showing `a` again removes both of its entries.
  const odd = project({settings: {postsHidden: ['a', 1, 'b', 'a'] as string[]}})
  expect([hiddenOf(odd), withHidden(odd, 'a', false)]).toEqual([['a', 'b', 'a'], ['b']])
})

test('a site that has a blog is the first choice for posts', () => {
  const sites = [
    project({id: 'none', capabilities: ['blog']}),
    project({id: 'plain', publicUrl: 'https://plain.test//'}),
    project({id: 'blog', publicUrl: 'https://blog.test', capabilities: ['blog']}),
  ]
  expect(candidateSiteOf(sites)?.id).toBe('blog')
  // `none` has the blog but no public address, so it is no candidate.
  expect(candidateSiteOf(sites.slice(0, 2))?.id).toBe('plain')
  expect([sitePostsUrl(sites[1]!), sitePostsUrl(sites[0]!)]).toEqual([
    'https://plain.test/posts',
    null,
  ])
})
