/*
 * Drives the app in a browser as a seller and checks that listings, and posts that sell something,
 * reach the sandbox's shop as they were meant. One sandbox serves all the tests: before each, the
 * planned faults and the request log are emptied, while the goods that earlier tests made stay. A
 * test that makes something therefore gives it a title of its own and finds it again by that
 * title. Tests act on the page, wait for words a person would see, then look at what is stored or
 * was sent. Faults are set before the press that is to meet them.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {pickPhotos as pickPhotosOf} from './photos'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  sandbox.faults.clear()
  // Cut to nothing in place, so the sandbox goes on writing to the same array that sent() reads.
  // The exact counts below, such as one POST after a double click, hold only when the requests of
  // earlier tests are gone.
  sandbox.requests.length = 0
})
afterAll(async () => {
  // The browser goes first, so that no open page is still calling a server that has shut.
  await closeBrowser()
  await sandbox.close()
})

const PRODUCTS = '/api/v1/commerce/products'

/**
 * Compares the end of the path, so PRODUCTS counts the making of a product but not calls below it
 * such as /products/left-jug/variants. An empty path matches everything, which the test of a
 * discarded post uses to count each DELETE.
 */
const sent = (method: string, path: string) =>
  sandbox.requests.filter(one => one.method === method && one.path.endsWith(path))

async function openNewListing() {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/store/amina.mirvak.test'})
  await phone.page.getByRole('button', {name: 'Add a product'}).click()
  return phone
}

const pickPhotos = (page: Page, count: number, button = 'Choose photos') =>
  pickPhotosOf(sandbox, page, count, button)

const typedIn = (page: Page, field: string) => page.getByTestId(field).inputValue()

/**
 * Asks the shop's own search, past the page, and takes the first hit. It gives undefined when
 * nothing is found, and tests rely on that to prove that no product was left. Titles must differ
 * enough between tests for the first hit to be the right one.
 */
async function productNamed(title: string) {
  const path = `${PRODUCTS}/search?q=${encodeURIComponent(title)}`
  const reply = await (await fetch(sandbox.settings.MIRVAK_API_URL + path)).json()
  return reply.data.products[0]
}

