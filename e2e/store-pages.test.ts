/*
 * Takes a seller through building a store, arranging its pages and choosing its look, and compares
 * the screens with what the API and the public page give back. Faults decide when an answer comes:
 * some requests are held until the test has acted in between, others are carried out but lose
 * their answer. The tests share one sandbox, and the first and third both work on amina's store,
 * so what one saves is there for the next.
 */
import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/** From the shop's own page to one of its web store. */
async function openDoor(page: Page, door: string) {
  await page.getByTestId('v1Seat-shop').tap()
  await page.getByTestId('shopProfileDoor').tap()
  // The door is the end of a test id: 'StorefrontThemes' taps to-StorefrontThemes.
  await page.getByTestId(`to-${door}`).tap()
}

test('a page is put together, and the web store follows', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  const homePage = () => ask('/api/v1/commerce/themes/theme-amina/pages/home', {token})
  // Puts order and visibility into one list of words as the server has them: a hidden section of
  // type faq would read '(faq)'.
  const kinds = async () => {
    const {data} = await homePage()
    return data.sections.map(({type, hidden}: {type: string; hidden: boolean}) =>
      hidden ? `(${type})` : type,
    )
  }
  const before = await kinds()
  const {page, problems} = await openPhone(sandbox, {as: 'amina'})
  await openDoor(page, 'StorefrontBuilder')
  const first = page.getByTestId('section-0')
  const save = page.getByTestId('saveSections')

  // Down and up again is no change.
  await first.getByTestId('sectionDown').tap()
  // After the move down the same section stands at index 1, so its own button brings it back.
  await page.getByTestId('section-1').getByTestId('sectionUp').tap()
  await expect.poll(() => save.getAttribute('aria-disabled')).toBe('true')

  await page.getByTestId('addSection').tap()
  await page.getByTestId('add-rich_text').tap()
  await page.getByTestId('setting-heading').fill('We glaze on Mondays')
  await page.getByTestId('editSaveBtn').tap()
  // The first two sections change places while the new one stays at the end, which gives two, one,
  // three, the others, rich_text.
  await first.getByTestId('sectionDown').tap()

  // What is changed while a save runs is left to save.
  const held = sandbox.faults.hold('*/theme-amina/pages/home', {method: 'PUT'})
  await save.tap()
  // The request must be under way before the next tap, or the hidden section would be part of this
  // save.
  await held.arrived
  // Index 2 is the section called three below. It is still shown in the first saved list and
  // appears in brackets only after the second save.
  await page.getByTestId('section-2').getByTestId('sectionHide').tap()
  held.letGo()
  await page.getByText('The page is saved').waitFor()
  const [one, two, three, ...others] = before
  expect(await kinds()).toEqual([two, one, three, ...others, 'rich_text'])
  // The attribute is gone altogether when there is something to save, hence null and not 'false'.
  await expect.poll(() => save.getAttribute('aria-disabled')).toBeNull()

  // Another page asks first, and so does the way back.
  await page.getByTestId('pagePicker').tap()
  await page.getByTestId('page-about').tap()
  await page.getByRole('button', {name: 'Stay'}).tap()
  // Escape is the way back here, and has to raise the same question as the page picker.
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Stay'}).tap()
  await save.tap()
  await expect.poll(kinds).toEqual([two, one, `(${three})`, ...others, 'rich_text'])
  // The same words are waited for again further down; an old notice still on the screen would end
  // that wait too early.
  await page.getByText('The page is saved').first().waitFor({state: 'hidden'})

  // Whoever goes on to another page while a save runs finds that page there, with nothing to save.
  const late = sandbox.faults.hold('*/theme-amina/pages/home', {method: 'PUT'})
  // This change, to section two, goes out with the held save. The one made to section one after
  // late.arrived does not, and is given up with 'Leave'.
  await page.getByTestId('section-0').getByTestId('sectionHide').tap()
  await save.tap()
  await late.arrived
  await page.getByTestId('section-1').getByTestId('sectionHide').tap()
  await page.getByTestId('pagePicker').tap()
  await page.getByTestId('page-about').tap()
  await page.getByRole('button', {name: 'Leave'}).tap()
  // Home has a sixth section and About has none, so section-5 tells which of the two is on the
  // screen.
  await page.getByTestId('section-5').waitFor({state: 'detached'})
  late.letGo()
  await page.getByText('The page is saved').waitFor()
  // Two is now in brackets because it was in the save, while one stays bare because its change was
  // left behind.
  await expect.poll(kinds).toEqual([`(${two})`, one, `(${three})`, ...others, 'rich_text'])
  // The late answer belongs to Home and must neither bring Home back nor make About look changed.
  expect(await page.getByTestId('pagePicker').textContent()).toContain('About')
  expect(await page.getByTestId('section-5').count()).toBe(0)
  expect(await save.getAttribute('aria-disabled')).toBe('true')

  // All that is written is on its way: no question. A refusal brings the page back with it.
  await page.getByTestId('section-0').getByTestId('sectionHide').tap()
  // The request waits at the hold and is answered with 500 only when let go, so the picker can be
  // used in between.
  const refused = sandbox.faults.hold('*/theme-amina/pages/about', {method: 'PUT', status: 500})
  await save.tap()
  await refused.arrived
  await page.getByTestId('pagePicker').tap()
  await page.getByTestId('page-home').tap()
  // Home comes without a question while the save is still open. After the refusal it disappears
  // again, and About is back with its change unsaved.
  await page.getByTestId('section-5').waitFor()
  refused.letGo()
  await page.getByTestId('section-5').waitFor({state: 'detached'})
  await expect.poll(() => save.getAttribute('aria-disabled')).toBeNull()

  const {handle} = sandbox.accounts.amina
  // Fetched without a token, as a visitor would get it.
  const html = await (await fetch(`${sandbox.settings.STORE_PAGES_URL}${handle}`)).text()
  expect(html).toContain('We glaze on Mondays')
  // The browser writes 'Failed to load' for the refused request; other complaints fail the test.
  expect(problems.filter(one => !one.startsWith('Failed to load'))).toEqual([])
}, 120_000)

