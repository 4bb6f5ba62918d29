/*
 * Buys things in the app as a person would, from the market, a product page, the basket or a post,
 * and checks that what is shown before an order is what gets ordered. One sandbox serves the whole
 * run: baskets, orders and sold pieces stay from test to test, while faults and the list of
 * requests are emptied before each. The tests tap on a phone, disturb the server by faults or by
 * calls made as somebody else, and then compare the page with the checkout requests that the
 * sandbox noted. Many of them end in a count of orders, as a second or a premature one is what
 * they guard against.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import type {PostView} from '../src/atproto/lexicon/feed'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
// Setting the length to zero empties the list in place, so the sandbox and the helpers here go on
// sharing the same array.
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
// The browser goes first, so no page is still talking to the sandbox when that closes.
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Gives the bodies of what was posted to checkout, single or bulk, in the order noted. It counts
 * tries and not successes: an order that was refused, or whose answer was lost, is in here too.
 */
const orders = () =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && /\/commerce\/checkout(\/bulk)?$/.test(path))
    .map(({body}) => body as Record<string, unknown>)

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const place = (page: Page) => button(page, 'Place the order')
/**
 * More than one screen of the same name can be in the document, and last() takes the one that
 * comes latest in it.
 */
const seen = (page: Page, name: string) => page.getByTestId(`${name}Screen`).last()

/** Opens a page of the app that is running, as its own links do. */
async function follow(page: Page, path: string) {
  await reopen(page, path)
}

/**
 * Finds a post by how its text begins, among at most 100 of the actor's feed, and builds its route
 * from the handle and the last part of the uri: one that ends in /abc gives
 * /profile/<handle>/post/abc. Where no text fits, find gives undefined and the return line throws.
 */
