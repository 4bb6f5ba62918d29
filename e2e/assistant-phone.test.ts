import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const model = () => sandbox.requests.filter(({path}) => path.endsWith('.gguf'))
const questions = () => sandbox.requests.filter(({path}) => /\/ai\/(stream|assistant)$/.test(path))
const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})

async function ask(page: Page, words: string) {
  await page.getByTestId('askInput').fill(words)
  await page.getByTestId('askSend').click()
}

test('the phone fetches its model by itself, then answers alone, and aloud', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await page.getByTestId('askInput').waitFor()
  await page.evaluate(`__preview.model = {says: 'Grass and leaves.'}; __preview.downloadMs = 400`)
  await ask(page, 'what do goats eat')

  // The way out of the house, and back.
  await expect.poll(() => model().length).toBe(1)
  await page.waitForTimeout(200)
  await page.evaluate(`__preview.network.set('cellular'); __preview.downloadMs = 0`)
  await page.waitForTimeout(500)
  expect(model()).toHaveLength(1)
  await page.evaluate(`__preview.network.set('wifi')`)
  await expect.poll(() => model().length).toBe(2)
  expect(model()[1]?.headers.range).toMatch(/^bytes=[1-9]\d+-$/)
  await page.getByText('Allow', {exact: true}).click()
  await expect.poll(() => questions().length).toBe(1)
  await page.getByTestId('askSend').waitFor()

  // A conversation that began on the servers stays there.
  await button(page, 'New conversation').click()
  sandbox.requests.length = 0
  await ask(page, 'and what do sheep eat')
  await page.getByText('Grass and leaves.').waitFor()

  await page.evaluate(`__preview.speech = {}; __preview.model.says = 'Hay, in winter.'`)
  await button(page, 'Talk to Mirvak').click()
  await page.waitForFunction('__preview.speech.final')
  await page.evaluate(`__preview.speech.final('and in winter')`)
  await page.getByText('Hay, in winter.').waitFor()
  await page.waitForFunction(`__preview.spoken.at(-1) === 'Hay, in winter.'`)
  // It listens again, until it is told not to.
  await page.waitForFunction('__preview.speech.final')
  await button(page, 'Stop listening').click()
  await page.waitForFunction('!__preview.speech.final')
  expect(questions()).toEqual([])
  expect(problems).toEqual([])
  await close()
})

test('a phone without ears says so', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await button(page, 'Dictate').click()
  await page.getByText('This phone can’t listen. Type it here.').waitFor()
  await button(page, 'Dictate').waitFor()
  await close()
})
