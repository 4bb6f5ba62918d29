/*
 * Tests the window in which a seller sees the real store page and changes it on the spot. Changes
 * are read in three places: in the frame, in the stored theme and, for the first test, on the
 * public page. The core of it is timing: requests are held, refused or robbed of their answer
 * while the seller goes on, and neither the frame nor the theme may fall back to something older.
 * The tests share amina's store and run in order, each finding what the earlier ones saved; the
 * last one puts another theme online.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, expect, test} from 'vitest'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
// A fault that was not used up would otherwise strike a request of the next test.
afterEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const {ask, backendToken} = callsTo(sandbox)
const themes = async () => {
  const {data} = await ask('/api/v1/commerce/themes', {token: await backendToken('amina')})
  return data.themes as {id: string; isActive: boolean; globalSettings: Record<string, never>}[]
}
/**
 * Looked up at each call, since publishing a draft changes which theme is live.
 */
const liveTheme = async () => (await themes()).find(({isActive}) => isActive)!

async function openWindow(page: Page) {
  await page.getByTestId('v1Seat-shop').tap()
  await page.getByTestId('shopProfileDoor').tap()
  await page.getByTestId('to-StorefrontWindow').tap()
}

/** The store's page that stands in front. */
const shown = (page: Page) => page.getByTestId('storefrontWindow').frameLocator('iframe >> nth=0')

/**
 * Reads colour, heading font and radius in this fixed order, which RED follows too. A custom
 * property can keep the space after its colon, so the values are trimmed before they are compared.
 */
const look = (page: Page) =>
  shown(page)
    .locator('html')
    .evaluate(html =>
      ['--store-primary', '--store-font-heading', '--store-radius'].map(name =>
        getComputedStyle(html).getPropertyValue(name).trim(),
      ),
    )

/**
 * The star stands for the theme's id, so the fault fits whichever theme is being changed.
 */
const HOME = '/api/v1/commerce/themes/*/pages/home'
const RED = ['#FE2C55', "'Playfair Display', Georgia, serif", '0px']

test('the page follows each choice, and keeps those that are saved', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  await openWindow(page)
  await shown(page).getByText('Every bowl has a thumb').waitFor()
  const before = await look(page)

  // Makes three choices in the style panel without saving. The page must have them at once, so the
  // look is read without polling.
  const choose = async () => {
    await page.getByTestId('openStyle').tap()
    await page.getByTestId('swatch-#FE2C55').tap()
    await page.getByTestId('pair-editorial').tap()
    await page.getByTestId('radius-0').tap()
    expect(await look(page)).toEqual(RED)
  }
  await choose()
  // Leaving the panel drops the choices: the frame returns to its former look, and the stored
  // accent is still the former colour.
  await page.keyboard.press('Escape')
  await expect.poll(() => look(page)).toEqual(before)
  expect(await liveTheme()).toMatchObject({globalSettings: {colors: {accent: before[0]}}})

  // Two looks in a row, the first of which takes its time, and the panel over the second.
  const slow = sandbox.faults.hold('/api/v1/commerce/themes/*', {method: 'PUT'})
  await page.getByTestId('look-sea').tap()
  // The first look is now stuck on its way, so the second look and the panel's choices all come
  // while it is unanswered.
  await slow.arrived
  await page.getByTestId('look-rose').tap()
  await choose()
  // The two taps must not leave the panel open or save anything else than the choices made.
  await page.getByTestId('saveStyle').dblclick()
  slow.letGo()
  await page.getByTestId('stylePanel').waitFor({state: 'detached'})
  expect(await look(page)).toEqual(RED)
  // The background is from the rose look and the accent from the panel, so the later choices were
  // laid over the second look and not over the slow first one. The logo text shows that settings
  // nobody touched are kept. Several values are stored under two names, and both have to carry the
  // new value.
  expect((await liveTheme()).globalSettings).toMatchObject({
    accentColor: RED[0],
    backgroundColor: '#FFF5F6',
    header: {logo_text: 'Bowls by Amina'},
    colors: {accent: RED[0], primary: RED[0], background: '#FFF5F6'},
    typography: {headingFont: RED[1], heading_font: RED[1]},
    layout: {borderRadius: 0, border_radius: 0, rtl: false},
  })

  const visit = await page.context().newPage()
  await visit.goto(`${sandbox.settings.STORE_PAGES_URL}${sandbox.accounts.amina.handle}`)
  // Reads the inline style of the html element alone, so the colour has to be set there and not
  // merely come from a style sheet.
  const color = visit
    .locator('html')
    .evaluate(html => html.style.getPropertyValue('--store-primary'))
  expect(await color).toBe(RED[0])
  expect(problems).toEqual([])
  await close()
}, 120_000)

