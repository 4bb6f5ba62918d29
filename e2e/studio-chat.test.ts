import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {pickPhotos} from './photos'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // The gallery leads to the studio.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const asked = () =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && /\/ai\/(stream|assistant)$/.test(path))
    .map(({path, body}) => ({
      path,
      ...(body as {query: string; turnId?: string; images?: string[]}),
    }))

test('the studio asks back, sees photos, and goes on with an old conversation', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery?part=Answers',
  })
  await page.getByRole('button', {name: 'Open the studio'}).click()
  const send = async (words: string) => {
    await page.getByTestId('vornInput').fill(words)
    await page.getByTestId('vornSend').dblclick()
  }
  await send('forms')
  await page.getByText('Allow', {exact: true}).click()
  // The question stands in front. Its answer goes out as the user's own words.
  await page.getByRole('button', {name: 'Later'}).waitFor()
  await page.getByRole('button', {name: 'Prices', exact: true}).last().click()
  await page.getByRole('button', {name: 'Later'}).waitFor({state: 'detached'})
  await expect.poll(() => asked().map(({query}) => query)).toEqual(['forms', 'Prices'])

  await page.getByTestId('vornSend').waitFor()
  await pickPhotos(sandbox, page, 1, 'Add a photo')
  await page.getByRole('button', {name: 'Remove the photo'}).waitFor()
  await page.getByTestId('vornInput').fill('slow')
  await page.getByTestId('vornSend').click()
  await page.getByRole('button', {name: 'How I got there'}).click()
  const {path, images, turnId} = asked().at(-1)!
  expect([path, images?.length, typeof turnId]).toEqual(['/api/v1/ai/assistant', 1, 'string'])

  await page.getByRole('button', {name: 'Conversations'}).click()
  await page.getByTestId('drawer').getByRole('button', {name: 'Your shop'}).click()
  await page.getByText('Good. Show me two or three of them.').waitFor()
  await page.getByTestId('studioScreen').getByRole('button', {name: 'Close'}).click()
  await page.getByRole('button', {name: 'Open the studio'}).waitFor()
  await close()
})
