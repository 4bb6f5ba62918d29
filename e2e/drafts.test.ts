import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const field = (page: Page) => page.getByTestId('composerTextInput')
const rows = (page: Page) => page.getByTestId(/^draft-/)
const openComposer = (page: Page) => page.getByTestId('composerPrompt').first().click()
const openList = (page: Page) => page.getByTestId('composerDraftsBtn').click()

async function open(as: 'amina' | 'lea' | 'youssef') {
  const phone = await openPhone(sandbox, {as, path: '/home'})
  await openComposer(phone.page)
  return phone
}

async function pickPictures(page: Page) {
  const about = `${sandbox.settings.LINK_META_URL}?url=https://pictures.test/boats`
  const {image} = await (await fetch(about)).json()
  const buffer = Buffer.from(await (await fetch(image)).arrayBuffer())
  const choosing = page.waitForEvent('filechooser')
  await page.getByTestId('openMediaBtn').click()
  const file = (name: string) => ({name, mimeType: 'image/jpeg', buffer})
  await (await choosing).setFiles([file('one.jpg'), file('two.jpg')])
}

test('what is kept comes back whole after a new start, and is gone once it is out', async () => {
  const {page, close} = await open('youssef')
  await field(page).fill('Two boats')
  await pickPictures(page)
  await page.getByRole('button', {name: 'Describe this picture'}).first().click()
  await page.getByRole('textbox', {name: 'Description'}).fill('A boat')
  await page.getByRole('button', {name: 'Done'}).click()
  await page.getByTestId('composerTitleBtn').click()
  await page.getByRole('textbox', {name: 'Title'}).fill('Harbour')
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Save the draft'}).click()
  await field(page).waitFor({state: 'detached'})

  await page.reload()
  await openComposer(page)
  await openList(page)
  const row = rows(page).filter({hasText: 'Two boats'})
  await row.getByAltText('A boat').waitFor()
  await row.click()
  await expect.poll(() => field(page).inputValue()).toBe('Two boats')
  expect(await page.getByRole('textbox', {name: 'Title'}).inputValue()).toBe('Harbour')
  await page.getByRole('button', {name: 'Change the description'}).waitFor()
  await page.getByTestId('composerPublishBtn').click()
  await page.getByText('Your post is out').waitFor()
  await openComposer(page)
  await openList(page)
  await page.getByText('What you begin and don’t post yet can be kept here.').waitFor()
  await close()
})

test('a draft answers a post from within its thread, and a link to it goes on to another app', async () => {
  const {page, close} = await open('youssef')
  await field(page).fill('Boats for an answer')
  await pickPictures(page)
  await page.getByRole('button', {name: 'Describe this picture'}).first().waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Save the draft'}).click()
  await field(page).waitFor({state: 'detached'})

  await page.getByTestId('postText').first().click()
  const thread = page.getByTestId('postThreadScreen').last()
  await thread.getByTestId('replyBtn').first().click()
  await page.getByTestId('replyDrafts').click()
  await rows(page).filter({hasText: 'Boats for an answer'}).click()
  const reply = page.getByTestId('replyInput')
  await expect.poll(() => reply.inputValue()).toBe('Boats for an answer')
  expect(await page.getByTestId('removeReplyMedia').count()).toBe(2)
  expect(await page.getByTestId('replyDrafts').count()).toBe(0)
  await page.getByTestId('otherAppBtn').click()
  await page.getByRole('menuitem', {name: 'WhatsApp'}).click()
  await page.getByRole('button', {name: /: WhatsApp$/}).waitFor()
  await page.getByRole('button', {name: 'Send the reply'}).click()
  await thread.getByTestId('postText').filter({hasText: 'Boats for an answer'}).waitFor()

  const opened = () => page.evaluate(() => Reflect.get(globalThis, '__preview').opened.at(-1))
  await expect.poll(opened).toMatch(/^https:\/\/wa\.me\/\?text=https%3A%2F%2F.+%2Fpost%2F\w+$/)
  await thread.getByTestId('replyBtn').first().click()
  await page.getByTestId('replyDrafts').click()
  await page.getByText('What you begin and don’t post yet can be kept here.').waitFor()
  await close()
})

