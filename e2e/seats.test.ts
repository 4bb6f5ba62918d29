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

const seat = (page: Page, name: string) => page.getByRole('tab', {name, exact: true})
const open = (page: Page) =>
  page.locator('[data-testid^=v1Seat-][aria-selected=true]').getAttribute('aria-label')
const back = (page: Page) => page.keyboard.press('Escape')

test('the seats keep their places, and back leads home', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  await page.getByRole('button', {name: 'Open Home'}).click()
  await seat(page, 'Shop').click()
  await expect.poll(() => open(page)).toBe('Shop')
  await back(page)
  await expect.poll(() => open(page)).toBe('Today')
  await back(page)
  await page.getByRole('button', {name: 'Open Home'}).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('the seat of the page that is open leads to its top', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await seat(page, 'You').click()
  const face = page.getByTestId('youFace')
  await face.waitFor()
  await page.mouse.move(200, 400)
  const top = async () => Math.round((await face.boundingBox())!.y)
  const start = await top()
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 600)
      return top()
    })
    .toBeLessThan(start - 500)
  await seat(page, 'You').click()
  await expect.poll(top).toBe(start)
  await close()
})

test('a link opens its screen above the first one of its tab', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/settings/language'})
  await expect.poll(() => open(page)).toBe('You')
  await page.getByRole('button', {name: 'Back'}).click()
  await expect.poll(() => page.getByRole('button', {name: 'Back'}).count()).toBe(0)
  expect(await open(page)).toBe('You')
  await close()
})

test('the seat of the screen that a link started the app with leads to its first screen', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/settings/language'})
  await page.getByRole('button', {name: 'Back'}).waitFor()
  await seat(page, 'You').click()
  await expect.poll(() => page.getByRole('button', {name: 'Back'}).count()).toBe(0)
  expect(await open(page)).toBe('You')
  await close()
})

test('a guest sees what guests may see, and else the way to sign in', async () => {
  const {page, close} = await openPhone(sandbox, {path: '/product/12'})
  await page.getByRole('button', {name: 'Back'}).click()
  await page.getByTestId('loggedOut').waitFor()
  expect(await page.getByRole('tab').count()).toBe(0)
  await close()
})