test('a look that is refused is taken off again, unless only its answer was lost', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  // It is drawn with the old look, and comes after the new one was tapped.
  const late = sandbox.faults.hold(/^\/shop-pages\//)
  await openWindow(page)
  // The page was asked for before the look is tapped, so what arrives still wears the old one, and
  // the window has to put the new look over it.
  await late.arrived
  await page.getByTestId('look-sea').tap()
  late.letGo()
  await shown(page).getByText('Every bowl has a thumb').waitFor()
  await expect.poll(() => look(page)).toEqual(['#013D75', expect.stringMatching('Jakarta'), '18px'])
  const before = await look(page)
  const refusal = sandbox.faults.hold('/api/v1/commerce/themes/*', {method: 'PUT', status: 500})
  await page.getByTestId('look-night').tap()
  // The new look shows before the server has answered, which is what gives the refusal something
  // to take back.
  await expect.poll(() => look(page)).not.toEqual(before)
  refusal.letGo()
  await expect.poll(() => look(page)).toEqual(before)
  expect(await page.getByTestId('look-night').getAttribute('aria-selected')).toBe('false')

  // The server takes this change and only the answer is lost. The window reports the network, yet
  // has to end up with the new look, marked as chosen.
  sandbox.faults.next('/api/v1/commerce/themes/*', {method: 'PUT', lose: true})
  await page.getByTestId('look-night').tap()
  await page.getByText(/reach the network/).waitFor()
  await expect
    .poll(() => look(page))
    .toEqual(['#D9B26A', expect.stringMatching('Cormorant'), '0px'])
  await page.locator('[data-testid=look-night][aria-selected=true]').waitFor()
  await close()
}, 60_000)

test('a section is changed where it stands, and nothing typed is lost', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await openWindow(page)
  await shown(page).getByText('Every bowl has a thumb').waitFor()
  const refusal = sandbox.faults.hold(HOME, {method: 'PUT', status: 500})
  // The full name is asked for, because a hidden section is called 'Hero, hidden'.
  await page.getByRole('button', {name: 'Hero', exact: true}).tap()
  await page.getByTestId('setting-heading').fill('Bowls for two hands')
  await page.getByTestId('editSaveBtn').tap()
  await refusal.arrived
  // The style panel is opened while the save is unanswered, so the refusal arrives when the seller
  // is busy elsewhere.
  await page.getByTestId('openStyle').tap()
  await page.getByTestId('stylePanel').waitFor()
  // Listening starts before the save is let go; otherwise the answer could be over before anybody
  // waits for it.
  const asked = page.waitForResponse(
    answer => answer.url().endsWith('/pages/home') && answer.request().method() === 'GET',
  )
  refusal.letGo()
  await asked
  // Nothing is put over what somebody is busy with.
  expect(await page.getByTestId('sectionSheet').count()).toBe(0)
  // With the panel closed, the section's sheet may come back, bringing its error and the words
  // that were typed.
  await page.keyboard.press('Escape')

  await page.getByTestId('formError').waitFor()
  expect(await page.getByTestId('setting-heading').inputValue()).toBe('Bowls for two hands')
  // The old page stays until the new one has come.
  const reload = sandbox.faults.hold(/^\/shop-pages\//)
  await page.getByTestId('editSaveBtn').tap()
  await page.getByText('The section is saved').waitFor()
  await reload.arrived
  // The store page is loading again but held, and the former one still has to be visible.
  expect(await shown(page).getByText('Every bowl has a thumb').isVisible()).toBe(true)
  reload.letGo()
  const heading = shown(page).getByText('Bowls for two hands')
  await heading.waitFor()
  // Old and new page can stand side by side during the change; afterwards a single frame must be
  // left.
  await expect.poll(() => page.locator('iframe').count()).toBe(1)
  await close()
}, 90_000)

