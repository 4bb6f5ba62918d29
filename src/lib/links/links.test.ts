/*
 * Checks how links are shown, opened, warned about and shared, mostly by tables of inputs and
 * expected results. Tests whose outcome depends on which paths are screens fill
 * `urls.isScreenPath` before they call the helper. Shared messages are read back from `preview`,
 * which all tests have in common and which is reset before each.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {MIRVAK_API_URL} from '@/env'
import {preview} from '@/platform/preview'
import {ZUDI_SHORT_LINK_URL} from './hosts'
import {buildProductShareUrl, shareProduct} from './share'
import * as urls from './urls'

// Where a real deployment has its stores.
vi.hoisted(() => {
  // Vitest runs this block ahead of the imports. `hosts.ts` reads `STORE_PAGES_URL` once, while it
  // loads, so a value set inside a test would come too late.
  const store = {STORE_PAGES_URL: 'https://mirvak.test/store/'}
  globalThis.__MIRVAK_SETTINGS__ = {...globalThis.__MIRVAK_SETTINGS__, ...store}
})

// What follows the host may have 15 characters. `/12345678901234` has just that and stays whole;
// one digit more, and 13 characters are kept before the dots. A lone `/` is dropped even when a
// query follows.
test.each([
  ['https://cats.example/', 'cats.example'],
  ['https://cats.example/12345678901234', 'cats.example/12345678901234'],
  ['https://cats.example/123456789012345', 'cats.example/123456789012...'],
  ['https://cats.example/?q=a#b', 'cats.example?q=a#b'],
  ['mailto:lea@cats.example', 'mailto:lea@cats.example'],
  ['cats', 'cats'],
])('%s is shown as %s', (link, short) => {
  expect(urls.toShortUrl(link)).toBe(short)
})

test.each([
  ['cats.example', 'https://cats.example/'],
  ['http://cats.example/a?b', 'http://cats.example/a?b'],
  ['cats.example.', undefined],
  ['12.50', undefined],
  ['cats', undefined],
  ['two cats.example', undefined],
  ['lea@cats.example', undefined],
])('typed %j means %j', (text, url) => {
  expect(urls.definitelyUrl(text)).toBe(url)
})

test.each([
  ['https://zudi.test/profile/lea.example/post/3k?x=1', '/profile/lea.example/post/3k'],
  ['https://zudi.test/start/lea.example/3k', '/starter-pack/lea.example/3k'],
  ['https://zudi.test/search?lang=fr&q=a%26b%20c', '/search?q=a%26b%20c'],
  ['https://zudi.test/live/lea?t=5', '/live/lea?t=5'],
  [`${ZUDI_SHORT_LINK_URL}/Ab12`, '/starter-pack-short/Ab12'],
  ['https://zudi.test.evil.example/profile/lea', 'https://zudi.test.evil.example/profile/lea'],
  ['https://evil.example/?https://zudi.test/', 'https://evil.example/?https://zudi.test/'],
  ['https://zudi.test@evil.example/', 'https://zudi.test@evil.example/'],
  ['hello', 'hello'],
  // The own site has pages for the browser as well.
  ['https://mirvak.test/profile/lea?x=1', '/profile/lea'],
  ['https://mirvak.test/start/lea.example/3k', '/starter-pack/lea.example/3k'],
  ['https://mirvak.test/terms', 'https://mirvak.test/terms'],
  ['https://mirvak.test.evil.example/profile/lea', 'https://mirvak.test.evil.example/profile/lea'],
])('%s opens %s', (url, path) => {
  // With `/terms` declared no screen, its address must stay a web address. The inner `path` is the
  // one being asked about, not the expected value of the row.
  urls.isScreenPath.fill(path => path !== '/terms')
  expect(urls.convertZudiAppUrlIfNeeded(url)).toBe(path)
})

test('addresses of the web client are told apart', () => {
  const post = 'https://zudi.test/profile/lea.example/post/3k'
  const feed = '/profile/did:plc:abc/rss'
  expect([post, feed, 'https://evil.example/profile/a/post/b'].map(urls.isZudiPostUrl)).toEqual([
    true,
    false,
    false,
  ])
  expect([feed, urls.toZudiAppUrl(feed), post].map(urls.isZudiRSSUrl)).toEqual([true, true, false])
  // URL parsers read a backslash in a web address as a slash, so `//evil.example` and
  // `/\evil.example` both lead to another host despite their first character.
  expect(['/a', '//evil.example', '/\\evil.example', 'a'].map(urls.isRelativeUrl)).toEqual([
    true,
    false,
    false,
    false,
  ])
})

/**
 * Lets the last column be read as a verdict; `!WARNED` is plain `false`.
 */