test('three photos and a price are a listing, with a post that sells it', async () => {
  const {page, problems, close} = await openNewListing()
  // Pressing publish on an empty form must name all three things that are lacking at once, not
  // just the first.
  await page.getByTestId('listing-publish').click()
  for (const missing of ['Add a photo.', 'Give it a title.', 'Say what you want to get for it.']) {
    await page.getByText(missing).first().waitFor()
  }

  // The hold has to stand before the photos are picked, because they set off the request for a
  // suggested text. Waiting for its arrival below makes sure that the price is typed while the
  // answer is still out.
  const writing = sandbox.faults.hold('*/ai/list-it')
  await pickPhotos(page, 3)
  await page.getByRole('alertdialog').getByText('Allow', {exact: true}).click()
  await writing.arrived
  // On the way to its decimals it is a price all the time.
  await page.getByTestId('listingPrice').fill('١٢٫')
  // The field takes what the seller gets, and the line below it tells what buyers pay. Here 12
  // with a bare Arabic decimal sign already reads as 12 and gives 13.50; with the last digit it is
  // 12.5 and gives 14.
  await page.getByText('Buyers pay MAD 13.50').waitFor()
  await page.getByTestId('listingPrice').fill('١٢٫٥')
  await page.getByText('Buyers pay MAD 14').waitFor()
  writing.letGo()
  // The late answer fills the title, which was still empty, but must leave the price alone. The
  // title is polled first, since only its coming shows that the answer has been worked in;
  // checking the price earlier would prove nothing.
  await expect.poll(() => typedIn(page, 'listingTitle')).toBe('Hand-thrown tea bowl')
  expect(await typedIn(page, 'listingPrice')).toBe('١٢٫٥')
  await page.getByRole('button', {name: 'Make photo 3 the cover'}).click()

  // An answer that is lost makes no second listing.
  sandbox.faults.next(PRODUCTS, {lose: true, method: 'POST'})
  // Two dangers in one step: the double click could send twice, and the lost answer makes the app
  // unsure whether the product exists. The count of 8 products below would be higher if either had
  // made a second one.
  await page.getByTestId('listing-publish').dblclick()
  await page.getByText('It is on sale').waitFor()
  await page.getByTestId('listingEditor').waitFor({state: 'detached'})
  await page.getByText('Hand-thrown tea bowl').first().waitFor()
  await page.getByLabel('8 Products', {exact: true}).waitFor()
  const made = await productNamed('Hand-thrown tea bowl')
  expect(made).toMatchObject({price: 14, currency: 'MAD', stock: 1, status: 'active'})
  expect(made.images).toHaveLength(3)
  // Looked up afresh on each call, because the address of the post can reach the product later
  // than the words about the sale reach the page.
  const postUri = async () => (await productNamed('Hand-thrown tea bowl')).postUri
  await expect.poll(postUri).toMatch(/^at:/)

  // From the post its seller comes back to the listing. Saved as it is, it stays as it was.
  const [, , did, , rkey] = (await postUri()).split('/')
  await reopen(page, `/profile/${did}/post/${rkey}`)
  await page.getByRole('button', {name: 'You sell Hand-thrown tea bowl'}).first().click()
  // The editor has to show the seller's 12.5 and not the stored 14. Were 14 put into this field,
  // saving without a change would count the buyers' share on top again and raise the price.
  await expect.poll(() => typedIn(page, 'listingPrice')).toBe('12.5')
  await page.getByTestId('listing-save').click()
  await page.getByText('Your changes are saved').waitFor()
  expect(await productNamed('Hand-thrown tea bowl')).toMatchObject({
    price: 14,
    images: made.images,
    stock: 1,
  })
  // The browser also tells of the answer that was lost.
  expect(problems.filter(one => !one.startsWith('Failed to load'))).toEqual([])
  await close()
})

test('a refused price is marked and nothing is lost; leaving asks first', async () => {
  const {page, close} = await openNewListing()
  await page.getByTestId('listingTitle').fill('A golden bowl')
  await pickPhotos(page, 1)
  await page.getByTestId('listingEditorPhoto-0').waitFor()
  await page.getByTestId('listingPrice').fill('99999')
  // The shop's refusal is staged, so the test does not depend on a real limit. The editor turns
  // this message into its own words, whereas the composer, in a later test, shows the message as
  // it came.
  sandbox.faults.next(PRODUCTS, {
    method: 'POST',
    status: 400,
    body: {success: false, error: {message: 'price must be at most 100'}},
  })
  await page.getByTestId('listing-publish').click()
  await page.getByText('This price is too high.').first().waitFor()
  expect(await typedIn(page, 'listingTitle')).toBe('A golden bowl')

  // Escape is pressed twice to try both answers: the first keeps the editor open, the second
  // closes it. The single POST counted at the end is the refused one, so leaving sent nothing
  // more.
  await page.keyboard.press('Escape')
  await page.getByRole('alertdialog').getByText('Keep writing').click()
  await page.keyboard.press('Escape')
  await page.getByRole('alertdialog').getByText('Leave', {exact: true}).click()
  await page.getByTestId('listingEditor').waitFor({state: 'detached'})
  expect(await productNamed('A golden bowl')).toBeUndefined()
  expect(sent('POST', PRODUCTS)).toHaveLength(1)
  await close()
})

