/*
 * Checks how embeds sort into one kind each, which quoted post comes out of them, and which
 * addresses find a post. The builders fill in little beyond the `$type` that the parser switches
 * on, hence the casts to `never`.
 */
import {expect, test} from 'vitest'
import {AtUri} from '@/atproto/ids/at-uri'
import {didOrHandleUriMatches, getEmbeddedPost, parseEmbed} from './post'

const quote = (kind: string, rest: object = {}) => ({
  $type: `app.zudi.embed.record#${kind}`,
  ...rest,
})
const post = quote('viewRecord', {value: {$type: 'app.zudi.feed.post', text: 'Salam'}})
const list = {$type: 'app.zudi.graph.defs#listView'}
const record = (record: object) => ({$type: 'app.zudi.embed.record#view', record})
const withMedia = (record: object, media: object) => ({
  $type: 'app.zudi.embed.recordWithMedia#view',
  record: {record},
  media,
})
const video = {$type: 'app.zudi.embed.video#view'}
const unheard = {$type: 'app.zudi.embed.smell#view'}

// `toString` sits on the prototype of plain objects, so its row fails if kinds are looked up
// without the own-key check.
test.each([
  [undefined, 'unknown'],
  [unheard, 'unknown'],
  [{$type: 'app.zudi.embed.images#view'}, 'images'],
  [{$type: 'app.zudi.embed.external#view'}, 'link'],
  [record(post), 'post'],
  [record(quote('viewNotFound')), 'post_not_found'],
  [record(quote('viewDetached')), 'post_detached'],
  [record(list), 'list'],
  [record({$type: 'toString'}), 'unknown'],
  [withMedia(post, video), 'post_with_media post video'],
  [withMedia(list, unheard), 'post_with_media list unknown'],
])('an embed is of one kind: %j', (embed, kinds) => {
  const parsed = parseEmbed(embed as never)
  // With media, both halves are sorted by themselves: a list beside unheard media reads
  // "post_with_media list unknown".
  const inner = parsed.type === 'post_with_media' ? [parsed.view.type, parsed.media.type] : []
  expect([parsed.type, ...inner].join(' ')).toBe(kinds)
})

test('only a post counts as quoted, with media or without', () => {
  const embeds = [record(post), withMedia(post, video), record(list), record(quote('viewBlocked'))]
  expect(embeds.map(embed => getEmbeddedPost(embed as never))).toEqual([
    post,
    post,
    undefined,
    undefined,
  ])
})

test('an address by handle finds the post too', () => {
  const view = {uri: 'at://did:plc:abc/app.zudi.feed.post/3k1', author: {handle: 'lea.example'}}
  const finds = (uri: string) => didOrHandleUriMatches(new AtUri(uri), view)
  expect(finds(view.uri)).toBe(true)
  // By handle, the host must equal the author's handle and the stored address must end in /3k1.
  expect(finds('at://lea.example/app.zudi.feed.post/3k1')).toBe(true)
  expect(finds('at://tom.example/app.zudi.feed.post/3k1')).toBe(false)
  // By DID the whole address is compared, so the shorter key 3k does not match 3k1.
  expect(finds('at://did:plc:abc/app.zudi.feed.post/3k')).toBe(false)
})
