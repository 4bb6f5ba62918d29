import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('a comment is written from the feed, and a muted word takes its posts away', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  const letter = page.getByText(/a box of books/).first()
  await page.getByText('Home', {exact: true}).first().click()
  await letter.waitFor()

  await page
    .getByRole('button', {name: /^Reply/})
    .first()
    .click()
  await page.getByTestId('commentInput').fill('The goat is innocent.')
  await page.getByTestId('commentSend').click()
  await expect.poll(() => page.getByTestId('commentInput').inputValue()).toBe('')
  await page.getByText('The goat is innocent.').first().waitFor({state: 'attached'})
  await close()

  const again = await openPhone(sandbox, {as: 'amina', path: '/moderation'})
  await again.page.getByText('Muted words and tags').first().click()
  await again.page.getByLabel('Word or tag').fill('letter')
  await again.page.getByRole('button', {name: 'Mute it'}).click()
  await again.page.getByRole('button', {name: 'Unmute letter'}).waitFor()
  await again.close()

  const after = await openPhone(sandbox, {as: 'amina'})
  await after.page.getByText('Home', {exact: true}).first().click()
  await after.page
    .getByTestId(/^feedItem-by-/)
    .first()
    .waitFor()
  expect(await after.page.getByText(/a box of books/).count()).toBe(0)
  await after.close()
})

test('who is muted in a thread is covered there and leaves Home, until they are heard again', async () => {
  // So high that the whole thread is drawn at once.
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home', height: 1600})
  await page.getByRole('tab', {name: 'Following', exact: true}).click()
  const posts = page.getByTestId('feedItem-by-omar.mirvak.test')
  await posts.first().waitFor()
  await page.getByText('Six in the morning').locator('visible=true').first().click()
  const reply = page.getByTestId('postThreadItem-by-omar.mirvak.test').first()
  const press = async (name: string) => {
    await reply.getByRole('button', {name: 'Post options'}).click()
    await page.getByText(name, {exact: true}).click()
  }
  const cover = page.getByRole('button', {name: 'You muted this person'})
  await press('Mute account')
  await cover.waitFor()
  expect(await posts.count()).toBe(0)
  await cover.click()
  await press('Unmute account')
  // Home stands below the thread.
  await posts.first().waitFor({state: 'attached'})
  await close()
})

test('whom a seller blocks reads no more where her shop is', async () => {
  const {amina, samir} = sandbox.accounts
  const open = () => openPhone(sandbox, {as: 'samir', path: `/store/${amina.handle}`})
  const before = await open()
  await before.page.getByRole('tab', {name: 'About'}).click()
  await before.page.getByText('Address', {exact: true}).waitFor()
  await before.close()

  const {xrpc, signIn} = callsTo(sandbox)
  const {accessJwt: token, did: repo} = await signIn('amina')
  const record = {subject: samir.did, createdAt: new Date().toISOString()}
  const body = {repo, collection: 'app.zudi.graph.block', record}
  await xrpc('com.atproto.repo.createRecord', {token, body})
  const {page, close} = await open()
  await page.getByText('You have no access to this').waitFor()
  expect(await page.getByRole('tab', {name: 'About'}).count()).toBe(0)
  await close()
})
