import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('whoever wants to show people around applies once, and keeps what was typed', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'lea', path: '/me'})
  const {did} = sandbox.accounts.lea
  const guide = page.getByRole('button', {name: /^Show people around/})
  const open = async () => {
    await page.getByRole('button', {name: 'Your business'}).click()
    await page.getByRole('button', {name: 'Earn'}).click()
    await guide.click()
  }
  const field = (name: string) => page.getByRole('textbox', {name, exact: true})
  const send = page.getByTestId('guideSend')
  await open()
  await field('Name').fill('Léa Martin')
  await send.click()
  await page.getByText(/^Still missing: your phone number, your town/).waitFor()
  await page.getByText(/^Please enter the whole number, with the country code/).waitFor()
  await page.keyboard.press('Escape')
  await send.waitFor({state: 'detached'})
  await guide.click()
  await expect.poll(() => field('Name').inputValue()).toBe('Léa Martin')
  await field('Phone number').fill('+33 6 39 98 01 04')
  await field('Town').fill('Lyon')
  await page.getByRole('checkbox', {name: 'French'}).click()
  await field('What do you show people?').fill('The passages of Croix-Rousse')

  const about = `${sandbox.settings.LINK_META_URL}?url=https://pictures.test/card`
  const {image} = await (await fetch(about)).json()
  const buffer = Buffer.from(await (await fetch(image)).arrayBuffer())
  await page.getByRole('button', {name: 'Identity card'}).click()
  const [library] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', {name: 'Choose a photo'}).click(),
  ])
  await library.setFiles({name: 'card.jpg', mimeType: 'image/jpeg', buffer})
  await page.getByRole('button', {name: 'Identity card: there'}).waitFor()

  // The paper is there by then, and is not sent twice.
  sandbox.faults.next('*/guide/apply', {status: 503})
  await send.click()
  await expect
    .poll(() => sandbox.requests.filter(({path}) => path.endsWith('/guide/apply')).length)
    .toBe(1)
  await expect.poll(() => send.isEnabled()).toBe(true)
  await send.dblclick()
  const standing = page.getByTestId('guideStanding')
  await standing.getByText('We are looking at your application').waitFor()
  const sent = (end: string) => sandbox.requests.filter(({path}) => path.endsWith(end)).length
  expect([sent('/guide/documents'), sent('/guide/apply')]).toEqual([1, 2])

  sandbox.guides.decide(did, 'rejected', 'The photo is too dark to read.')
  await reopen(page, '/me')
  await open()
  await page.getByText('The photo is too dark to read.').waitFor()
  expect(problems.filter(text => !/Failed to load/.test(text))).toEqual([])
  await close()
})
