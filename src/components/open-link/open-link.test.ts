import {expect, test} from 'vitest'
import {LINK_PROXY_URL, ZUDI_APP_URL} from '@/lib/links/hosts'
import {createProxiedUrl} from '@/lib/links/urls'
import {type OpenOptions, open, openPrivately} from './open'
import {partsOfAddress} from './parts'

const page = 'https://news.example/a'
const post = `${ZUDI_APP_URL}/profile/a/post/b`

interface Phone extends OpenOptions {
  choice?: boolean
  /** What this phone has no app for. */
  broken?: string
}

function phoneOf({choice, broken = ''}: Phone) {
  const log: string[] = []
  const opens = (way: string) => async (address: string) => {
    log.push(`${way} ${address}`)
    if (broken.includes(way)) throw new Error('no app for it')
  }
  const means = {
    readChoice: () => choice,
    record: (_: string, {domain, url}: {domain: string; url: string}) =>
      void log.push(`record ${domain} ${url}`),
    askForChoice: (address: string) => void log.push(`ask ${address}`),
    openInApp: opens('in-app'),
    openOutside: opens('outside'),
    tellFailure: () => void log.push('tell'),
  }
  return {log, means}
}

async function follow(url: string, {choice, broken, ...options}: Phone = {}) {
  const {log, means} = phoneOf({choice, broken})
  await open(url, options, means)
  return log
}

const seen = `record news.example ${page}`

test.each<[string, string, Phone, string[]]>([
  ['asks while nothing was chosen', page, {}, [seen, `ask ${page}`]],
  ['keeps to the choice', page, {choice: true}, [seen, `in-app ${page}`]],
  ['keeps to the other choice', page, {choice: false}, [seen, `outside ${page}`]],
  ['a link may decide for itself', page, {choice: false, override: true}, [seen, `in-app ${page}`]],
  ['and needs no choice then', page, {override: false}, [seen, `outside ${page}`]],
  [
    'falls back to the phone’s own browser',
    page,
    {choice: true, broken: 'in-app'},
    [seen, `in-app ${page}`, `outside ${page}`],
  ],
  [
    'says when nothing opens it',
    page,
    {choice: false, broken: 'outside'},
    [seen, `outside ${page}`, 'tell'],
  ],
  [
    'mail never asks',
    'mailto:a@b.example',
    {},
    ['record mailto:a@b.example mailto:a@b.example', 'outside mailto:a@b.example'],
  ],
  [
    'the network’s client is not recorded',
    post,
    {choice: false, shouldProxy: true},
    [`outside ${post}`],
  ],
  [
    'a path is one of that client',
    '/robots.txt',
    {choice: false},
    [`outside ${ZUDI_APP_URL}/robots.txt`],
  ],
  ['refuses what would reach into the phone', 'intent://x#Intent;end', {choice: false}, ['tell']],
  ['in any writing', ' JavaScript:alert(1)', {choice: true}, ['tell']],
])('%s', async (_, url, phone, expected) => {
  expect(await follow(url, phone)).toEqual(expected)
})

test.each<[string, string, Phone, string[]]>([
  ['opens over the app, unrecorded', page, {choice: false}, [`in-app ${page}`]],
  ['else outside', page, {broken: 'in-app'}, [`in-app ${page}`, `outside ${page}`]],
  ['and over https alone', 'http://cards.example/key', {}, ['tell']],
])('a page of one’s own account %s', async (_, url, phone, expected) => {
  const {log, means} = phoneOf(phone)
  await openPrivately(url, means)
  expect(log).toEqual(expected)
})

test('the proxy sees the address, the record the page itself', async () => {
  expect(await follow(page, {choice: false, shouldProxy: true})).toEqual([
    seen,
    `outside ${createProxiedUrl(page)}`,
  ])
  expect(createProxiedUrl(page) !== page).toBe(LINK_PROXY_URL !== '')
})

test.each([
  ['https://www.shop.co.uk/a/?b=1#c', ['https://www.', 'shop.co.uk', '/a?b=1#c']],
  ['https://news.example/', ['https://', 'news.example', '']],
  ['no address', ['', 'no address', '']],
])('%s is shown by its parts', (href, parts) => {
  expect(partsOfAddress(href)).toEqual(parts)
})