test('a thing can be had in several sizes, each with its own price', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/product/left-jug'})
  await page.getByRole('button', {name: 'Edit', exact: true}).first().click()
  // Fills the fields by their test ids and presses add. The option's name is given with the first
  // variant alone; the second call passes just a value and still belongs to Size.
  const add = async (values: Record<string, string>) => {
    await page.getByRole('button', {name: 'Add a variant'}).click()
    for (const [field, value] of Object.entries(values)) await page.getByTestId(field).fill(value)
    await page.getByTestId('addVariant').click()
  }
  await add({variantOption: 'Size', 'variantValue-0': 'Small'})
  // Differs from Small in its capital alone and must count as the same variant. The form stays
  // open after the refusal, so the value is corrected to Large and added from there.
  await add({'variantValue-0': 'small'})
  await page.getByText('This variant already exists.').waitFor()
  await page.getByTestId('variantValue-0').fill('Large')
  await page.getByTestId('addVariant').click()
  await page.getByRole('textbox', {name: 'Price of Large'}).fill('٤٥٠')
  // An emptied stock field is stored as -1, while Large, whose stock is not touched, keeps 1.
  // Small has no price of its own and is stored with null; the 450 typed in Arabic digits for
  // Large becomes 500 for buyers. The list is matched in full, so a third variant would fail the
  // test.
  await page.getByRole('textbox', {name: 'Stock of Small'}).fill('')
  await page.getByTestId('listing-save').click()
  await page.getByText('Your changes are saved').waitFor()
  const reply = await fetch(`${sandbox.settings.MIRVAK_API_URL}${PRODUCTS}/left-jug/variants`)
  expect((await reply.json()).data).toMatchObject([
    {label: 'Small', price: null, stock: -1, optionValues: [{optionName: 'Size', value: 'Small'}]},
    {label: 'Large', price: 500, stock: 1},
  ])
  expect(problems).toEqual([])
  await close()
})

async function openComposer() {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await phone.page.getByTestId('composerPrompt').first().click()
  await phone.page.getByTestId('composerSellBtn').click()
  return phone
}

/**
 * Both helpers give locators, which look the element up anew at each use. They can be called
 * before the element is there and stay good when the page draws it again.
 */
const publish = (page: Page) => page.getByTestId('composerPublishBtn')
const price = (page: Page) => page.getByRole('textbox', {name: 'What you get for it'})

test('under a picture, what a sale still lacks comes into sight once it has a title', async () => {
  const phone = {as: 'amina', path: '/home', width: 360, height: 640}
  const {page, close} = await openPhone(sandbox, phone)
  await page.getByTestId('composerPrompt').first().click()
  await pickPhotos(page, 1, 'Add pictures or a video')
  await page.getByRole('button', {name: 'Remove'}).first().waitFor()
  await page.getByTestId('composerSellBtn').click()
  await page.keyboard.type('Brass lamp', {delay: 30})
  await page.keyboard.press('Enter')
  // Tells whether a person could really see the line. elementFromPoint finds what lies on top at a
  // point of the window, and null outside it, so a line that is scrolled away or covered gives
  // false. Waiting for visibility would not notice either. The 5 pixels step in from the corner of
  // the box.
  const isSeen = (text: string) =>
    page.getByText(text).evaluate(line => {
      const {left, top} = line.getBoundingClientRect()
      return line.contains(document.elementFromPoint(left + 5, top + 5))
    })
  // Polled, because the scrolling that brings the line into sight may still be under way after
  // Enter.
  await expect.poll(() => isSeen('Say what you want to get for it.')).toBe(true)
  await close()
})

