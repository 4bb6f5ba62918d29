/*
 * Follows links out of posts and looks at where they lead: to a screen of the app or to the
 * browser. What goes to the browser is read from a list in the page, `__preview.opened`. The last
 * test reads a console message about slots that no layer fills. All share one sandbox, and the
 * `IS_DEV` setting made in the last test stays on for whatever is added after it.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {Agent} from '../src/atproto/agent'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const ARTICLE = 'https://slowcraft.example/why-handles-matter'

async function pathOfPostWith(address: string) {
  const {did, handle} = sandbox.accounts.amina
  const feed = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/app.zudi.feed.getAuthorFeed`
  const found = await (await fetch(`${feed}?actor=${did}&limit=100`)).json()
  const texts: {post: {uri: string}}[] = found.feed
  const {post} = texts.find(item => JSON.stringify(item).includes(address))!
  return `/profile/${handle}/post/${post.uri.split('/').pop()}`
}

const opened = (page: Page) => page.evaluate<string[]>('__preview.opened')

test('a web page opens where one wants it, and the question comes once', async () => {
  const path = await pathOfPostWith(ARTICLE)
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path})
  await page.getByText('Why handles matter').first().click()
  await page.getByRole('button', {name: 'Open in my browser'}).click()
  await expect.poll(() => opened(page)).toEqual([ARTICLE])

  await page.reload()
  // No button is pressed this time: the choice has to outlast the reload. The list of opened
  // addresses doesn't, so one entry is expected again.
  await page.getByText('Why handles matter').first().click()
  await expect.poll(() => opened(page)).toEqual([ARTICLE])
  expect(problems).toEqual([])
  await close()
})

test('the own site’s links open the app’s screens, and its other pages the browser', async () => {
  const {did, handle, password} = sandbox.accounts.amina
  const agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
  await agent.login({identifier: handle, password})
  const site = `https://${sandbox.settings.WEB_HOST ?? 'mirvak.test'}`
  const profile = `${site}/profile/youssef.mirvak.test`
  const links = {Youssef: profile, terms: `${site}/terms`}
  const text = Object.keys(links).join(' ')
  // The text is “Youssef terms”, which gives the ranges 0 to 7 and 8 to 13. Facets count bytes,
  // and `indexOf` and `length` match them only while the words are plain ASCII.
  const facets = Object.entries(links).map(([word, uri]) => ({
    index: {byteStart: text.indexOf(word), byteEnd: text.indexOf(word) + word.length},
    features: [{$type: 'app.zudi.richtext.facet#link', uri}],
  }))
  const record = {$type: 'app.zudi.feed.post', text, facets, createdAt: new Date().toISOString()}
  const {data} = await agent.call('com.atproto.repo.createRecord', {
    repo: did,
    collection: 'app.zudi.feed.post',
    record,
  })

  const path = `/profile/${handle}/post/${data.uri.split('/').pop()}`
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  await page.getByRole('link', {name: 'terms'}).click()
  await page.getByRole('button', {name: 'Open in my browser'}).click()
  await expect.poll(() => opened(page)).toEqual([links.terms])
  const him = page.getByRole('link', {name: 'Youssef', exact: true})
  await him.click()
  // Waits until the post has made way, so that the list is read after the link has done its work.
  // It must still hold the terms alone.
  await him.waitFor({state: 'hidden'})
  expect(await opened(page)).toEqual([links.terms])
  await close()
})

test('whatever a layer lends to one below it is there, or says what it waits for', async () => {
  sandbox.settings.IS_DEV = 'true'
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  // Starts listening before the reload, or the message could pass unheard. It is awaited only
  // afterwards.
  const told = page.waitForEvent('console', message => message.text().includes('Empty slots: '))
  await page.reload()
  // A message `Empty slots: "a" (waits for b), "c"` gives two names. The second would fail the
  // test, as it doesn't say what it waits for.
  const names = (await told).text().split('Empty slots: ')[1]!.split(', ')
  // Makes sure that the message was taken apart as expected, since the next check would also pass
  // on an empty list.
  expect(names).toContain('"seekWatched" (waits for a video in front)')
  expect(names.filter(name => !name.includes('waits for'))).toEqual([])
  await close()
})
