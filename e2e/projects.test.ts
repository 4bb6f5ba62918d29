/*
 * Walks through the projects of a business: rooms, pages, deletion, ideas kept offline, templates
 * and chats that are kept with a project. Each test gets a new sandbox, so projects and recorded
 * requests start afresh, while the browser is shared until the end. The tests act on the screen
 * and then read the sandbox's own projects and requests, which tells what was really stored and
 * how often it was sent. Double clicks stand for an impatient finger and must not do a thing
 * twice.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(() => closeBrowser())

const PROJECTS = '/api/v1/studio/projects'

/**
 * What the sandbox holds for an account, found by its did and not by the name used here.
 */
const owned = (name: string) => sandbox.studio.of(sandbox.accounts[name].did)
/**
 * Matches the end of the path, so a POST to a project's /publish does not count as one that makes
 * a project.
 */
const sent = (method: string, end: string) =>
  sandbox.requests.filter(request => request.method === method && request.path.endsWith(end))
const tap = (page: Page, id: string) => page.getByTestId(id).click()
/**
 * Exact words inside the dialog: 'Delete' must not match a question that merely contains it.
 */
const answer = (page: Page, words: string) =>
  page.getByRole('alertdialog').getByText(words, {exact: true}).click()

/**
 * Starts from the You screen, with no sheet over it. The button is found by how its name begins,
 * so more words may follow.
 */
async function openProjects(page: Page) {
  await page
    .getByTestId('youScreen')
    .getByRole('button', {name: /^Your business/})
    .click()
  await tap(page, 'plusProjects')
}

test('the owner of a riad changes rooms, rules and what stands on the web', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'riad', path: '/me'})
  // Kept as a reference and read again after each change, so those checks see the stored state and
  // not the screen.
  const riad = sandbox.studio.projects.get('riad-zitoun')!
  await openProjects(page)
  await tap(page, 'project-riad-zitoun')

  await tap(page, 'projectRooms')
  await tap(page, 'projectRoomAdd')
  await page.getByTestId('roomName').fill('Tower room')
  // A name alone is not enough: the save button appears only when there is a price too.
  expect(await page.getByTestId('roomSave').count()).toBe(0)
  await page.getByTestId('roomPrice').fill('900')
  await page.getByTestId('roomSave').dblclick()
  // The new room's id isn't known beforehand, so it is found by its prefix and its name.
  const made = page.getByTestId(/^projectRoom-/).filter({hasText: 'Tower room'})
  await made.waitFor()
  expect(await made.count()).toBe(1)
  // What has just changed takes no tap yet.
  await page.waitForTimeout(500)
  await made.click()
  await tap(page, 'roomRemove')
  await answer(page, 'Remove')
  await made.waitFor({state: 'detached'})
  await page.getByRole('button', {name: 'Back', exact: true}).click()

  // The sandbox stores the time with seconds: 16:00 on the button becomes 16:00:00.
  await page.getByRole('button', {name: 'Check-in from: 16:00'}).click()
  await expect.poll(() => riad.policy.checkInTime).toBe('16:00:00')

  // The first time it says where the posts will stand. Then it is known.
  const posts = page.getByTestId('projectPosts')
  await posts.click()
  await page.getByRole('alertdialog').getByText('riad-zitoun.mirvak.test/posts').waitFor()
  await answer(page, 'Not now')
  expect(await posts.getAttribute('aria-checked')).toBe('false')
  // Saying 'Not now' left the switch off and does not count as knowing, so this press asks again.
  // After 'Show my posts' the next presses work without a question.
  await posts.click()
  await answer(page, 'Show my posts')
  await page.getByTestId('projectPostsPage').waitFor()
  await posts.click()
  await expect.poll(() => riad.settings.postsOnWeb).toBe(false)
  // The stored value can change before the answer is back on the screen, so the switch has to take
  // presses again before the next one.
  await expect.poll(() => posts.isEnabled()).toBe(true)
  await posts.click()
  await expect.poll(() => riad.settings.postsOnWeb).toBe(true)

  // A page goes off the web, on it again, and away. The home page offers neither.
  await tap(page, 'projectPage-riad-zitoun-roof')
  await tap(page, 'pageSettings')
  await tap(page, 'pageOff')
  await answer(page, 'Take it offline')
  await page.getByTestId('pageOff').waitFor({state: 'detached'})
  await page.getByRole('button', {name: 'Back', exact: true}).click()
  // Two quick presses, one publication: the requests are counted below, once the page shows as
  // open.
  await page.getByTestId('pagePublish').dblclick()
  await page.getByTestId('pageOpen').waitFor()
  expect(sent('POST', '/publish')).toHaveLength(1)
  await tap(page, 'pageSettings')
  await tap(page, 'pageDelete')
  await answer(page, 'Delete')
  await page.getByTestId('plusSheet').waitFor({state: 'detached'})
  // The roof page is gone from the project and its home page is left.
  expect(riad.pages.map(({id}) => id)).toEqual(['riad-zitoun-home'])
  expect(problems).toEqual([])
  await close()
})

