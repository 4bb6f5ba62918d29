import {afterAll, afterEach, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

async function beginGroup(name: string, ...others: string[]) {
  const calls = callsTo(sandbox)
  const [token] = await Promise.all(['amina', ...others].map(calls.backendToken))
  const body = {name, members: others.map(one => sandbox.accounts[one].did)}
  const {data} = await calls.ask('/api/v1/chat/convo/group', {token, body})
  return {id: data.id as string, token, ...calls}
}

test('a group is renamed and loses a member: all read of it, and that one reads no further', async () => {
  const {id} = await beginGroup('Saturday', 'omar', 'leila')
  const path = `/group-messages/${id}`
  const [hers, his] = await Promise.all([
    openPhone(sandbox, {as: 'amina', path}),
    openPhone(sandbox, {as: 'omar', path}),
  ])
  const {page} = hers
  await his.page.getByText('Saturday').first().waitFor()
  await page.getByLabel('Group details').first().click()
  await page.getByTestId('editGroup').click()
  await page.getByTestId('groupNameInput').fill('Sunday')
  await page.getByRole('button', {name: 'Save'}).click()
  await his.page.getByRole('heading', {name: 'Sunday'}).waitFor()

  await page.getByLabel('What to do with Omar Tazi').click()
  await page.getByText('Remove from the group').click()
  await page.getByTestId('confirmBtn').click()
  await his.page.getByText('You are not in this group').waitFor()
  await page.getByTestId('groupDetailsScreen').getByText('2 members').waitFor()
  await page.getByTestId('groupDetailsScreen').getByLabel('Go back').click()
  for (const line of ['Amina Haddad named the group Sunday', 'Amina Haddad removed Omar Tazi']) {
    await page.getByTestId('groupConvoScreen').getByText(line).waitFor()
  }
  await Promise.all([hers.close(), his.close()])
})

test('a search in a conversation leads to what was said long ago', async () => {
  const {id, token, ask} = await beginGroup('Long talks', 'omar')
  const say = (text: string) => ask(`/api/v1/chat/messages/${id}`, {token, body: {text}})
  await say('The blue bowl stands behind the kiln')
  for (let count = 1; count <= 120; count++) await say(`Line ${count}`)
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/group-messages/${id}`})
  await page.getByText('Line 120', {exact: true}).waitFor()
  await page.getByTestId('convoMenu').click()
  await page.getByText('Search', {exact: true}).last().click()

  sandbox.faults.next(`/api/v1/chat/messages/${id}/search`, {status: 503})
  const field = page.getByTestId('searchMessagesInput')
  // What lies under the search is read to nobody.
  await expect.poll(() => page.getByRole('textbox').count()).toBe(1)
  await field.fill('BLUE bowl')
  await page.getByLabel('Try again').click()
  await page.getByTestId('foundMessage').click()
  expect(await field.count()).toBe(0)
  const found = page.getByTestId('groupConvoScreen').getByText('The blue bowl stands')
  const isInSight = async () => {
    await found.waitFor()
    await expect.poll(async () => (await found.boundingBox())?.y).toBeGreaterThan(56)
  }
  await isInSight()

  // The newest one stands above the field, not behind it.
  await page.getByTestId('convoMenu').click()
  await page.getByText('Search', {exact: true}).last().click()
  await field.fill('Line 120')
  await page.getByTestId('foundMessage').click()
  const bottomOfNewest = async () => {
    const box = await page.getByTestId('messagesList').getByText('Line 120').boundingBox()
    return box ? box.y + box.height : Number.POSITIVE_INFINITY
  }
  const {y: fieldTop} = (await page.getByTestId('chatInput').boundingBox())!
  await expect.poll(bottomOfNewest).toBeLessThan(fieldTop)

  await page.goto(page.url().replace(/\/group-messages.*/, '/messages'))
  await page.getByLabel('Search chats and messages').fill('behind the kiln')
  await page.getByTestId('foundMessage').first().click()
  await isInSight()
  await close()
})
