import {expect, test} from 'vitest'
import {hostOf, isLinkEmbed, postOf} from './link-data'

test.each([
  [{type: 'link', data: {url: 'https://a.example'}}, true],
  [{type: 'link', data: '{"url":"https://a.example"}'}, true],
  [{type: 'link', data: '{"url'}, false],
  [{type: 'link', data: '["https://a.example"]'}, false],
  [{type: 'link', data: {title: 'No address'}}, false],
  [{type: 'link', data: null}, false],
  [{type: 'image', data: {url: 'https://a.example'}}, false],
  [null, false],
])('%j holds a link: %s', (embed, isLink) => {
  expect(isLinkEmbed(embed)).toBe(isLink)
})

const POST = 'at://did:plc:abc/app.zudi.feed.post/3abc'

test.each([
  ['https://any.example/profile/did:plc:abc/post/3abc?ref=1', POST],
  [POST, POST],
  ['https://any.example/profile/did:plc:abc', undefined],
  ['https://any.example/profile/no handle/post/3abc', undefined],
  ['at://did:plc:abc/app.zudi.feed.like/3abc', undefined],
  ['at://did:plc:abc', undefined],
])('%s leads to the post %s', (url, post) => {
  expect(postOf(url)).toBe(post)
})

test('a page is told by its host', () => {
  expect(hostOf('https://www.a.example/b')).toBe('a.example')
  expect(hostOf('no address')).toBe('no address')
})