test('a post sells what it shows, from the first press on and once', async () => {
  const {page, problems, close} = await openComposer()
  // What is lacking stands in one line here, so the text is matched across the three sentences.
  await page.getByText('Give it a title. Add a photo or a video. Say what you want').waitFor()
  // Whoever is quick writes the title, and no post.
  await page.keyboard.type('Brass lamp', {delay: 30})
  expect(await typedIn(page, 'composerTitle')).toBe('Brass lamp')
  await page.getByTestId('composerTextInput').fill('It lights half a street.')
  await pickPhotos(page, 2, 'Add pictures or a video')
  // Title, words and pictures are there, but no price yet, and that alone must keep the button
  // shut.
  expect(await publish(page).isDisabled()).toBe(true)
  await price(page).fill('١٢٫٥')
  await page.getByText('Buyers pay MAD 14').waitFor()
  await publish(page).dblclick()
  await page.getByText('Your post is out').waitFor()

  const made = await productNamed('Brass lamp')
  expect(made).toMatchObject({
    title: 'Brass lamp',
    description: 'It lights half a street.',
    status: 'active',
    price: 14,
    currency: 'MAD',
    condition: 'new',
    stock: 1,
    postUri: expect.any(String),
  })
  expect(made.images).toHaveLength(2)
  expect(sent('POST', PRODUCTS)).toHaveLength(1)
  await page.getByRole('button', {name: 'View your post'}).click()
  await page.getByRole('button', {name: 'You sell Brass lamp'}).first().waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a lesson is offered with a post, and one of somebody else can be recommended', async () => {
  const {page, problems, close} = await openComposer()
  // Used again after the page is reopened further down. That works because a locator holds a way
  // to find the panel, not the panel itself.
  const panel = page.getByTestId('sellPanel')
  await panel.getByRole('radio', {name: 'Service'}).click()
  await page.getByTestId('composerTitle').fill('An hour at the kiln')
  await pickPhotos(page, 1, 'Add pictures or a video')
  await price(page).fill('90')
  await publish(page).dblclick()
  await page.getByText('Your post is out').waitFor()
  // Reads the sandbox's store directly. The match against a list of one also proves that the
  // double click made a single lesson; the 90 typed in is stored as the buyers' 100.
  const lesson = () =>
    [...sandbox.diary.services.values()].filter(({title}) => title === 'An hour at the kiln')
  expect(lesson()).toMatchObject([
    {price: 100, status: 'active', booking_unit: 'slot', post_uri: expect.any(String)},
  ])
  await page.getByRole('button', {name: 'View your post'}).click()
  const thread = page.getByTestId('postThreadScreen').last()
  await thread.getByText('An hour at the kiln').first().waitFor()

  await reopen(page, '/home')
  await page.getByTestId('composerPrompt').first().click()
  await page.getByTestId('composerSellBtn').click()
  await panel.getByRole('radio', {name: 'Link'}).click()
  await panel.getByRole('textbox', {name: 'Search products and services'}).fill('surf')
  await panel.getByRole('checkbox', {name: /Surf lesson for first-timers/}).click()
  await page.getByTestId('composerTextInput').fill('I fell forty times. Go.')
  await publish(page).click()
  await page.getByText('Your post is out').waitFor()
  // A recommendation is stored as a service of its own that points to the other one by
  // linked_service_id. Its post_uri is what the request below sends, and the reply must name
  // surf-lesson, not this entry.
  const links = [...sandbox.diary.services.values()].filter(one => one.linked_service_id)
  expect(links).toMatchObject([{linked_service_id: 'surf-lesson', status: 'active'}])
  // Whoever reads the post gets to the lesson itself, and it is known who recommends it.
  const reply = await fetch(
    `${sandbox.settings.MIRVAK_API_URL}/api/v1/commerce/services/by-post/bulk`,
    {
      method: 'POST',
      headers: {'content-type': 'application/json'},
      body: JSON.stringify({uris: [links[0].post_uri]}),
    },
  )
  expect(Object.values((await reply.json()).data.services)).toMatchObject([
    {id: 'surf-lesson', affiliateLink: {affiliateDid: sandbox.accounts.amina.did}},
  ])
  expect(problems).toEqual([])
  await close()
})

