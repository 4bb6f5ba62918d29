/*
 * Runs threads made from short outlines through sorting, annotation and the final list, and
 * compares the rows that come out. The first half covers read-more rows, reply lines and covered
 * replies; the second half covers `buildThread` in its loading and loaded states, then
 * `getBranch`. Most cases use the tree view, and the linear one is checked against the same
 * branched thread.
 */
import {expect, test} from 'vitest'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {outline, thread, uriOf} from '../fixtures'
import type {ThreadListItem, ThreadPostItem} from '../types'
import {getBranch} from './branch'
import {buildThread} from './build-thread'
import {sortAndAnnotateThreadItems, type ThreadRowOptions} from './sort-and-annotate'

const moderationOpts: ModerationOpts = {
  userDid: 'did:web:me.test',
  prefs: {
    adultContentEnabled: false,
    labels: {},
    labelers: [],
    mutedWords: [],
    hiddenPosts: [],
  },
}
const tree: ThreadRowOptions = {view: 'tree', threadgateHiddenReplies: new Set(), moderationOpts}
const linear: ThreadRowOptions = {...tree, view: 'linear'}

/**
 * A post's key is its bare address, so a read-more row for the same post, with its prefixed key,
 * is not picked up. A name that has no row makes the test fail here with a TypeError.
 */
const uiOf = (rows: ThreadListItem[], name: string) => {
  const row = rows.find(({key}) => key === uriOf(name)) as ThreadPostItem
  return row.ui
}

/**
 * Two branches with replies left out: `a` shows two of its replies and lacks one more, while `e`
 * shows none at all. `b` and `d` are siblings, so the line of `a` has to run past `c`.
 */
const BRANCHED = thread([
  [-1, 'root:5'],
  [0, 'anchor:2'],
  [1, 'a:3+1'],
  [2, 'b:1'],
  [3, 'c'],
  [2, 'd'],
  [1, 'e:4+4'],
])

test('rows that lead to replies left out stand after the last reply shown', () => {
  const {threadItems} = sortAndAnnotateThreadItems(BRANCHED, tree)
  expect(outline(threadItems)).toEqual([
    '-1 root',
    '0 anchor',
    '1 a',
    '2 b',
    '3 c',
    '2 d',
    `readMore:${uriOf('a')}`,
    '1 e',
    `readMore:${uriOf('e')}`,
  ])
  // Index 6 is the row after `d`. Its depth is that of `a`, the post whose replies are left out,
  // not that of the replies.
  expect(threadItems[6]).toMatchObject({
    href: '/profile/a.test/post/1',
    moreReplies: 1,
    depth: 1,
  })
  // One line of replies each: there only its end leads on.
  const rows = sortAndAnnotateThreadItems(BRANCHED, linear).threadItems
  // `a` has replies on show, so its line already goes on and it gets no row here; `e` has none and
  // keeps its row.
  expect(rows.filter(({type}) => type === 'readMore').map(({key}) => key)).toEqual([
    `readMore:${uriOf('e')}`,
  ])
})

test('lines join a post to its replies, and end with the last of them', () => {
  const {threadItems: rows} = sortAndAnnotateThreadItems(BRANCHED, tree)
  expect(uiOf(rows, 'root')).toMatchObject({showParentReplyLine: false, showChildReplyLine: true})
  // The anchor has replies but draws no line down to them, since depth 0 meets neither condition
  // for a child line.
  expect(uiOf(rows, 'anchor')).toMatchObject({isAnchor: true, showChildReplyLine: false})
  expect(uiOf(rows, 'a')).toMatchObject({showParentReplyLine: false, showChildReplyLine: true})
  expect(uiOf(rows, 'b')).toMatchObject({showParentReplyLine: true, isLastChild: false})
  // The line of `a` passes `c`, for `d` hangs on it too.
  expect(uiOf(rows, 'c').skippedIndentIndices).toEqual(new Set())
  // `d` is the last reply shown, but the way to the others hangs under it.
  expect(uiOf(rows, 'd').isLastChild).toBe(false)
  // Of the replies to `e` all are left out, so its line leads down to the read-more row instead of
  // to a reply.
  expect(uiOf(rows, 'e')).toMatchObject({showChildReplyLine: true, precedesChildReadMore: true})

  const chain = thread([
    [0, 'root:1'],
    [1, 'a:1'],
    [2, 'b:1'],
    [3, 'c'],
  ])
  const {threadItems} = sortAndAnnotateThreadItems(chain, tree)
  // `b` is the last child at depth 2, which closes column 2 - 1 = 1 for everything under it. `a`
  // closes none, because direct replies hang on no line.
  expect(uiOf(threadItems, 'c').skippedIndentIndices).toEqual(new Set([1]))
})