test('a draft that was posted without a network waits above the others, and can’t be posted again', async () => {
  const {page, close} = await open('lea')
  const keep = async (text: string) => {
    await field(page).fill(text)
    await page.keyboard.press('Escape')
    await page.getByRole('button', {name: 'Save the draft'}).click()
    await field(page).waitFor({state: 'detached'})
    await openComposer(page)
  }
  await keep('A boat for later')
  await keep('A boat for now')
  await openList(page)
  await rows(page).filter({hasText: 'A boat for now'}).click()
  await expect.poll(() => field(page).inputValue()).toBe('A boat for now')
  await page.context().setOffline(true)
  await page.getByTestId('composerPublishBtn').click()
  await field(page).waitFor({state: 'detached'})
  await openComposer(page)
  await openList(page)
  await page.getByRole('button', {name: /^A boat for now.*Waiting for the network/}).waitFor()
  await rows(page).filter({hasText: 'A boat for later'}).waitFor()
  expect(await rows(page).filter({hasText: 'A boat for now'}).count()).toBe(0)
  await close()
})

test('whoever has too many drafts deletes one, and then keeps what was just written', async () => {
  const {page, close} = await open('amina')
  await field(page).fill('One more boat')
  const keep = async () => {
    await page.keyboard.press('Escape')
    await page.getByRole('button', {name: 'Save the draft'}).click()
  }
  sandbox.faults.next('app.zudi.draft.createDraft', {
    status: 400,
    body: {error: 'DraftLimitReached', message: 'Too many drafts'},
  })
  await keep()
  const first = rows(page).first()
  const text = await first.textContent()
  await first.click()
  await page.getByRole('menuitem', {name: 'Delete the draft'}).click()
  await page.getByTestId('confirmBtn').click()
  await expect.poll(() => first.textContent()).not.toBe(text)
  await page.keyboard.press('Escape')
  await first.waitFor({state: 'detached'})
  expect(await field(page).inputValue()).toBe('One more boat')
  await keep()
  await field(page).waitFor({state: 'detached'})
  await openComposer(page)
  await openList(page)
  await rows(page).filter({hasText: 'One more boat'}).waitFor()
  await close()
})

test('a long list goes on, tries again after a failure, and lets drafts go', async () => {
  const {page, close} = await open('lea')
  sandbox.faults.next('app.zudi.draft.getDrafts', {status: 500})
  await openList(page)
  await page.getByRole('button', {name: 'Try again'}).click()
  const first = rows(page).filter({hasText: 'n° 60'})
  await first.getByRole('button', {name: 'Options for this draft'}).click()
  await page.getByRole('menuitem', {name: 'Delete the draft'}).click()
  await page.getByTestId('confirmBtn').click()
  await first.waitFor({state: 'detached'})
  await page.mouse.move(200, 500)
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 2000)
      return page.getByText('n° 1 :').count()
    })
    .toBe(1)
  await close()
})

test('without a network a post is set aside, and is a draft once there is one', async () => {
  const {page, close} = await open('amina')
  await field(page).fill('A boat in a tunnel')
  await page.context().setOffline(true)
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Save the draft'}).click()
  await page
    .getByText('It will be saved as a draft once you are online and Mirvak is open')
    .waitFor()
  await field(page).waitFor({state: 'detached'})
  const saved = page.waitForResponse(answer => answer.url().includes('createDraft') && answer.ok())
  await page.context().setOffline(false)
  await saved
  await page.waitForTimeout(500)
  await openComposer(page)
  await expect.poll(() => field(page).inputValue()).toBe('')
  await openList(page)
  await rows(page).filter({hasText: 'A boat in a tunnel'}).waitFor()
  await close()
})
