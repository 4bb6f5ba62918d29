import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {follow, shown} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('a voice note, a photo with words and a document go out and open again', async () => {
  const calls = callsTo(sandbox)
  const token = await calls.backendToken('amina')
  const {did} = sandbox.accounts.nour
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body: {members: [did]}})
  const newest = async () => {
    const reply = await calls.ask(`/api/v1/chat/messages/${data.id}`, {token})
    return reply.data[0]
  }
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/messages/${data.id}`})

  await page.getByLabel('Record a voice message').click()
  await page.getByText('0:03').waitFor()
  await page.getByLabel('Send the voice message').click()
  await expect.poll(async () => (await newest())?.embed?.type).toBe('voice')
  const {duration, waveform} = (await newest()).embed.data
  expect(duration).toBeGreaterThanOrEqual(3)
  expect(waveform.length).toBeGreaterThan(10)
  await page.getByLabel('Play the voice message').click()
  await page.getByTestId('waveform').waitFor()

  const attach = async (kind: string, file: {name: string; mimeType: string; buffer: Buffer}) => {
    await page.getByLabel('Add a photo, a video or a file').click()
    const choosing = page.waitForEvent('filechooser')
    await page.getByText(kind, {exact: true}).click()
    await (await choosing).setFiles(file)
  }
  const paper = {name: 'Devis.txt', mimeType: 'text/plain', buffer: Buffer.from('Two lamps')}
  await attach('Document', paper)
  await page.getByTestId('chatSend').click()
  await expect.poll(async () => (await newest())?.embed?.data.originalName).toBe('Devis.txt')
  await page.getByLabel('Document: Devis.txt').click()
  const shared = () => page.evaluate('__preview.shared.map(({title}) => title)')
  await expect.poll(shared).toEqual(['Devis.txt'])

  const buffer = await page.screenshot({clip: {x: 0, y: 0, width: 300, height: 150}})
  await attach('Photo or video', {name: 'page.png', mimeType: 'image/png', buffer})
  await page.getByTestId('chatInput').fill('Look at this')
  await page.getByTestId('chatSend').click()
  const photo = page.getByLabel('Photo', {exact: true})
  const size = async () => {
    const box = await photo.boundingBox()
    return [box?.width, box?.height].map(side => Math.round(side ?? 0))
  }
  await photo.waitFor()
  const before = await size()
  await expect.poll(async () => (await newest())?.text).toBe('Look at this')
  expect((await newest()).embed.type).toBe('image')
  expect(await size()).toEqual(before)
  expect(before).toEqual([240, 135])
  await close()
})

test('what was picked waits with its words, and a voice note is not left by mistake', async () => {
  const calls = callsTo(sandbox)
  const token = await calls.backendToken('amina')
  const {did} = sandbox.accounts.nour
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body: {members: [did]}})
  const chat = `/messages/${data.id}`
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: chat})
  const words = page.getByTestId('chatInput')
  const photo = page.getByRole('button', {name: 'Don’t send it'})

  await page.getByLabel('Add a photo, a video or a file').click()
  const choosing = page.waitForEvent('filechooser')
  await page.getByText('Photo or video', {exact: true}).click()
  await (await choosing).setFiles({
    name: 'page.png',
    mimeType: 'image/png',
    buffer: await page.screenshot(),
  })
  await photo.waitFor()
  await words.fill('The new glaze')
  await page.keyboard.press('Escape')
  await words.waitFor({state: 'detached'})
  await follow(page, chat)
  await photo.waitFor()
  expect(await words.inputValue()).toBe('The new glaze')
  await photo.click()
  await words.fill('')

  await page.getByLabel('Record a voice message').click()
  await page.getByText('0:01').waitFor()
  await page.keyboard.press('Escape')
  const question = page.getByRole('alertdialog')
  await question.getByText('Keep it').click()
  await page.getByLabel('Send the voice message').waitFor()

  // It is for this chat alone: one that opens above it begins anew.
  const members = [sandbox.accounts.zineb.did]
  const other = await calls.ask('/api/v1/chat/convo', {token, body: {members}})
  await follow(page, `/messages/${other.data.id}`)
  await shown(page, 'chatInput').waitFor()
  await shown(page, 'voiceButton').click()
  await question.getByText('Discard', {exact: true}).click()
  await page.getByText('0:01').waitFor()
  await page.keyboard.press('Escape')
  await question.getByText('Discard', {exact: true}).click()
  await page.getByLabel('Record a voice message').waitFor()
  await page.keyboard.press('Escape')
  await words.waitFor({state: 'detached'})
  expect(problems).toEqual([])
  await close()
})
