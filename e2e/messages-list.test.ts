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

test('one list of everybody: a read chat loses its dot, a found one opens, a deleted one stays gone', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/messages'})
  const list = page.getByTestId('messagesScreen')
  const chat = (handle: string) => list.getByTestId(`chat-${handle}`)
  const youssef = chat('youssef.mirvak.test')
  // Both services know youssef: he has one row all the same.
  await youssef.waitFor()
  expect(await youssef.count()).toBe(1)
  await expect.poll(() => youssef.getAttribute('aria-label')).toMatch(/unread/)
  await youssef.click()
  await page.getByTestId('messagesList').getByText('And the cousin.').waitFor()
  await page.keyboard.press('Escape')
  await expect.poll(() => youssef.getAttribute('aria-label')).not.toMatch(/unread/)

  const search = list.getByTestId('chatsSearch')
  await search.fill('sam')
  await chat('samir.zudi.test').waitFor()
  expect(await youssef.count()).toBe(0)
  await search.fill('jeep')
  await list.getByTestId('foundMessage').click()
  await page.getByTestId('requestMenu').waitFor()
  await page.getByTestId('acceptChat').click()
  await page.getByTestId('chatInput').waitFor()
  await page.keyboard.press('Escape')
  await search.fill('')

  const box = (await youssef.boundingBox())!
  const y = box.y + 20
  await page.mouse.move(300, y)
  await page.mouse.down()
  await page.mouse.move(200, y, {steps: 8})
  await page.mouse.move(90, y, {steps: 8})
  await page.mouse.up()
  await page.getByTestId('confirmBtn').click()
  await expect.poll(() => youssef.count()).toBe(0)
  // Neither service brings him back.
  await page.reload()
  await chat('lea.example').waitFor()
  expect(await youssef.count()).toBe(0)

  const calls = callsTo(sandbox)
  const token = await calls.backendToken('youssef')
  const body = {members: [sandbox.accounts.amina.did]}
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body})
  await calls.ask(`/api/v1/chat/messages/${data.id}`, {token, body: {text: 'Still there?'}})
  await youssef.waitFor()
  expect(problems).toEqual([])
  await close()
})
