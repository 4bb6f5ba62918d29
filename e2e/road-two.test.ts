import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const two = {as: 'amina', also: ['zineb'], reducedMotion: true}

/** The phone changes hands. The next person begins on their own Today. */
async function handTo(page: Page, name: string) {
  await page.getByTestId('v1Seat-you').click()
  await page.getByTestId('youScreen').getByText(`@${name}`).last().click()
  await page.getByTestId('youScreen').waitFor({state: 'hidden'})
  await page.getByTestId('todayHomeDoor').waitFor()
}

test('two people take turns on one phone, and each finds what they had begun', async () => {
  const {page, problems, close} = await openPhone(sandbox, {...two, path: '/home'})
  const reply = page.getByTestId('replyInput')
  const text = page.getByTestId('postText').filter({hasText: 'second page of the letter'})
  const openReply = async () => {
    await text.first().click()
    await page.getByTestId('postThreadScreen').last().getByTestId('replyBtn').first().click()
    await reply.waitFor()
  }
  const leave = async () => {
    await page.keyboard.press('Escape')
    await reply.waitFor({state: 'detached'})
    await page.keyboard.press('Escape')
    await page.getByTestId('postThreadScreen').waitFor({state: 'detached'})
  }
  await openReply()
  await reply.fill('Amina has half an answer')
  await leave()

  await handTo(page, 'zineb')
  await page.getByTestId('todayHomeDoor').click()
  await openReply()
  expect(await reply.inputValue()).toBe('')
  await reply.fill('Zineb has another')
  await leave()

  await handTo(page, 'amina')
  await page.getByTestId('todayHomeDoor').click()
  await openReply()
  expect(await reply.inputValue()).toBe('Amina has half an answer')
  expect(problems).toEqual([])
  await close()
})

test('what one sends without a network waits for their next turn, and goes out once', async () => {
  const calls = callsTo(sandbox)
  const {amina, nour} = sandbox.accounts
  const token = await calls.backendToken('amina')
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body: {members: [nour.did]}})
  const stored = async () => {
    const reply = await calls.ask(`/api/v1/chat/messages/${data.id}`, {token})
    return reply.data.map(({text, sender}: {text: string; sender: {did: string}}) => [
      text,
      sender.did,
    ])
  }
  const {page, close} = await openPhone(sandbox, {...two, path: `/messages/${data.id}`})
  await page.getByTestId('chatInput').fill('Bring a chair')
  const isMessage = /\/api\/v1\/chat\/messages/
  sandbox.faults.next(isMessage, {method: 'POST', drop: true, times: 1000})
  sandbox.realtime.cut(amina.did)
  await page.getByTestId('chatSend').click()
  await page.getByText('Bring a chair', {exact: true}).last().waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('chatInput').waitFor({state: 'detached'})
  await page.keyboard.press('Escape')
  await handTo(page, 'zineb')
  sandbox.faults.clear()
  expect(await page.getByText('Bring a chair').count()).toBe(0)
  await handTo(page, 'amina')
  await expect.poll(stored).toEqual([['Bring a chair', amina.did]])
  await close()
})
