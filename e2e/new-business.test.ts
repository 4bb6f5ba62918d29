/*
 * Sets up businesses through the wizard, with interruptions, lost answers and refusals on the way,
 * and checks what the sandbox then holds. begin picks the kind of business, next leaves a question
 * and ask waits for the heading of the following one. Each test gets a sandbox of its own, while
 * the browser is shared and closed at the end.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {pickPhotos} from './photos'

let sandbox: Sandbox
// Both tests create as zineb and expect a single project; in a shared sandbox the second would
// find two.
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(() => closeBrowser())

const CREATE = '/api/v1/studio/projects'
const APPLY = '/api/v1/commerce/playbooks/apply'

/**
 * Only clicks. Follow it with ask or another wait, since the next question may not be there yet.
 */
const next = (page: Page) => page.getByTestId('wizardNext').click()
const ask = (page: Page, question: string) => page.getByRole('heading', {name: question}).waitFor()
const owned = (name: string) => sandbox.studio.of(sandbox.accounts[name].did)

async function begin(page: Page, kind: string) {
  await page.getByTestId('you-sell').click()
  await page.getByTestId(`wizardKind-${kind}`).click()
}

/**
 * Part of a name will do, as 'Chefch' does below: the first result is taken.
 */
async function pickTown(page: Page, town: string) {
  await page.getByTestId('wizardTown').fill(town)
  await page.getByTestId('wizardTownResults').getByRole('button').first().click()
}

test('a guesthouse is begun, gone on with, made once, and booked by somebody else', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'zineb', path: '/me'})
  await begin(page, 'stay')
  await page.getByTestId('wizardPlaceKind-guesthouse').click()
  await next(page)
  await page.getByTestId('wizardName').fill('Dar Zineb')
  // Enter moves on just as the button does, so no next is needed here.
  await page.getByTestId('wizardName').press('Enter')
  await ask(page, 'Where is it?')
  await pickTown(page, 'Chefch')
  await next(page)
  await ask(page, 'Which rooms do you have?')

  // Closed, and the app begins anew: the way back leads to this question.
  await page.getByTestId('wizardClose').click()
  await page.reload()
  await page.getByTestId('v1Seat-today').click()
  await page.getByTestId('businessPill').filter({hasText: 'Dar Zineb'}).click()
  await ask(page, 'Which rooms do you have?')
  const price = page.getByTestId('wizardRoomPrice-standard-room')
  await price.fill('')
  await page.getByText('Each kind of room needs a price per night.').waitFor()
  expect(await page.getByTestId('wizardNext').isDisabled()).toBe(true)
  // The seller types 270 and the guest pays 300; the difference of 30 is a tenth of the guest's
  // price.
  await price.fill('270')
  await page.getByText('people pay MAD 300').waitFor()
  await next(page)
  await ask(page, 'How do people book?')
  await page.getByRole('button', {name: 'Check-in from: 16:00'}).click()
  await next(page)
  await ask(page, 'Show it')
  await next(page)

  // An answer leads back to its question, and from there straight here again.
  await page.getByTestId('wizardReview-name').click()
  await page.getByTestId('wizardName').fill('Dar Zineb in Blue')
  await next(page)
  await ask(page, 'Ready?')

  // The answer is lost after the work is done. The second try finds it.
  sandbox.faults.next(CREATE, {method: 'POST', lose: true})
  await next(page)
  await page.getByText('It could not be made.').waitFor()
  // A retry and a double click after work that was already done: the list of projects below must
  // still hold one title.
  await page.getByTestId('wizardNext').dblclick()
  await ask(page, 'Dar Zineb in Blue is open')
  await page.getByText('Guests can book 3 rooms from now on.').waitFor()
  expect(owned('zineb').map(({title}) => title)).toEqual(['Dar Zineb in Blue'])

  // One room can be closed while the house is open.
  await page.getByTestId('wizardOpen').click()
  await page.getByTestId('businessSection-listings').first().click()
  await page.getByRole('button', {name: /^Family room/}).click()
  // Two clicks on the same name are needed; the days are in once a button to remove them appears.
  await page.getByRole('button', {name: 'Add days off'}).click()
  await page.getByRole('button', {name: 'Add days off'}).click()
  await page.getByRole('button', {name: /^Remove \d/}).waitFor()
  // An exception knows only the id of its room, so the name is looked up among the resources.
  const closed = sandbox.diary.exceptions.map(({resource_id}) => resource_id)
  expect(closed.map(id => sandbox.diary.resources.get(id)?.name)).toContain('Family room')
  // The lost answer alone.
  expect(problems).toEqual([expect.stringContaining(CREATE)])
  await close()

  // The id is made along with the room, so it is found by seller and title and then used to pick
  // the stay in the guest's list.
  const room = [...sandbox.diary.services.values()].find(
    ({seller_did, title}) => seller_did === sandbox.accounts.zineb.did && title === 'Standard room',
  )!
  const guest = await openPhone(sandbox, {as: 'karim', path: '/home'})
  await guest.page.getByTestId('homeRoom-explore').click()
  await guest.page.getByTestId('exploreTab-stays').click()
  await guest.page.getByTestId(`stay-${room.id}`).click()
  await guest.page.getByRole('button', {name: 'Take it'}).click()
  await guest.page.getByTestId('stayBookBar').getByRole('button', {name: 'Book'}).click()
  await guest.page.getByText(/Standard room.* is yours/).waitFor()
  await guest.close()
})

test('who closes the sheet while a business is made hears how it went', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'zineb', path: '/me'})
  await begin(page, 'food')
  await page.getByTestId('wizardName').fill('Lina’s kitchen')
  await next(page)
  await pickTown(page, 'Rabat')
  await next(page)
  await ask(page, 'Show it')
  // Must be in place before the photo is confirmed, or the upload could finish before the wizard
  // reaches its last step.
  const upload = sandbox.faults.hold('/api/v1/commerce/products/upload-image')
  await pickPhotos(sandbox, page, 1, 'Choose a photo')
  await page.getByRole('button', {name: 'Use this part'}).click()
  await upload.arrived
  await next(page)
  await ask(page, 'Ready?')
  // Made now, it would be without it.
  await next(page)
  await page.getByText('The photos are still on their way.').waitFor()
  upload.letGo()
  await page.getByTestId('wizardReview-photo').getByText('Added').waitFor()

  // Creating is held back and the step after it will fail once. That leaves a business that exists
  // but is incomplete.
  const answer = sandbox.faults.hold(CREATE, {method: 'POST'})
  sandbox.faults.next(APPLY, {method: 'POST', status: 500})
  await next(page)
  await answer.arrived
  await page.getByText('Lina’s kitchen is being made').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('plusSheet').waitFor({state: 'detached'})
  // Opening the sheet again shows the same work in progress, so closing it neither stopped nor
  // forgot it.
  await page.getByTestId('you-sell').click()
  await page.getByText('Lina’s kitchen is being made').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('plusSheet').waitFor({state: 'detached'})
  answer.letGo()
  await page.getByText('Lina’s kitchen is set up, but not complete').waitFor()
  await page.getByRole('button', {name: 'Try again'}).click()
  await page.getByText('Lina’s kitchen is complete').waitFor()
  // Trying again completed the project already there instead of making another.
  expect(owned('zineb')).toHaveLength(1)
  // The refusal alone.
  expect(problems).toEqual([expect.stringContaining(APPLY)])
  await close()
})