test('from nothing: a taste, a colour, one store, and its draft in the shop window', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const {page, problems} = await openPhone(sandbox, {as: 'houda'})
  await openDoor(page, 'BuildStorefront')
  await page.getByTestId('taste-bold').tap()
  await page.getByTestId('swatch-#d92626').tap()
  // The answer is lost after the store was built: the same choices build no second one.
  sandbox.faults.next('*/ai/build-storefront', {lose: true})
  await page.getByTestId('buildStore').dblclick()
  await page.getByRole('button', {name: 'Allow'}).tap()
  await page.getByText('could not be built').waitFor()
  // The choices are the same as in the build whose answer was lost, so this must lead to the store
  // that exists already.
  await page.getByTestId('buildStore').dblclick()
  await page.getByTestId('built-editorial_hero').waitFor()

  // The second of two quick taps on "Try another" builds nothing.
  const again = (await page.getByTestId('buildAgain').boundingBox())!
  // The second tap has to land on the same spot after the button is gone. A locator would wait for
  // the button, so the centre is worked out beforehand and tapped by coordinates.
  const x = again.x + again.width / 2
  const y = again.y + again.height / 2
  await page.touchscreen.tap(x, y)
  await page.touchscreen.tap(x, y)
  await page.getByTestId('buildStore').waitFor()
  // Nothing on the screen would announce a build started by mistake, so it gets half a second to
  // show up in the list.
  await page.waitForTimeout(500)
  const token = await backendToken('houda')
  const themes = async () => (await ask('/api/v1/commerce/themes', {token})).data.themes
  // Two double taps, a lost answer and the stray tap have still made a single theme.
  expect(await themes()).toHaveLength(1)
  await page.getByTestId('buildStore').tap()
  await page.getByTestId('buildGoOn').tap()
  await page.getByText('A draft, not yet online').waitFor()
  // Building again on purpose adds a second theme, and neither of them goes online by itself.
  expect(await themes()).toMatchObject([{isActive: false}, {isActive: false}])
  expect(problems.filter(one => !one.startsWith('Failed to load'))).toEqual([])
}, 120_000)

test('a look that is older than the live store says what differs, and its colours reach the page', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  // Gives the id of the theme that the server calls active, whatever the screen shows.
  const active = async () => {
    const {data} = await ask('/api/v1/commerce/themes', {token})
    return data.themes.find(({isActive}: {isActive: boolean}) => isActive).id
  }
  const {page, problems} = await openPhone(sandbox, {as: 'amina'})
  await openDoor(page, 'StorefrontThemes')
  const night = page.getByTestId('theme-theme-amina-night')
  // Goes by the menu and the first question to the list of differences, and answers only once a
  // line such as 'Section 1: ' stands there. The last button of a look opens its menu; the first,
  // used further down, opens the look itself.
  const makeActive = async (answer: string) => {
    await night.getByRole('button').last().tap()
    await page.getByRole('menuitem', {name: 'Make active'}).tap()
    await page.getByRole('alertdialog').getByRole('button', {name: 'Make active'}).tap()
    await page.getByText(/Section 1: /).waitFor()
    await page.getByRole('button', {name: answer}).tap()
  }
  // Cancelling at the very last question must leave the live theme as it was.
  await makeActive('Cancel')
  expect(await active()).toBe('theme-amina')
  await makeActive('Publish anyway')
  await expect.poll(active).toBe('theme-amina-night')

  // The answer is lost after the copy was made: it stands there all the same.
  const looks = page.getByTestId(/^theme-/)
  // Counted just before copying, so the check needs no fixed number of looks.
  const count = await looks.count()
  sandbox.faults.next('*/duplicate', {lose: true})
  await night.getByRole('button').last().tap()
  await page.getByRole('menuitem', {name: 'Copy'}).tap()
  await expect.poll(() => looks.count()).toBe(count + 1)

  await night.getByRole('button').first().tap()
  // Finds whichever ready-made look is marked as chosen: one after a tap on a preset, none once a
  // colour was changed by hand.
  const worn = page.locator('[data-testid^="preset-"][aria-selected="true"]')
  await page.getByTestId('preset-sea').tap()
  await expect.poll(() => worn.getAttribute('data-testid')).toBe('preset-sea')
  await page.getByTestId('color-accentColor').tap()
  // Four digits are refused at saving, and the same field then takes six.
  await page.getByTestId('colorCode').fill('#26D9')
  await page.getByTestId('saveLook').tap()
  await page
    .getByText(/^A colour code has three or six digits/)
    .first()
    .waitFor()
  await page.getByTestId('colorCode').fill('#26D926')
  // With a colour of its own it is none of the ready-made ones.
  await expect.poll(() => worn.count()).toBe(0)
  await page.getByTestId('saveLook').tap()
  await page.getByText('The look is saved').waitFor()
  const {handle} = sandbox.accounts.amina
  const html = await (await fetch(`${sandbox.settings.STORE_PAGES_URL}${handle}`)).text()
  // Letter case and a space after the colon don't matter to a browser, so they don't matter here.
  expect(html).toMatch(/--store-primary: ?#26D926/i)
  expect(problems.filter(one => !one.startsWith('Failed to load'))).toEqual([])
}, 120_000)
