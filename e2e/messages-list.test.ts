import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {isInFront} from './hands'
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
  await youssef.waitFor({state: 'detached'})
  await search.fill('jeep')
  await list.getByTestId('foundMessage').click()
  await page.getByTestId('requestMenu').waitFor()
  await page.getByTestId('acceptChat').click()
  await page.getByTestId('chatInput').waitFor()
  await page.keyboard.press('Escape')
  await search.fill('')

  // Nothing is swiped before the rows are at rest.
  await youssef.click({trial: true})
  const box = (await youssef.boundingBox())!
  const y = box.y + 20
  await page.mouse.move(300, y)
  await page.mouse.down()
  await page.mouse.move(200, y, {steps: 8})
  await page.mouse.move(90, y, {steps: 8})
  await page.mouse.up()
  const left = page.waitForResponse(
    answer => answer.request().method() === 'POST' && /convo\/[^/]+\/leave$/.test(answer.url()),
  )
  // The second tap must not open the chat that lies behind the question.
  await page.getByTestId('confirmBtn').dblclick({delay: 60})
  await expect.poll(() => youssef.count()).toBe(0)
  expect(await page.getByTestId('messagesList').count()).toBe(0)
  // The own service is told last; neither brings him back.
  await left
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

test('whoever has taken up the last request is led to where the chat stands now', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/messages'})
  const list = page.getByTestId('messagesScreen')
  const chats = list.getByTestId(/^chat-/)
  const all = list.getByRole('button', {name: 'All messages'})
  await chats.first().waitFor()
  await list.getByTestId('filterPill-requests').click()
  let taken = ''
  while (!(await all.isVisible())) {
    taken = (await chats.first().getAttribute('data-testid'))!
    await chats.first().click()
    await page.getByTestId('acceptChat').click()
    await page.getByTestId('chatInput').waitFor()
    await page.keyboard.press('Escape')
    await list.getByTestId(taken).waitFor({state: 'detached'})
    await chats.or(all).first().waitFor()
  }
  await all.click()
  await list.getByTestId(taken).waitFor()
  await expect.poll(() => isInFront(list.getByTestId('filterPill-all'))).toBe(true)
  await close()
})

test('nobody is called missing while pages are still to come', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/messages/settings'})
  const next = Promise.withResolvers<void>()
  // The whole list alone: others ask for parts of it.
  await page.route(/listConvos/, async route => {
    const query = new URL(route.request().url()).searchParams
    if (query.has('status') || query.has('readState')) return route.continue()
    if (!query.has('cursor')) return route.fulfill({json: {convos: [], cursor: '0'}})
    await next.promise
    return route.continue()
  })
  await page.goto(page.url().replace('/settings', ''))
  await page.getByTestId('chat-salma.mirvak.test').waitFor()
  await page.getByTestId('chatsSearch').fill('samir')
  await page.waitForResponse(/search\/all/)
  await page.waitForTimeout(300)
  expect(await page.getByText('Nothing found').count()).toBe(0)
  next.resolve()
  await page.getByTestId('chat-samir.zudi.test').waitFor()
  await close()
})

test('a new group opens at once, and what is said there can be sent on', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/messages'})
  await page.getByTestId('newMessage').click()
  await page.getByTestId('newGroup').click()
  for (const name of ['salma', 'omar']) {
    await page.getByTestId('groupSearch').fill(name)
    await page.getByTestId(`pick-${name}.mirvak.test`).click()
  }
  await page.getByTestId('groupNext').click()
  await page.getByTestId('groupName').fill('Friday at the port')
  await page.getByTestId('createGroup').click()
  await page.getByTestId('chatInput').fill('Bring a jacket')
  await page.getByTestId('chatSend').click()
  const said = page.getByTestId('messagesList').getByText('Bring a jacket')
  await said.waitFor()
  await said.click({delay: 900})
  await page.getByRole('menuitem', {name: 'Forward'}).click()
  await page.getByTestId('forwardPicker').getByTestId('person-leila.mirvak.test').click()
  await page.getByText('The message was forwarded').waitFor()

  await page.keyboard.press('Escape')
  const list = page.getByTestId('messagesScreen')
  await list
    .getByText(/^You: .?Bring a jacket/)
    .nth(1)
    .waitFor()
  await list.getByText('Friday at the port').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a notification opens its conversation on top of the list, which then counts it as read', async () => {
  const calls = callsTo(sandbox)
  const token = await calls.backendToken('amina')
  const body = {members: [sandbox.accounts.khadija.did]}
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body})
  const khadija = await calls.backendToken('khadija')
  const text = 'القطة تشكرك على الوعاء'
  await calls.ask(`/api/v1/chat/messages/${data.id}`, {token: khadija, body: {text}})
  const path = `/messages?pushToConversation=${data.id}`
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  const list = page.getByTestId('messagesList')
  await list.getByText(text).waitFor()
  // What is held is drawn once more, above the pages: an invite leads to one of them.
  await list.getByText('والشاي جاهز').click({delay: 900})
  await page.getByRole('menuitem', {name: 'Forward'}).waitFor()
  expect(await page.getByLabel('Join: Card table').count()).toBe(2)
  await page.keyboard.press('Escape')
  await page.getByRole('menuitem', {name: 'Forward'}).waitFor({state: 'detached'})
  await page.keyboard.press('Escape')
  const row = page.getByTestId('chat-khadija.mirvak.test')
  await row.getByText(text).waitFor()
  await expect.poll(() => row.getAttribute('aria-label')).not.toMatch(/unread/)
  await close()
})