const WARNED = true
// Words that look like an address must name the target's host, whatever the case of its letters;
// `Cats.Example/a/long/pa...` passes for `/a` although the paths differ. Other words pass for the
// app's own pages but not for outside ones. Agreement isn't enough where the text can mislead:
// `аpple.com` starts with a Cyrillic letter, and some characters merely resemble a slash or
// reverse the reading order. Store addresses are also tried in disguise: `%73` is an `s`, and
// `x/..%2fstore` decodes to `x/../store`.
test.each([
  ['https://cats.example/a', 'cats.example', !WARNED],
  ['https://cats.example/a', 'Cats.Example/a/long/pa...', !WARNED],
  ['https://CATS.example/a', 'https://cats.example', !WARNED],
  ['https://cats.example', 'dogs.example', WARNED],
  ['https://cats.example', 'my cats', WARNED],
  ['https://cats.example', '', WARNED],
  ['https://evil.example', 'https://bank.example@evil.example', WARNED],
  ['https://bank.example@evil.example', 'bank.example', WARNED],
  ['https://bank.example.evil.example', 'bank.example', WARNED],
  ['https://zudi.test/profile/lea', 'Léa', !WARNED],
  ['https://zudi.test/profile/lea', 'bank.example', WARNED],
  ['https://zudi.test.evil.example/', 'Léa', WARNED],
  ['/profile/lea', 'bank.example', !WARNED],
  ['//evil.example', 'Léa', WARNED],
  ['#', 'bank.example', !WARNED],
  ['https://аpple.com/', 'аpple.com', WARNED],
  ['https://موقع.com/', 'موقع.com', !WARNED],
  ['no address', 'Léa', WARNED],
  // Read from right to left, the bank comes first.
  ['https://x.example/د/bank.example/login', 'x.example/د/bank.example/login', WARNED],
  ['https://x.example/\u202ebank.example', 'x.example/\u202ebank.example', WARNED],
  ['https://bank.example⁄login.evil.example', 'bank.example⁄login.evil.example', WARNED],
  ['https://bank.exampleノlogin.evil.example/', 'bank.exampleノlogin.evil.example', WARNED],
  ['https://bank.exampleﾉlogin.evil.example/', 'bank.exampleﾉlogin.evil.example', WARNED],
  ['https://x.example/𞤀/bank.example/login', 'x.example/𞤀/bank.example/login', WARNED],
  ['https://x.example/د/bank。example', 'x.example/د/bank。example', WARNED],
  ['https://x.example/صورة-1.jpg', 'x.example/صورة-1.jpg', !WARNED],
  ['https://موقع.gov.example/', 'موقع.gov.example', !WARNED],
  ['https://col·legi.example/', 'col·legi.example', !WARNED],
  ['https://ar.example/wiki/المغرب', 'ar.example/wiki/المغرب', !WARNED],
  ['https://news.example/سياسة-123.html', 'news.example/سياسة-123.html', !WARNED],
  ['https://my_site.example/', 'my_site.example', !WARNED],
  ['https://ノート.jp/', 'ノート.jp', !WARNED],
  // What a seller wrote is no page of the app's own site.
  ['https://mirvak.test/terms', 'Mirvak: Confirm your account', !WARNED],
  ['https://mirvak.test/store/amina/login', 'Mirvak: Confirm your account', WARNED],
  ['https://mirvak.test/%73tore//amina/login', 'Mirvak: Confirm your account', WARNED],
  ['https://mirvak.test//store/amina/login', 'Mirvak: Confirm your account', WARNED],
  ['https://mirvak.test/x/..%2fstore/amina/login', 'Mirvak: Confirm your account', WARNED],
  ['https://mirvak.test/%5CStore/amina/login', 'Mirvak: Confirm your account', WARNED],
  ['https://mirvak.test/store/amina', 'The shop of Amina', !WARNED],
  ['https://mirvak.test/store/amina/login', 'mirvak.test/login', WARNED],
  ['https://mirvak.test/store/amina/bowls-and-jugs', 'mirvak.test/store/amina/b...', !WARNED],
])('a link to %s that reads %j: warned %s', (target, text, warned) => {
  // Just the front of a store counts as a screen: `/store/amina` matches, `/store/amina/login`
  // doesn't. The rows for the two expect different verdicts on words that name no address.
  urls.isScreenPath.fill(path => /^\/store\/\w+$/.test(path))
  expect(urls.linkRequiresWarning(target, text)).toBe(warned)
})

