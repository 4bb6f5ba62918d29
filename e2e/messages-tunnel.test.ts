import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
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

test('what is written in a tunnel goes out by itself when the app is next open, in order, once', async () => {
  const calls = callsTo(sandbox)
  const [mine, token] = await Promise.all(['amina', 'nour'].map(calls.backendToken))
  const {amina, nour} = sandbox.accounts
  const body = {members: [nour.did]}
  const {data} = await calls.ask('/api/v1/chat/convo', {token: mine, body})
  const messages = `/api/v1/chat/messages/${data.id}`
  await calls.ask(messages, {token, body: {text: 'Is Friday still on?'}})
  const stored = async () => {
    const reply = await calls.ask(messages, {token})
    return reply.data.map(({text}: {text: string}) => text).reverse()
  }

  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/messages/${data.id}`})
  const write = async (text: string) => {
    await page.getByTestId('chatInput').fill(text)
    await page.getByTestId('chatSend').click()
    await page.getByText(text, {exact: true}).last().waitFor()
  }
  await page.getByText('Is Friday still on?').first().waitFor()
  await write('Yes, at eight')
  await expect.poll(stored).toEqual(['Is Friday still on?', 'Yes, at eight'])

  await page.context().setOffline(true)
  sandbox.realtime.cut(amina.did)
  await write('Bring a chair')
  await write('and the blue lamp')
  await page.goto('about:blank')
  await page.context().setOffline(false)
  await reopen(page, '/home')
  const all = ['Is Friday still on?', 'Yes, at eight', 'Bring a chair', 'and the blue lamp']
  await expect.poll(stored).toEqual(all)
  await reopen(page, `/messages/${data.id}`)
  for (const text of all) await page.getByText(text, {exact: true}).first().waitFor()
  expect(await page.getByText('Bring a chair', {exact: true}).count()).toBe(1)
  expect(await stored()).toEqual(all)
  await close()
})
