import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {open, readerOf, walks} from './hands'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'
import {pickPhotos} from './photos'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

type Language = (typeof walks)[number]['language']

const OYSTERS = 'Oysters, a dozen'
const SENTENCES: Record<Language, string> = {
  en: 'I sell oysters in Dakhla',
  fr: 'Je vends des huîtres à Dakhla',
  ar: 'أبيع المحار في الداخلة',
}

async function openFor(who: string, options: PhoneOptions & {language: Language}) {
  const phone = await openPhone(sandbox, {reducedMotion: true, ...options, as: who})
  const {page} = phone
  const seat = (name: string) => page.getByTestId(`v1Seat-${name}`)
  return {
    ...phone,
    ...(await readerOf(page, options.language)),
    sentence: SENTENCES[options.language],
    id: (name: string) => page.getByTestId(name),
    seat,
    waiting: () => seat('orders').textContent(),
  }
}
type Phone = Awaited<ReturnType<typeof openFor>>

async function onSale() {
  const path = `/api/v1/commerce/products/search?q=${encodeURIComponent(OYSTERS)}`
  return (await callsTo(sandbox).ask(path)).data.products
}

/** A business from one sentence. */
async function sayBusiness({id, sentence}: Phone) {
  await id('homeRoom-explore').tap()
  await id('exploreTab-business').tap()
  await id('businessLine').fill(sentence)
  await id('businessLine').press('Enter')
  // What was said is not asked again.
  await id('wizardName').fill('Tarik’s oysters')
  await id('businessMake').tap()
}

/** The first thing that it sells, in a post of its own. */
async function fillSale({page, id, say, button, find}: Phone) {
  await find('heading', '{name} is {what} in {town}', {
    name: 'Tarik’s oysters',
    what: say('a shop'),
    town: 'Dakhla',
  }).waitFor()
  await open(button('Add your first product'), id('composerTitle'))
  await id('composerTitle').fill(OYSTERS)
  await id('composerTextInput').fill('Out of the water at six this morning.')
  await pickPhotos(sandbox, page, 3, say('Add pictures or a video'))
  await find('textbox', 'What you get for it').fill('90')
  await id('composerPublishBtn').tap()
}

/** Somebody reads the post, buys from its bar, and looks at what they have ordered. */
async function buy({page, id, say, button}: Phone) {
  await id('productBuyBar')
    .getByRole('button', {name: say('Buy')})
    .tap()
  const address = {
    name: 'Leïla Benkirane',
    phone: '0612 34 56 78',
    line1: '4 rue des Oudayas',
    city: 'Rabat',
    postalCode: '10000',
  }
  for (const [field, text] of Object.entries(address)) await id(`address-${field}`).fill(text)
  await button('Place the order').tap()
  await page
    .getByRole('alertdialog')
    .getByRole('button', {name: say('See the order')})
    .tap()
  await id('orderStatus').getByText(say('Waiting for the shop')).first().waitFor()
}

async function openPost(options: PhoneOptions & {language: Language}) {
  const [{postUri}] = await onSale()
  const [, , did, , rkey] = postUri.split('/')
  return openFor('leila', {...options, path: `/profile/${did}/post/${rkey}`})
}

const push = ({page}: Phone, reason: string) =>
  page.evaluate(
    reason => Reflect.get(globalThis, '__preview').push({reason}, {title: 'Mirvak'}),
    reason,
  )

test.each(walks)(
  'from a sentence to the first sale, which all places tell alike, in $language',
  async options => {
    const seller = await openFor('tarik', {...options, path: '/home'})
    const {page, id, say, text, seat, waiting} = seller
    await sayBusiness(seller)
    await fillSale(seller)
    await text('Your post is out').waitFor()
    expect((await onSale())[0].images).toHaveLength(3)
    await seat('today').tap()
    await id('todayNumber-waiting').getByText('0').waitFor()

    const buyer = await openPost(options)
    await buy(buyer)

    // A push calls the seller, who has done nothing but look at the page.
    await push(seller, 'order.created')
    await id('todayOrders').getByText(OYSTERS).waitFor()
    await expect.poll(waiting).toContain('1')
    await seat('orders').tap()
    await id('ordersMoney').tap()
    const expected = id('moneyExpected-MAD')
    await expected.getByText('100').waitFor()
    await expected.tap()
    await page.getByRole('button', {name: new RegExp(`^${OYSTERS}`)}).tap()
    const sale = id('v1SaleDetail')
    await sale.getByText('4 rue des Oudayas 10000 Rabat').waitFor()
    await sale.getByTestId('sale-confirm').tap()
    await sale.getByText(say('Confirmed', {}, 'An order'), {exact: true}).waitFor()

    await expect.poll(waiting).not.toContain('1')
    await page.keyboard.press('Escape')
    await id('ordersMoney').tap()
    await id('money-owed-MAD').getByText('100').waitFor()
    expect(await expected.count()).toBe(0)
    await seat('today').tap()
    await id('todayNumber-waiting').getByText('0').waitFor()
    expect(await id('todayOrders').count()).toBe(0)

    await push(buyer, 'order.confirmed')
    await buyer.id('orderStatus').getByText(say('Being prepared')).first().waitFor()
    expect([...seller.problems, ...buyer.problems]).toEqual([])
    await Promise.all([seller.close(), buyer.close()])
  },
)

test('the network goes while the business is made, while photos go up, and while the sale is confirmed', async () => {
  const options = {language: 'fr', width: 412, height: 915} as const
  const seller = await openFor('tarik', {...options, path: '/home'})
  const {page, id, say, text, seat, waiting, close} = seller
  // The business is made, and nothing of it comes back.
  const made = sandbox.faults.hold('*/studio/projects', {method: 'POST', lose: true})
  await sayBusiness(seller)
  await made.arrived
  await page.context().setOffline(true)
  made.letGo()
  await id('businessMake').waitFor()
  await page.context().setOffline(false)
  await id('businessMake').tap()
  const photo = sandbox.faults.hold('*/products/upload-image')
  await fillSale(seller)
  expect(sandbox.studio.of(sandbox.accounts.tarik.did)).toHaveLength(1)

  await photo.arrived
  await page.context().setOffline(true)
  photo.letGo()
  await text('We can’t reach the network. Check your connection and try again.').waitFor()
  expect(await onSale()).toEqual([])
  await page.context().setOffline(false)
  await id('composerPublishBtn').tap()
  await text('Your post is out').waitFor()
  const things = await onSale()
  expect(things).toHaveLength(1)
  expect(things[0].images).toHaveLength(3)

  const buyer = await openPost(options)
  await buy(buyer)
  await push(seller, 'order.created')
  await expect.poll(waiting).toContain('1')
  await seat('orders').tap()
  // Today, which is just leaving, has it, too.
  await id('v1Orders')
    .getByRole('button', {name: new RegExp(`^${OYSTERS}`)})
    .tap()
  const sale = id('v1SaleDetail')
  await sale.getByTestId('sale-confirm').waitFor()
  // The shop hears the yes; its answer, and all that would tell of it, is lost.
  sandbox.faults.next('*/orders/*/status', {lose: true})
  sandbox.faults.next(/\/commerce\/orders\//, {drop: true, times: 1000})
  await sale.getByTestId('sale-confirm').tap()
  await sale.getByTestId('sale-waits').waitFor()
  sandbox.faults.clear()
  await sale.getByText(say('Confirmed', {}, 'An order'), {exact: true}).waitFor()
  await expect.poll(waiting).not.toContain('1')
  await Promise.all([close(), buyer.close()])
})