test('a project that holds the first shop says why it stays, another one goes', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  await openProjects(page)
  await tap(page, 'project-amina-pottery')
  await tap(page, 'projectDelete')
  await answer(page, 'Delete')
  await page.getByText(/^This project holds your first shop/).waitFor()
  // A refused deletion leaves the project open, so that Back leads to the list as usual.
  await page.getByTestId('projectView').waitFor()
  await page.getByRole('button', {name: 'Back', exact: true}).click()

  // The same steps on a project without that shop go through, and add nothing to the problems
  // checked at the end.
  await tap(page, 'project-amina-notes')
  await tap(page, 'projectDelete')
  await answer(page, 'Delete')
  await page.getByTestId('project-amina-notes').waitFor({state: 'detached'})
  await page.getByTestId('project-amina-pottery').waitFor()
  expect(owned('amina').map(({id}) => id)).toEqual(['amina-pottery'])
  // The refusal alone.
  expect(problems).toEqual([expect.stringContaining('amina-pottery')])
  await close()
})

test('an idea without a network stays with its account, and goes online once', async () => {
  const phone = {as: 'amina', also: ['zineb'], path: '/me'}
  const {page, close} = await openPhone(sandbox, phone)
  await openProjects(page)
  await tap(page, 'plusSheetHeadPlus')
  await page.getByTestId('ideaName').fill('Sunday bakery')
  // Two requests to make a project are dropped on their way. After that the network works again,
  // which the return to Amina relies on.
  sandbox.faults.next(PROJECTS, {method: 'POST', drop: true, times: 2})
  await page.getByTestId('ideaSave').dblclick()
  await page.getByText(/Sunday bakery.* is kept on this phone alone/).waitFor()
  // Both drops have to be used up here. One left over would swallow the attempt that is meant to
  // succeed later.
  await expect.poll(() => sent('POST', PROJECTS).length).toBe(2)
  await page.getByRole('button', {name: 'Back', exact: true}).click()
  await page.getByTestId('projectForget').waitFor({state: 'detached'})
  await page.getByText('On this phone alone', {exact: true}).waitFor()

  // Closes the project and the sheet, picks the other account and waits until the You screen shows
  // its handle. Without that last wait the projects could be opened while the former account is
  // still on the screen.
  const switchTo = async (name: string) => {
    await page.getByRole('button', {name: 'Back', exact: true}).click()
    await page.getByRole('button', {name: 'Close', exact: true}).click()
    await page.getByTestId('plusSheet').waitFor({state: 'detached'})
    await page.getByTestId('youScreen').getByText(`@${name}`).last().click()
    await page.getByTestId('youScreen').waitFor({state: 'hidden'})
    await page.getByRole('tab', {name: 'You'}).click()
    await page.getByTestId('youFace').getByText(`@${name}`).waitFor()
    await openProjects(page)
  }
  await switchTo('zineb')
  await page.getByTestId('projectsNew').waitFor()
  // Amina's idea must neither show nor be sent under Zineb's account, though both use this phone.
  expect(owned('zineb')).toEqual([])
  await switchTo('amina')
  await page.getByText('Sunday bakery').waitFor()
  // The mark goes once the idea is stored. One project of that title must exist then, in spite of
  // the double click and the two lost requests.
  await page.getByText('On this phone alone', {exact: true}).waitFor({state: 'detached'})
  expect(owned('amina').filter(({title}) => title === 'Sunday bakery')).toHaveLength(1)
  expect(owned('zineb')).toEqual([])
  await close()
})

test('a template sets an idea up, and its first chat stands with it', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  await openProjects(page)
  await tap(page, 'plusSheetHeadPlus')
  await page.getByTestId('ideaName').fill('Clay spa')
  await tap(page, 'ideaKind-spa')
  await tap(page, 'ideaSave')
  const chat = page.getByTestId(/^projectChat-/)
  // The chat shows only after the project is made, so waiting for it makes the lookup in the
  // sandbox below sound.
  await chat.waitFor()
  const project = owned('amina').find(({title}) => title === 'Clay spa')!
  expect(project.vertical).toBe('spa')
  expect(project.conversations).toHaveLength(1)
  await chat.click()
  // The chat opens outside the sheet, which has to close for it.
  await page.getByTestId('plusSheet').waitFor({state: 'detached'})
  await page.getByText(/is set up, with .*opening hours/).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('the inbox island’s conversation is kept with a project', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('homeHeaderChats').click()
  await page.getByTestId('inboxInput').fill('a haircut')
  await page.getByTestId('inboxSend').click()
  await page.getByText('Allow', {exact: true}).click()
  await page.getByRole('button', {name: /A haircut between two paintings/}).waitFor()
  await page.getByTestId('inboxAsk').getByRole('button', {name: 'More'}).click()
  await tap(page, 'inboxKeepChat')
  await tap(page, 'project-amina-pottery')
  await page.getByText(/The conversation is kept with .*Bowls by Amina/).waitFor()
  const {conversations} = sandbox.studio.projects.get('amina-pottery')!
  // The title is what was typed at the start. The match also fixes the length of the list: a
  // second conversation would fail it.
  expect(conversations).toMatchObject([{title: 'a haircut'}])
  expect(problems).toEqual([])
  await close()
})