async function pathOfPost(actor: string, text: string) {
  const query = new URLSearchParams({actor: sandbox.accounts[actor].did, limit: '100'})
  const address = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/app.zudi.feed.getAuthorFeed?${query}`
  const {feed}: {feed: {post: PostView}[]} = await (await fetch(address)).json()
  const post = feed
    .map(({post}) => post)
    .find(({record}) => (record as {text: string}).text.startsWith(text))!
  return `/profile/${post.author.handle}/post/${post.uri.split('/').pop()}`
}

/**
 * Refuses the next bulk checkout, while a single one is not touched. The path in the details names
 * the field, which is how the page can put the message at the city.
 */
const refuseCity = () =>
  sandbox.faults.next('*/commerce/checkout/bulk', {
    status: 400,
    body: {
      success: false,
      error: {
        message: 'Please check the address',
        code: 'VALIDATION_ERROR',
        details: [{path: ['shippingAddress', 'city'], message: 'There is no such city'}],
      },
    },
  })

/** Counts the pictures that fly from page to page: one is over before a look at the page could find it. */
async function watchFlights(page: Page) {
  // The set lives in the page and a handle to it is kept here. Since it holds elements, many
  // changes during one flight still count once. It is lost when the document is loaded anew, so
  // the count is good just for moves within the running app.
  const counter = await page.evaluateHandle(() => {
    const seen = new Set<Element>()
    const look = () => {
      const flight = document.querySelector('[data-testid=photoFlight]')
      if (flight) seen.add(flight)
    }
    new MutationObserver(look).observe(document.body, {childList: true, subtree: true})
    return seen
  })
  // The size is read inside the page at every call, so the function gives the present count and
  // not that of the start.
  return () => counter.evaluate(({size}) => size)
}

/** A shop that is paid for what it sends within its country; gives the way back. */
async function askForDelivery(seller: string, rateAmount: number) {
  // Makes the zone as the seller, through the backend. The way back has to be called by the test,
  // as the sandbox is shared and later buyers from this shop would pay the rate too.
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken(seller)
  const rate = {rateName: 'Moto', rateType: 'flat', rateAmount, currency: 'MAD'}
  const body = {zoneName: 'Maroc', isRestOfWorld: false, countries: ['MA'], rates: [rate]}
  const path = '/api/v1/commerce/shipping/zones'
  const {data} = await ask(path, {token, body})
  return () => ask(`${path}/${data.id}`, {token, method: 'DELETE'})
}

test('a lamp of the market becomes its page, and is bought without a keyboard', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/today'})
  await page.getByTestId('todayMarketDoor').click()
  const card = page.getByTestId('thing-p:pierced-lamp')
  const picture = page.getByTestId('productMedia')
  const flights = await watchFlights(page)
  // Expects exactly one more flight than before the move. It polls, as the picture may set off a
  // little after the tap, and then waits until it is gone, so that the next move doesn't begin in
  // the middle of it.
  const fly = async (move: () => Promise<void>) => {
    const before = await flights()
    await move()
    await expect.poll(flights).toBe(before + 1)
    await page.getByTestId('photoFlight').waitFor({state: 'detached'})
  }
  await fly(() => card.click())
  // The picture has arrived when it fills the page from its top left corner, over a width of 390.
  expect(await picture.boundingBox()).toMatchObject({x: 0, y: 0, width: 390})
  // On the way back it flies home, to the same card.
  await fly(() => page.keyboard.press('Escape'))
  await fly(() => card.click())

  await button(page, 'Buy').click()
  await page.getByRole('radio', {name: /^Home, Rue Oukaïmeden 12/, checked: true}).waitFor()
  expect(await page.getByTestId('expressTotal').textContent()).toMatch(/890$/)
  await page.getByText('Delivery is added, if the shop asks for it.').waitFor()
  // The zone is made while the sheet is already open with its 890. The order then costs 890 + 35 =
  // 925, which is what the confirmation has to say.
  const noLongerAsked = await askForDelivery('copper', 35)
  // A hasty finger places one order.
  await place(page).dblclick()
  await seen(page, 'orderConfirmation').getByText(/925$/).waitFor()
  // An array in toMatchObject must agree in length, too, so this also says that the double tap
  // sent a single order.
  expect(orders()).toMatchObject([{productId: 'pierced-lamp', quantity: 1, paymentMethod: 'cod'}])
  // Without this, the lamp would still cost 35 more in the test of the discount code.
  await noLongerAsked()

  await button(page, 'Your order').click()
  await page.getByTestId('orderDetail').getByText(/925$/).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('who sells it can be asked before anything is bought, but by themselves', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'lea', path: '/product/bicycle'})
  await page.getByText('MAD 1,450').waitFor()
  await page.getByTestId('writeToSeller').click()
  await seen(page, 'convo').getByText('Mehdi Lahlou').first().waitFor()
  // The seller comes down with the price: it stands there for whoever goes back to buy.
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('mehdi')
  // The price falls from 1,450 to 1,250 on the server while the conversation lies over the
  // product, so the page has to read it again on the way back.
  await ask('/api/v1/commerce/products/bicycle', {token, method: 'PATCH', body: {price: 1250}})
  await page.keyboard.press('Escape')
  await page.getByText('MAD 1,250').waitFor()
  await follow(page, `/store/${sandbox.accounts.amina.handle}`)
  await page.getByTestId('storeWrite').click()
  await seen(page, 'convo').getByText('Amina Haddad').first().waitFor()
  expect(problems).toEqual([])
  await close()

  const own = await openPhone(sandbox, {as: 'amina', path: '/product/tea-bowl'})
  await own.page.getByRole('button', {name: 'Bowls by Amina'}).waitFor()
  // count() doesn't wait. The wait for the shop's name before it makes sure that the product is
  // there, or a page still empty would pass.
  expect(await own.page.getByTestId('writeToSeller').count()).toBe(0)
  await own.close()
})

test('the chosen size goes along, and a lost answer makes no second order', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/product/exit-rug',
  })
  await button(page, 'Buy').click()
  await page.getByText('Choose first: Couleur').waitFor()
  await button(page, 'Couleur: Garance').click()
  // Red in this size can't be had, so the size is closed as long as Garance is chosen and opens
  // with Indigo.
  expect(await button(page, 'Taille: 170 × 240').isDisabled()).toBe(true)
  await button(page, 'Couleur: Indigo').click()
  await button(page, 'Taille: 170 × 240').click()
  await expect.poll(() => page.getByTestId('productPrice').textContent()).toContain('3,200')
  await button(page, 'Buy').click()
  await page.getByText('Indigo / 170 × 240').waitFor()
  // The order reaches the shop but its answer does not come back. The page has to look among its
  // orders instead of sending it again.
  sandbox.faults.next('*/commerce/checkout', {lose: true, method: 'POST'})
  await place(page).click()
  // The order is found by itself.
  await page
    .getByText(/La porte de sortie.*Indigo · 170 × 240/)
    .first()
    .waitFor()
  expect(orders()).toMatchObject([{productId: 'exit-rug', variantId: 'exit-rug-2'}])
  // The lost answer leaves network errors among the problems, which are expected here. What
  // remains after the filter must be nothing.
  expect(problems.filter(text => !/Failed to load|ERR_/.test(text))).toEqual([])
  await close()
})

test('the sheet orders what it shows, and one order also when it was closed without an answer', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/product/safi-dish'})
  const total = page.getByTestId('expressTotal')
  await button(page, 'Buy').click()
  await total.getByText(/240/).waitFor()
  const address = '*/commerce/products/safi-dish'
  // The true product is fetched before the fault is set, so the faked answer differs from it in
  // nothing but the price.
  const reply = await fetch(`${sandbox.address}/api/v1/commerce/products/safi-dish`)
  const {data} = await reply.json()
  sandbox.faults.next(address, {body: {success: true, data: {...data, price: 250}}})
  // The first tap reads the price anew: 250 against the 240 on the sheet, so it stops and shows
  // 250.
  await place(page).click()
  await page.getByText('The price has changed. Nothing has been ordered yet.').waitFor()
  await total.getByText(/250/).waitFor()
  // That was a slip of the shop.
  await place(page).click()
  // Now the true 240 is read against the 250 shown. A lower price stops the order just as a higher
  // one does, and two taps have still sent nothing.
  await total.getByText(/240/).waitFor()
  expect(orders()).toEqual([])

  sandbox.faults.next('*/commerce/checkout', {lose: true, method: 'POST'})
  // The order goes through without its answer, and the look among the buyer's orders fails as
  // well, so the page can't tell whether it was placed.
  sandbox.faults.next('*/commerce/orders/buyer', {drop: true})
  await place(page).click()
  await page.getByText(/We can’t reach the network/).waitFor()
  await page.keyboard.press('Escape')
  await total.waitFor({state: 'detached'})
  await button(page, 'Buy').click()
  // The sheet is a new one, but the open question outlives the closed one: this tap finds the
  // earlier order and sends no other.
  await place(page).click()
  // Whoever wanted a second one learns that there is none yet.
  await page.getByText('This has already been ordered').waitFor()
  await button(page, 'OK').click()
  await seen(page, 'myPurchases')
    .getByText(/Plat de Safi/)
    .first()
    .waitFor()
  // Three taps on two products' worth of sheets would be easy to miscount, so the requests decide:
  // the one whose answer was lost is the whole list.
  expect(orders()).toHaveLength(1)
  await close()
})

test('a number of pieces counts at once, and a basket that another phone has changed is shown first', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'samir', path: '/product/thyme-honey'})
  await button(page, 'Add to the basket').click()
  await button(page, 'Basket').click()
  // The change of the number is held back at the server. The total of 380, for two pieces at 190,
  // must therefore come from the app before any answer does.
  const slow = sandbox.faults.hold('*/commerce/basket/*', {method: 'PATCH'})
  await button(page, 'One more').click()
  await page.getByTestId('basketTotal').getByText(/380/).waitFor()
  // Checking out begins when the change is surely on its way and still unanswered. Letting go
  // earlier would not test that overlap.
  await slow.arrived
  await button(page, 'Check out').click()
  slow.letGo()
  const total = page.getByTestId('checkoutTotal')
  await total.getByText(/380/).waitFor()
  // The page has read the basket for the last time before the other phone changes it.
  await settle(page)

  // The last PATCH noted is the one from this phone. Its path and authorization are borrowed to
  // act as a second phone of the same buyer, which sets 3 pieces.
  const {path, headers} = sandbox.requests.findLast(({method}) => method === 'PATCH')!
  await fetch(sandbox.address + path, {
    method: 'PATCH',
    headers: {authorization: headers.authorization, 'content-type': 'application/json'},
    body: JSON.stringify({quantity: 3}),
  })
  await page.getByTestId('address-name').fill('Samir')
  await page.getByTestId('address-phone').fill('0612345678')
  await page.getByTestId('address-line1').fill('Rue Souika 5')
  await page.getByTestId('address-city').fill('Rabat')
  await place(page).click()
  await page.getByText(/^Your basket has changed/).waitFor()
  await total.getByText(/570/).waitFor()
  // The first tap met a basket of 3 × 190 = 570 instead of 380, so it showed the new sum and
  // ordered nothing. The next tap agrees to it.
  expect(orders()).toEqual([])
  await place(page).click()
  await seen(page, 'orderConfirmation').getByText(/570/).waitFor()
  await close()
})

test('a code that nobody applied, one that has ended, and a delivery that costs more: the total comes first', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/product/pierced-lamp'})
  await button(page, 'Add to the basket').click()
  await page.getByText('Added to your basket').waitFor()
  await follow(page, '/basket')
  await button(page, 'Check out').click()
  // A function, as the text has to be read afresh after each change of the total.
  const total = () => page.getByTestId('checkoutTotal').textContent()
  const full = await total()
  // One tap that must end in the notice, with the reason on the page and no order sent. last() and
  // first() are needed since the notice and the reason may stand there more than once.
  const isStopped = async (shown: RegExp) => {
    await place(page).click()
    await page.getByText('The price has changed. Nothing has been ordered yet.').last().waitFor()
    await page.getByText(shown).first().waitFor()
    expect(orders()).toEqual([])
  }
  // The code is typed but not applied. Placing the order has to check it first, and the lower
  // total then needs a tap of its own.
  await page.getByTestId('discountCode').fill('marhaba')
  await isStopped(/^It takes MAD.*off/)
  expect(await total()).not.toBe(full)
  const ended = {valid: false, message: 'This code has run out'}
  sandbox.faults.next('*/discounts/validate', {body: {success: true, data: ended}})
  // The same code is now answered as invalid, so the discount falls away and the total is back at
  // its full sum.
  await isStopped(/^This code has run out/)
  expect(await total()).toBe(full)

  await page.getByTestId('discountCode').fill('')
  const post = {id: 'post', rateName: 'Post', rateAmount: 25, currency: 'MAD'}
  // The rate is served twice, so that a later reading can agree with the one shown. Served once,
  // it could differ again, as the price of the dish does above.
  const dearer = {body: {success: true, data: [post]}, times: 2}
  sandbox.faults.next('*/shipping/rates', dearer)
  // The lookahead keeps 25 from matching the start of a longer number such as 250, and \s also
  // takes a no-break space after the currency.
  await isStopped(/MAD\s25(?!\d)/)
  expect(await total()).not.toBe(full)
  await place(page).click()
  await seen(page, 'orderConfirmation').waitFor()
  expect(orders()).toMatchObject([{shippingCost: 25}])
  await close()
})

test('two shops, one refused city, one order', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'lea', path: '/product/safi-dish'})
  const add = () => button(page, 'Add to the basket').click()
  const added = () => page.getByText('Added to your basket').first().waitFor()
  // The dish is taken twice, then a plate and a honey once: 4 pieces in three lines. Without the
  // honey 3 pieces in two lines are left.
  await button(page, 'One more').click()
  await add()
  await added()
  for (const id of ['small-plate', 'thyme-honey']) {
    await follow(page, `/product/${id}`)
    await add()
    await added()
  }
  await follow(page, '/basket')
  // The name of the honey may be shown in any of three languages, so the pattern takes each of
  // them.
  await page.getByRole('button', {name: /^Remove .*(honey|عسل|Miel)/i}).click()
  await page.getByRole('alertdialog').getByText('Remove', {exact: true}).click()
  await page.getByText('3 pieces').waitFor()
  await button(page, 'Check out').click()

  const field = (name: string) => page.getByTestId(`address-${name}`)
  // With the fields still empty the page itself refuses, and no checkout is sent.
  await place(page).click()
  await page.getByText('Enter the street and the number.').waitFor()
  expect(orders()).toEqual([])
  const address = {name: 'Léa Martin', phone: '0612345678', line1: 'Rue Mercière 12', city: 'Lyom'}
  for (const [name, text] of Object.entries(address)) await field(name).fill(text)

  refuseCity()
  await place(page).click()
  await page.getByText('There is no such city').waitFor()
  const height = 844
  // The refused field has to be scrolled to where it can be seen, with its top between 50 and 844
  // - 150 = 694. It polls, as scrolling takes a while.
  await expect
    .poll(async () => (await field('city').boundingBox())!.y)
    .toSatisfy((y: number) => y > 50 && y < height - 150)
  // A refusal must not cost the buyer what was typed, the wrong city included.
  for (const [name, text] of Object.entries(address)) {
    expect(await field(name).inputValue()).toBe(text)
  }

  await field('city').fill('Lyon')
  const total = await page.getByTestId('checkoutTotal').textContent()
  await place(page).dblclick()
  await seen(page, 'orderConfirmation').getByText(total!).waitFor()
  await page.getByText('3 pieces').waitFor()
  const sent = orders()
  // One refused and one accepted: the try with empty fields sent nothing, and the double tap added
  // a single order. The two ids stand for lines of the basket, not for its 3 pieces.
  expect(sent).toHaveLength(2)
  expect(sent[1]).toMatchObject({shippingAddress: {city: 'Lyon'}, paymentMethod: 'cod'})
  expect(sent[1].basketItemIds).toHaveLength(2)
  // The typed address was saved once, by the first try.
  const saved = sandbox.requests.filter(
    ({method, path}) => method === 'POST' && path.endsWith('/commerce/addresses'),
  )
  expect(saved).toHaveLength(1)

  await page.keyboard.press('Escape')
  await seen(page, 'basket')
    .getByText(/Your basket is empty/)
    .waitFor()
  expect(problems.filter(text => !/Failed to load/.test(text))).toEqual([])
  await close()
})

test('what has sold out meanwhile is marked, and the basket is one tap away', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'karim', path: '/product/old-lamp'})
  await button(page, 'Add to the basket').click()
  await page.getByText('Added to your basket').waitFor()
  await follow(page, '/basket')
  await button(page, 'Check out').click()
  for (const [name, text] of Object.entries({
    name: 'Karim',
    phone: '0612345678',
    line1: 'Rue Souika 1',
    city: 'Rabat',
  })) {
    await page.getByTestId(`address-${name}`).fill(text)
  }
  const {ask, backendToken} = callsTo(sandbox)
  const to = {name: 'Léa', line1: '12 rue', city: 'Lyon', country: 'FR', phone: '0639980104'}
  // Léa buys the lamp through the backend while Karim's checkout is open, so his page still
  // believes it can be had.
  await ask('/api/v1/commerce/checkout', {
    token: await backendToken('lea'),
    body: {productId: 'old-lamp', quantity: 1, paymentMethod: 'cod', shippingAddress: to},
  })
  // Léa's order was noted by the same sandbox. It is dropped here, or orders() would not be empty
  // below although Karim's page sent nothing.
  sandbox.requests.length = 0
  await place(page).click()
  await page.getByText(/^Some of these things can’t be bought/).waitFor()
  const checkout = seen(page, 'checkout')
  await checkout.getByText('Sold out', {exact: true}).waitFor()
  expect(orders()).toEqual([])
  await checkout.getByRole('button', {name: 'Basket'}).click()
  await seen(page, 'basket').getByText('Sold out', {exact: true}).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a saved address that was refused is mended on the page, and stays as it was saved', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'youssef', path: '/product/amlou'})
  await button(page, 'Add to the basket').click()
  await page.getByText('Added to your basket').waitFor()
  await follow(page, '/basket')
  await button(page, 'Check out').click()
  refuseCity()
  await place(page).click()
  await page.getByText('There is no such city').waitFor()
  const city = page.getByTestId('address-city')
  // The refusal opens the saved address as fields, filled with what was saved, so that just the
  // city needs typing.
  expect(await city.inputValue()).toBe('Rabat')
  expect(await page.getByTestId('address-line1').inputValue()).toBe('Rue Souika 3')
  await city.fill('Salé')
  await page.getByText('There is no such city').waitFor({state: 'detached'})
  await place(page).click()
  await seen(page, 'orderConfirmation').waitFor()
  // The first body is the refused try and is skipped. The second must carry the new city beside
  // the street that was not touched.
  const [, order] = orders()
  expect(order.shippingAddress).toMatchObject({line1: 'Rue Souika 3', city: 'Salé'})
  // No request other than a GET may go to the addresses: the mended city belongs to this order,
  // and the saved entry keeps Rabat.
  expect(
    sandbox.requests.some(({method, path}) => method !== 'GET' && /addresses/.test(path)),
  ).toBe(false)
  expect(problems.filter(text => !/Failed to load/.test(text))).toEqual([])
  await close()
})

test('under a post stands what it sells: for buyers, its seller and whoever recommends it', async () => {
  const bowl = await pathOfPost('amina', 'Opened the kiln')
  const buyer = await openPhone(sandbox, {as: 'samir', path: bowl})
  const bar = buyer.page.getByTestId('productBuyBar').first()
  await bar.getByRole('button', {name: 'Add to the basket'}).dblclick()
  await buyer.page.getByRole('alertdialog').getByText('Product added to your basket').waitFor()
  await buyer.page.getByRole('alertdialog').getByText('OK').click()
  // Two quick taps put the bowl in once. The method isn't looked at, so a mere reading of this
  // path would count, too.
  expect(sandbox.requests.filter(({path}) => path.endsWith('/commerce/basket'))).toHaveLength(1)
  await follow(buyer.page, '/market')
  await button(buyer.page, 'Basket, 1 inside').waitFor()
  await buyer.close()

  const seller = await openPhone(sandbox, {as: 'amina', path: bowl})
  await button(seller.page, 'You sell Tea bowl, unplanned blue').waitFor()
  // This post of Amina's is shown to her as a recommendation, where the one before named her as
  // the seller.
  await follow(seller.page, await pathOfPost('amina', 'He’s right about the corner.'))
  await seller.page.getByRole('button', {name: /^You recommend/}).waitFor()
  expect(seller.problems).toEqual([])
  await seller.close()
})

test('a link to a product that its shop took away says so, and asks for no second try', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/product/gone'})
  await page.getByText('This product is no longer there').waitFor()
  // Trying again can't bring the product back, so no button for it may stand beside the message.
  expect(await button(page, 'Try again').count()).toBe(0)
  await close()
})
