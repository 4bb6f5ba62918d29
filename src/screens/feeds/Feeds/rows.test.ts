import {expect, test} from 'vitest'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {feedsRows} from './rows'

const feed = (uri: string) => ({uri, displayName: uri}) as GeneratorView
/** "a*" is pinned, "home*" the timeline. */
const saved = (...texts: string[]) =>
  texts.map(text => {
    const name = text.replace('*', '')
    const type = name === 'home' ? 'timeline' : 'feed'
    const config = {id: name, type, value: name, pinned: text.endsWith('*')}
    return type === 'timeline'
      ? {type: 'timeline' as const, config}
      : {type: 'feed' as const, config, view: feed(name)}
  })

const known = {isPlaceholderData: false, error: null}
const feeds = saved('a', 'b*', 'home*')
const inputs: Parameters<typeof feedsRows>[0] = {
  hasSession: true,
  saved: {...known, data: {count: 3, feeds}},
  popular: {
    data: {pages: [{feeds: [feed('p'), feed('q')]}, {feeds: [feed('q'), feed('r')]}]},
    isFetching: false,
    isFetchingNextPage: false,
    error: null,
  },
  search: {isActive: false, isPending: false, error: null},
}
const show = (changes: Partial<typeof inputs>) =>
  feedsRows({...inputs, ...changes}).map(({key}) => key)

const OWN = ['savedFeedsHeader', 'savedFeed:b:b', 'savedFeed::home', 'savedFeed:a:a']
const FOUND = ['popularFeed:p', 'popularFeed:q', 'popularFeed:r']
const {popular} = inputs
const search = {isActive: true, isPending: false, error: null}
const failed = new Error('No')

test.each<[string, Partial<typeof inputs>, string[]]>([
  ['pinned feeds first, and each popular feed once', {}, [...OWN, 'popularFeedsHeader', ...FOUND]],
  ['a guest discovers', {hasSession: false}, ['popularFeedsHeader', ...FOUND]],
  [
    'nothing to discover before it is known how many are saved',
    {saved: {isPlaceholderData: true, error: null, data: {count: 0, feeds: []}}},
    ['savedFeedsHeader', ...Array.from({length: 8}, (_, at) => `savedFeedPlaceholder${at}`)],
  ],
  [
    'as many places as feeds',
    {saved: {isPlaceholderData: true, error: null, data: {count: 2, feeds: []}}},
    [
      'savedFeedsHeader',
      'savedFeedPlaceholder0',
      'savedFeedPlaceholder1',
      'popularFeedsHeader',
      ...FOUND,
    ],
  ],
  [
    'a missing timeline is offered',
    {saved: {...known, data: {count: 1, feeds: saved('a')}}},
    ['savedFeedsHeader', 'savedFeed:a:a', 'noFollowingFeed', 'popularFeedsHeader', ...FOUND],
  ],
  [
    'saved feeds that failed leave the others alone',
    {saved: {...known, error: failed}},
    ['savedFeedsHeader', 'savedFeedsError', 'popularFeedsHeader', ...FOUND],
  ],
  [
    'a next page on its way',
    {popular: {...popular, isFetching: true, isFetchingNextPage: true}},
    [...OWN, 'popularFeedsHeader', ...FOUND, 'popularFeedsLoadingMore'],
  ],
  [
    'a next page that failed keeps the others',
    {popular: {...popular, error: failed}},
    [...OWN, 'popularFeedsHeader', ...FOUND, 'popularFeedsError'],
  ],
  [
    'what was found',
    {search: {...search, data: [feed('x')]}},
    [...OWN, 'popularFeedsHeader', 'popularFeed:x'],
  ],
  [
    'nothing found',
    {search: {...search, data: []}},
    [...OWN, 'popularFeedsHeader', 'popularFeedsNoResults'],
  ],
  [
    'a search that failed',
    {search: {...search, error: failed}},
    [...OWN, 'popularFeedsHeader', 'popularFeedsError'],
  ],
  [
    'an ended search takes its failure with it',
    {search: {...search, isActive: false, error: failed}},
    [...OWN, 'popularFeedsHeader', ...FOUND],
  ],
])('%s', (_, changes, rows) => {
  expect(show(changes)).toEqual(rows)
})