test('hosts are compared whole', () => {
  const main = 'https://pds.mirvak.test'
  expect(urls.isSameOrigin(`${main}/`, main)).toBe(true)
  // Each differs from `main` in one respect, such as a longer host, another port or another
  // scheme, or has no web origin at all.
  for (const other of [`${main}.evil.example`, `${main}:444`, 'http://pds.mirvak.test', '', 'x:']) {
    expect(urls.isSameOrigin(other, main)).toBe(false)
  }
  // In a `did:web` a colon separates parts, so the one before the port is written `%3A`. The path
  // is left out.
  expect(urls.getServiceAuthAudFromUrl('http://localhost:8291/x')).toBe('did:web:localhost%3A8291')
  expect(urls.getServiceAuthAudFromUrl('')).toBeUndefined()
  // Endings such as `co.ma` and `co.uk` count as one, so the apex takes three labels there. A
  // single label and an IP address stay whole.
  expect(
    ['www.shop.example', 'shop.co.ma', 'a.b.shop.co.uk', 'localhost', '10.0.0.1'].map(
      urls.splitApexDomain,
    ),
  ).toEqual([
    ['www.', 'shop.example'],
    ['', 'shop.co.ma'],
    ['a.b.', 'shop.co.uk'],
    ['', 'localhost'],
    ['', '10.0.0.1'],
  ])
})

test('a file is loaded over a secure line, or from the backend’s own machine', () => {
  const own = new URL(MIRVAK_API_URL)
  // Port 1 shows that the backend's host name decides, not its port.
  const loaded = ['https://a.test/x.jpg', `http://${own.hostname}:1/x.jpg`]
  expect(loaded.map(urls.loadableUrl)).toEqual(loaded)
  // The address that starts with `//` names the right machine but has no scheme, so it is refused
  // too.
  for (const other of ['http://a.test/x.jpg', 'file:///x.jpg', `//${own.host}/x.jpg`, '', null]) {
    expect(urls.loadableUrl(other)).toBeUndefined()
  }
})

test('records have their place in the app', () => {
  const did = 'did:plc:uwnmw3psjzz3zovesytybuvu'
  expect(urls.feedUriToHref(`at://${did}/app.zudi.feed.generator/cats`)).toBe(
    `/profile/${did}/feed/cats`,
  )
  expect(urls.postUriToRelativePath(urls.makeRecordUri(did, 'app.zudi.feed.post', '3k'))).toBe(
    `/profile/${did}/post/3k`,
  )
  // A well-formed record of another collection and a text that is no record both give `undefined`
  // rather than an exception.
  expect(urls.postUriToRelativePath(`at://${did}/app.zudi.feed.like/3k`)).toBeUndefined()
  expect(urls.postUriToRelativePath('nothing')).toBeUndefined()
})

// The scheme, outer blanks and one final slash are removed before the domain is tested.
// `shop.example/login?next=` still holds a slash then, so the app's host takes its place. The
// product id is encoded whole, which keeps `../login?a=1` a single path segment.
test.each([
  [undefined, '7', 'https://mirvak.test/product/7'],
  [' HTTPS://shop.example/ ', '7', 'https://shop.example/product/7'],
  ['shop.example/login?next=', '7', 'https://mirvak.test/product/7'],
  ['bank.example@evil.example', '7', 'https://mirvak.test/product/7'],
  ['shop.example', '../login?a=1', 'https://shop.example/product/..%2Flogin%3Fa%3D1'],
])('the product page on %j', (customDomain, productId, url) => {
  expect(buildProductShareUrl({customDomain, productId})).toBe(url)
})

beforeEach(() => {
  // Setting the length empties the array in place, so whoever else holds it sees the same empty
  // list.
  preview.shared.length = 0
  preview.shareAnswer = 'shared'
})

test('a product is shared with a short description', async () => {
  const url = 'https://mirvak.test/product/7'
  // The 450 characters include line breaks, which `summary` turns into blanks. The last blank
  // before the cut lies beyond 0.6 × 160 = 96, so the text ends there, between words.
  const description = `${'clay and\nglaze '.repeat(30)}`
  expect(await shareProduct({title: 'Bowl', subtitle: '240 MAD', description, url})).toBe('shared')
  // Splitting works because the description has become one line. A break left in it would push
  // extra lines into `end`.
  const [title, price, gap, about, ...end] = preview.shared[0].message?.split('\n') ?? []
  expect([title, price, gap, ...end]).toEqual(['Bowl', '240 MAD', '', '', url])
  expect(about).toMatch(/^(clay and glaze )+clay…$|glaze…$|and…$/)
  expect(about.length).toBeLessThanOrEqual(160)

  preview.shareAnswer = 'dismissed'
  // The 161 code units exceed the limit, and a cut at 159 would halve the emoji, so it goes
  // entirely and 158 letters remain. Without a blank there is no word end to go back to.
  expect(await shareProduct({title: 'Bowl', description: `${'x'.repeat(158)}😀x`, url})).toBe(
    'cancelled',
  )
  expect(preview.shared[1].message).toBe(`Bowl\n\n${'x'.repeat(158)}…\n\n${url}`)
})
