/*
 * Checks that blob addresses on the own data server are rewritten for accounts with a foreign
 * handle, first in place on a nested object, then through whole responses. The responses also
 * cover what must come through unchanged: broken JSON, other content types and an empty 204.
 */
import {expect, test} from 'vitest'

globalThis.__MIRVAK_SETTINGS__ = {
  MIRVAK_SERVICE: 'https://pds.own.example',
  HANDLE_SUFFIX: '.own.example',
  IMAGE_CDN: 'https://img.example',
  VIDEO_CDN: 'https://video.example',
}
/**
 * A static import would run before the settings above are assigned, and the module reads its CDN
 * settings once, while it loads.
 */
const {fixForeignBlobs, withForeignBlobsFixed} = await import('./blobHosts')

const DID = 'did:plc:far'
const blob = (cid: string) =>
  `https://pds.own.example/xrpc/com.atproto.sync.getBlob?did=${encodeURIComponent(DID)}&cid=${cid}`
const foreign = {did: DID, handle: 'far.elsewhere.example'}
const own = {did: 'did:plc:near', handle: 'near.own.example'}

test('pictures of accounts that live elsewhere get public addresses, those of own accounts stay', () => {
  // `alt` is no key with a public form, so it stays. The own author inside `record` overrules the
  // foreign one around it, also for the embeds. `other` has a handle but no DID: it isn't known to
  // be foreign, and doesn't inherit that either.
  const post = {
    author: {...foreign, avatar: blob('a')},
    embed: {
      images: [{thumb: blob('t'), fullsize: blob('f'), alt: blob('alt')}],
      record: {author: {...own, avatar: blob('own')}, embeds: [{thumbnail: blob('own')}]},
      video: {playlist: blob('v'), thumbnail: blob('s')},
      other: {handle: 'someone', avatar: blob('x')},
    },
    thumb: 'https://elsewhere.example/a.jpg',
  }
  fixForeignBlobs(post)
  expect(post).toEqual({
    author: {...foreign, avatar: `https://img.example/avatar/plain/${DID}/a@jpeg`},
    embed: {
      images: [
        {
          thumb: `https://img.example/feed_thumbnail/plain/${DID}/t@jpeg`,
          fullsize: `https://img.example/feed_fullsize/plain/${DID}/f@jpeg`,
          alt: blob('alt'),
        },
      ],
      record: {author: {...own, avatar: blob('own')}, embeds: [{thumbnail: blob('own')}]},
      video: {
        playlist: 'https://video.example/did%3Aplc%3Afar/v/playlist.m3u8',
        thumbnail: 'https://video.example/did%3Aplc%3Afar/s/thumbnail.jpg',
      },
      other: {handle: 'someone', avatar: blob('x')},
    },
    thumb: 'https://elsewhere.example/a.jpg',
  })
})

test('every answer can still be read', async () => {
  const json = (body: string, status = 200) =>
    new Response(body, {
      status,
      headers: {'content-type': 'application/json', 'content-length': '9'},
    })

  const fixed = await withForeignBlobsFixed(
    json(JSON.stringify({...foreign, banner: blob('b')}), 400),
  )
  // The old length would be wrong for the rewritten body, so it is dropped, while the status
  // stays.
  expect([fixed.status, fixed.headers.get('content-length')]).toEqual([400, null])
  expect(await fixed.json()).toMatchObject({
    banner: `https://img.example/banner/plain/${DID}/b@jpeg`,
  })

  // The closing brace is missing, so parsing fails and the text is passed on as it came.
  const broken = `{"avatar": "${blob('a')}"`
  expect(await (await withForeignBlobsFixed(json(broken))).text()).toBe(broken)
  const page = new Response(blob('a'), {headers: {'content-type': 'text/html'}})
  expect(await (await withForeignBlobsFixed(page)).text()).toBe(blob('a'))
  // A `Response` with status 204 can't be built around a text, not even an empty one, so it must
  // be handed back untouched.
  const empty = new Response(null, {status: 204, headers: {'content-type': 'application/json'}})
  expect((await withForeignBlobsFixed(empty)).status).toBe(204)
})
