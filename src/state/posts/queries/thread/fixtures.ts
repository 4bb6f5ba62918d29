import type {ThreadItem} from '@/atproto/lexicon/unspecced'
import {mockPost, mockProfile} from '@/atproto/moderation/mock'
import {threadItemOf} from './rows/rows'
import type {ThreadListItem} from './types'

export const uriOf = (name: string) => `at://did:web:${name}.test/app.zudi.feed.post/1`
const ref = (name: string) => ({uri: uriOf(name), cid: 'bafy'})

/** A row is its depth and its author: "a:3+1" has three replies, one of which is left out. */
export function thread(rows: [depth: number, name: string][], root = 'root'): ThreadItem[] {
  return rows.map(([depth, text]) => {
    const [, name = '', count, more = 0] = /^(\w+)(?::(\d+))?(?:\+(\d+))?$/.exec(text) ?? []
    const reply = name === root ? undefined : {root: ref(root), parent: ref(root)}
    const item = threadItemOf(
      mockPost({
        uri: uriOf(name),
        author: mockProfile({handle: `${name}.test`}),
        record: {text: name, reply},
        replyCount: count === undefined ? undefined : Number(count),
      }),
      depth,
    )
    return {...item, value: {...item.value, moreReplies: Number(more)} as typeof item.value}
  })
}

/** Each row as "depth name", or its key when it is no post. */
export const outline = (rows: readonly (ThreadListItem | ThreadItem)[]) =>
  rows.map(row => {
    const name = 'uri' in row ? row.uri.split(/[:.]/)[3] : ''
    return name ? `${'depth' in row ? row.depth : ''} ${name}` : 'key' in row ? row.key : ''
  })
