import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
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
  await page.getByText('Why handles matter').first().click()
  await expect.poll(() => opened(page)).toEqual([ARTICLE])
  expect(problems).toEqual([])
  await close()
})