test('a price that the shop refuses is marked, and nothing is public until it is mended', async () => {
  const {page, close} = await openComposer()
  await page.getByTestId('composerTitle').fill('Golden lamp')
  await pickPhotos(page, 1, 'Add pictures or a video')
  // A space between the thousands must be understood as part of the number.
  await price(page).fill('99 999')
  sandbox.faults.next(PRODUCTS, {
    method: 'POST',
    status: 400,
    body: {success: false, error: {message: 'price must be at most 100'}},
  })
  await publish(page).click()
  await page.getByText('price must be at most 100').waitFor()
  // Posts are counted by the calls that write them. Zero after the refusal shows that the product
  // is made first and the post follows only when that has worked.
  const posts = () => sent('POST', 'com.atproto.repo.applyWrites')
  expect([posts().length, await productNamed('Golden lamp')]).toEqual([0, undefined])

  // The post goes out, but not what it sells: that is offered at once.
  await price(page).fill('90')
  // The product and the post succeed, and the step that ties them together fails twice. The button
  // then has to finish the sale without writing the post again, hence still one post at the end.
  sandbox.faults.next('*/products/*/post', {status: 500, times: 2})
  await publish(page).click()
  await page.getByRole('button', {name: 'Put it on sale'}).click()
  await page.getByText('It is on sale').waitFor()
  expect(posts()).toHaveLength(1)
  expect(await productNamed('Golden lamp')).toMatchObject({price: 100, status: 'active'})
  await close()
})

test('a post that is discarded leaves nothing in the shop', async () => {
  const {page, close} = await openComposer()
  await page.getByTestId('composerTitle').fill('Paper lamp')
  await pickPhotos(page, 1, 'Add pictures or a video')
  await price(page).fill('9')
  // By the time the post fails, its product has already been made. Discarding must take that
  // product back, or the shop would keep something that no post sells.
  sandbox.faults.next('com.atproto.repo.applyWrites', {status: 500})
  await publish(page).click()
  await page.getByRole('alert').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Discard'}).click()
  // The empty path matches any DELETE, so exactly one thing was removed. It is polled because the
  // request may go out after the dialog has closed.
  await expect.poll(() => sent('DELETE', '').length).toBe(1)
  await close()
})

test('a sale whose photo hangs can be stopped, and leaves nothing behind', async () => {
  const {page, close} = await openComposer()
  await page.getByTestId('composerTitle').fill('Iron lamp')
  await pickPhotos(page, 1, 'Add pictures or a video')
  await price(page).fill('9')
  // Set before the press, so that the upload is certain to be under way when Stop is pressed.
  // Photos go up before the product is made, which is why no POST to PRODUCTS may be found
  // afterwards.
  const upload = sandbox.faults.hold('*/products/upload-image')
  await publish(page).click()
  await upload.arrived
  await page.getByRole('button', {name: 'Stop', exact: true}).click()
  await publish(page).getByText('Post').waitFor()
  // Stopping is the seller's own wish and must not be shown as an error. The draft has to survive
  // it too, since the next press publishes with nothing typed again.
  expect(await page.getByRole('alert').count()).toBe(0)
  expect(sent('POST', PRODUCTS)).toHaveLength(0)
  await publish(page).click()
  await page.getByText('Your post is out').waitFor()
  expect(await productNamed('Iron lamp')).toMatchObject({status: 'active'})
  await close()
})

test('a link needs words around it, and sells what stands in another shop', async () => {
  const {page, problems, close} = await openComposer()
  const panel = page.getByTestId('sellPanel')
  await panel.getByRole('radio', {name: 'Link'}).click()
  await page.getByText('Choose what the post links to.').waitFor()
  await panel.getByRole('textbox', {name: 'Search products'}).fill('lantern')
  await panel
    .getByRole('checkbox', {name: /Another shop/})
    .first()
    .click()
  await page.getByText('Write a few words about it.').waitFor()
  // A product is chosen, but a link without words cannot go out; the text filled in next is what
  // opens the button.
  expect(await publish(page).isDisabled()).toBe(true)
  await page.getByTestId('composerTextInput').fill('My favourite')
  await publish(page).click()
  await page.getByRole('button', {name: 'View your post'}).click()
  await page.getByTestId('postThreadScreen').last().getByText('My favourite').first().waitFor()
  expect(problems).toEqual([])
  await close()
})
