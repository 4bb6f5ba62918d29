import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {CHAT_DID} from '../sandbox/world/identities'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

async function block(by: string, whom: string) {
  const {signIn, xrpc} = callsTo(sandbox)
  const {did: repo, accessJwt: token} = await signIn(by)
  const $type = 'app.zudi.graph.block'
  const createdAt = new Date().toISOString()
  const record = {$type, subject: sandbox.accounts[whom].did, createdAt}
  await xrpc('com.atproto.repo.createRecord', {token, body: {repo, collection: $type, record}})
}

test('a block closes the field on either side, and who has blocked opens it again', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  const {did} = sandbox.accounts.salma
  const {data} = await ask('/api/v1/chat/convo', {token, body: {members: [did]}})
  await block('amina', 'salma')
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/messages/${data.id}`})
  const unblock = page.getByRole('button', {name: 'Unblock', exact: true})
  await unblock.click()
  await page.getByTestId('chatInput').waitFor()
  await page.getByTestId('convoMenu').click()
  await page.getByRole('menuitem', {name: 'Block account'}).click()
  await page.getByTestId('confirmBtn').click()
  await unblock.click()
  const write = async (text: string) => {
    await page.getByTestId('chatInput').fill(text)
    // The microphone, which takes the button's place, must not take the second tap for its own.
    await page.getByTestId('chatSend').dblclick()
  }
  await write('Friends again')
  await page.getByTestId('receipt-delivered').last().waitFor()
  expect(await page.getByTestId('chatInput').isVisible()).toBe(true)

  await block('salma', 'amina')
  await write('Are we?')
  await page.getByText('You can’t write to this account.').waitFor()
  expect(await page.getByText('Are we?', {exact: true}).count()).toBe(1)
  await close()
})

test('the only message of a request stands above the card that asks about it', async () => {
  const {signIn, xrpc} = callsTo(sandbox)
  const {accessJwt: token} = await signIn('amina')
  const headers = {'atproto-proxy': `${CHAT_DID}#zudi_chat`}
  const {convos} = await xrpc('chat.zudi.convo.listConvos?status=request', {token, headers})
  const phone = {as: 'amina', path: `/messages/${convos[0].id}`}
  const {page, close} = await openPhone(sandbox, phone)
  const card = page.getByRole('heading', {name: 'Hugo Perrin wants to write to you'})
  await card.waitFor()
  const gap = async () => {
    const [above, below] = await Promise.all([
      page.getByTestId('messageRow').last().boundingBox(),
      card.boundingBox(),
    ])
    return below!.y - (above!.y + above!.height)
  }
  await expect.poll(gap).toBeGreaterThan(0)
  await close()
})