test('changes of sections don’t undo or mistake each other, however late they come', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await openWindow(page)
  const frame = shown(page)
  const heading = page.getByTestId('setting-heading')
  const sheet = page.getByTestId('sectionSheet')
  const hide = page.getByTestId('sectionHide')
  const open = (name: string) => page.getByRole('button', {name, exact: true}).tap()
  const slow = sandbox.faults.hold(HOME, {method: 'PUT'})
  await open('Hero')
  await heading.fill('Made slowly')
  await page.getByTestId('editSaveBtn').tap()
  await slow.arrived
  // The sheet closes although the save is still held, so the seller can go on at once.
  await sheet.waitFor({state: 'detached'})
  await open('Hero')
  // The words come from the unanswered change, as the server has not confirmed them yet.
  expect(await heading.inputValue()).toBe('Made slowly')
  // A second change of the same section follows the first while that is still under way, and
  // hiding the section makes a third.
  await page.getByTestId('setting-subheading').fill('And burnt twice')
  await page.getByTestId('editSaveBtn').tap()
  await sheet.waitFor({state: 'detached'})

  // The answer comes when another section is open.
  await open('Hero')
  await hide.tap()
  await page.getByTestId('editCancelBtn').tap()
  await sheet.waitFor({state: 'detached'})
  // Another section is opened before the answers come. Its button must go on saying 'Hide the
  // section', though it is the hero that was hidden.
  await page.getByTestId('section-2').tap()
  slow.letGo()
  await page.getByText('Visitors don’t see it any more').waitFor()
  expect(await hide.textContent()).toBe('Hide the section')
  await page.getByTestId('editCancelBtn').tap()
  await sheet.waitFor({state: 'detached'})
  await frame.getByText('Made slowly').waitFor({state: 'detached'})

  // Only the answer is lost.
  sandbox.faults.next(HOME, {method: 'PUT', lose: true})
  // The hero bears this name since it was hidden, and the same button now shows it again.
  await open('Hero, hidden')
  await hide.tap()
  await page.getByText(/reach the network/).waitFor()
  await expect.poll(() => hide.textContent()).toBe('Hide the section')
  // Both texts are back on the page, so neither hiding nor showing has undone the heading or the
  // line below it.
  await frame.getByText('Made slowly').waitFor()
  await frame.getByText('And burnt twice').waitFor()
  await close()
}, 90_000)

test('the code that a seller puts into a page reaches nothing of the app', async () => {
  // If the parent could be reached, its storage would be emptied and the word 'everything' would
  // stay. A throw replaces that word with the error's name, which the test waits for as
  // SecurityError.
  const script = `try { parent.localStorage.clear() } catch ({name}) { reached.textContent = name }`
  const html = `<p id="reached">everything</p><script>${script}</script>`
  const path = `/api/v1/commerce/themes/${(await liveTheme()).id}/pages/about`
  const token = await backendToken('amina')
  const sections = [{type: 'custom_html', settings: {html}, blocks: [], hidden: false}]
  await ask(path, {token, method: 'PUT', body: {sections}})

  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await openWindow(page)
  const frame = shown(page)
  // By key: some browsers put a tap that no finger makes above what it is meant for, in a frame of another site.
  await frame.getByRole('link', {name: 'About'}).first().press('Enter')
  await frame.getByText('SecurityError').waitFor()
  // Whoever follows a link to another site finds the shop where it was.
  const other = page.context().waitForEvent('page')
  await frame.getByRole('link', {name: 'Instagram'}).press('Enter')
  await other
  expect(await frame.getByText('SecurityError').isVisible()).toBe(true)
  await close()
}, 60_000)

test('a draft of the assistant’s goes online once its differences were seen', async () => {
  const before = await liveTheme()
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await page.getByTestId('askInput').fill('forms')
  await page.getByTestId('askSend').tap()
  await page.getByText('Allow', {exact: true}).tap()
  await page.getByTestId('storefrontPreview').tap()
  await shown(page).getByText('Tea tastes deeper in the dark').waitFor()

  const publish = page.getByTestId('publishDraft')
  await publish.dblclick()
  await page.getByText(/Section 2: /).waitFor()
  await page.getByText('Cancel', {exact: true}).last().tap()
  // The whole theme is compared, not just its id: a cancelled publication may not have altered a
  // setting either.
  expect(await liveTheme()).toEqual(before)
  await publish.tap()
  await page.getByText('Publish anyway').tap()
  // With the draft online there is nothing left to publish, so the button goes while the same page
  // stays in view.
  await publish.waitFor({state: 'detached'})
  await shown(page).getByText('Tea tastes deeper in the dark').waitFor()
  expect((await liveTheme()).id).not.toBe(before.id)
  await close()
}, 90_000)