test('a thread that begins further up says so', () => {
  const items = thread([
    [-1, 'above'],
    [0, 'anchor'],
  ])
  // This has to come before the sorting, which copies `value` into the row; a flag set on the item
  // afterwards would not reach it.
  Object.assign(items[0].value, {moreParents: true})
  const {threadItems} = sortAndAnnotateThreadItems(items, tree)
  expect(threadItems.map(({type}) => type)).toEqual(['readMoreUp', 'threadPost', 'threadPost'])
  // No row came before `above` in the thread itself, so this line comes from the read-more row put
  // on top of it.
  expect(uiOf(threadItems, 'above').showParentReplyLine).toBe(true)
})

test('covered direct replies stand apart with all under them, deeper and own ones stay', () => {
  const items = thread([
    [0, 'root:3'],
    [1, 'muted:1'],
    [2, 'friend'],
    [1, 'me:1'],
    [2, 'hidden'],
    [1, 'nice'],
  ])
  // Items 1 and 3 are `muted` and `me`. Both authors are marked as muted, yet the reader's own
  // reply keeps its place.
  for (const i of [1, 3]) {
    const {value} = items[i]
    if ('post' in value) value.post.author.viewer = {muted: true}
  }
  const options = {...tree, threadgateHiddenReplies: new Set([uriOf('hidden')])}
  const {threadItems, otherThreadItems} = sortAndAnnotateThreadItems(items, options)
  expect(outline(threadItems)).toEqual(['0 root', '1 me', '2 hidden', '1 nice'])
  expect(outline(otherThreadItems)).toEqual(['1 muted', '2 friend'])
  // At depth 2 a hidden reply is blurred but stays under its parent; a move to the other items
  // starts at depth 1.
  expect(threadItems[2]).toMatchObject({isBlurred: true})
  const all = sortAndAnnotateThreadItems(items, {...options, skipModerationHandling: true})
  expect(all.threadItems).toHaveLength(6)
})

const NOTHING = {
  threadItems: [],
  otherThreadItems: [],
  serverOtherThreadItems: [],
  isLoading: false,
  hasSession: true,
  otherItemsVisible: false,
  hasOtherThreadItems: false,
  showOtherItems() {},
}
const rowsOf = (...args: Parameters<typeof thread>) =>
  sortAndAnnotateThreadItems(thread(...args), tree).threadItems

test('while a thread loads, it shows what is known and outlines for the rest', () => {
  const keys = (rows: ThreadListItem[]) => rows.map(({key}) => key)
  const replies = [0, 1, 2, 3].map(i => `anchor-skeleton-reply-${i}`)
  // With no post known there is no reply count either, so the number of reply outlines falls back
  // to four.
  expect(keys(buildThread({...NOTHING, isLoading: true}))).toEqual([
    'anchor-skeleton',
    'replyComposer',
    ...replies,
  ])
  expect(keys(buildThread({...NOTHING, isLoading: true, hasSession: false}))).toEqual([
    'anchor-skeleton',
    ...replies,
  ])
  // A known post with no replies leaves nothing to outline, and the real composer replaces its
  // skeleton.
  const threadItems = rowsOf([[0, 'root:0']])
  expect(buildThread({...NOTHING, isLoading: true, threadItems})).toEqual([
    threadItems[0],
    {type: 'replyComposer', key: 'replyComposer'},
  ])
})

test('the reply prompt follows the anchor, where the reader may reply', () => {
  const threadItems = rowsOf([
    [-1, 'root'],
    [0, 'anchor'],
    [1, 'a'],
  ])
  const types = (more = {}) => buildThread({...NOTHING, threadItems, ...more}).map(({type}) => type)
  expect(types()).toEqual(['threadPost', 'threadPost', 'replyComposer', 'threadPost'])
  expect(types({hasSession: false})).not.toContain('replyComposer')
  const anchor = threadItems[1] as ThreadPostItem
  // The row itself is changed, and `types` builds the list anew at each call, so the next call
  // sees it.
  anchor.value.post.viewer = {replyDisabled: true}
  expect(types()).not.toContain('replyComposer')
})

test('the other replies are one press away: those found here, then the service’s', () => {
  const rows = {
    ...NOTHING,
    threadItems: rowsOf([[0, 'root']]),
    otherThreadItems: rowsOf([[1, 'here']]),
    serverOtherThreadItems: rowsOf([[1, 'there']]),
    hasSession: false,
  }
  // `hasOtherThreadItems` is false here: the reply found in the thread is enough to bring up the
  // button.
  expect(outline(buildThread(rows))).toEqual(['0 root', 'showOtherReplies'])
  const all = buildThread({...rows, otherItemsVisible: true})
  expect(outline(all)).toEqual(['0 root', '1 here', '1 there'])
})

test('a branch is the run of deeper items', () => {
  const at = (...depths: number[]) => depths.map(depth => ({depth}))
  // From index 1 the items at 2, 3 and 4 are deeper than 1, and the one at 5 ends the run. The
  // start is not counted, so the length is 4 - 1 = 3.
  expect(getBranch(at(0, 1, 2, 3, 2, 1), 1, 1)).toEqual({start: 1, end: 4, length: 3})
  expect(getBranch(at(0, 1), 1, 1).length).toBe(0)
})
