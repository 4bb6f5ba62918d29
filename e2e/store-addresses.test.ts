/*
 * Checks a store's web address from two sides: a domain added through the shop's screens, and a
 * store page standing in a foreign frame. One sandbox and one browser serve both tests and are
 * closed after the last, the browser first. The domain test acts in the phone and reads the list
 * back through the API, so the screen and the server have to agree. The frame test writes a page
 * through the API, then looks at it from within an iframe.
 */
import {afterAll, expect, test} from 'vitest'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})
const {ask, backendToken} = callsTo(sandbox)

test('a name of one’s own is added once, gives its records, and goes online', async () => {
  const token = await backendToken('houda')
  // Asks the server anew at each call, so a change made on the screen counts only once it is
  // stored.
  const own = async () => (await ask('/api/v1/commerce/domains', {token})).data
  const {page, problems} = await openPhone(sandbox, {as: 'houda'})
  await page.getByTestId('v1Seat-shop').tap()
  await page.getByTestId('shopProfileDoor').tap()
  await page.getByTestId('to-StorefrontDomains').tap()

  await page.getByTestId('addDomain').tap()
  const name = page.getByTestId('domainName')
  const send = page.getByTestId('dialogSend')
  // Digits with dots are an address, and a word without a dot is no full name: both are refused
  // and leave the dialog open for the next try.
  for (const wrong of ['10.0.0.1', 'example']) {
    await name.fill(wrong)
    await send.tap()
    await page.getByText('Enter a name such as').waitFor()
  }
  // Scheme, capitals and closing slash have to go, since the card is looked up below as
  // domain-vent.example.com.
  await name.fill('https://Vent.Example.com/')
  // The answer is lost after the name was taken in.
  sandbox.faults.next('commerce/domains', {method: 'POST', lose: true})
  await send.tap()
  await page.getByTestId('formError').waitFor()
  // The same name goes out again, and by two quick taps, yet the list read below must hold a
  // single entry.
  await send.dblclick()

  const card = page.getByTestId('domain-vent.example.com')
  await expect.poll(() => card.getAttribute('aria-expanded')).toBe('true')
  // The token is not known beforehand, so the expected TXT value is taken from the server's
  // answer.
  const [{verificationToken}] = await own()
  expect(await own()).toHaveLength(1)
  const records = page.getByRole('button', {name: /^(CNAME|TXT), /})
  const parts = ['vent.example.com', 'mirvak.test', '_mirvak-verify.vent.example.com']
  expect(await records.allInnerTexts()).toEqual([...parts, verificationToken])

  // The first check meets this reason, and the tap after it finds the records in place.
  sandbox.domains.nextFault = {reason: 'The TXT record is missing.'}
  await page.getByTestId('checkDomain').dblclick()
  await page.getByText('The TXT record is missing.').waitFor()
  await page.getByTestId('checkDomain').tap()
  await page.getByText('The records are in place').waitFor()
  await own()

  await page.getByTestId('removeDomain').tap()
  await page.getByRole('button', {name: 'Cancel'}).tap()
  expect(await own()).toHaveLength(1)
  await page.getByTestId('removeDomain').tap()
  await page.getByRole('button', {name: 'Remove', exact: true}).last().tap()
  await card.waitFor({state: 'detached'})
  expect(await own()).toEqual([])
  // The lost answer leaves a complaint about the domains path, which is expected; a complaint
  // about anything else fails the test.
  expect(problems.filter(problem => !problem.includes('/commerce/domains'))).toEqual([])
}, 120_000)

test('a store’s page takes on the look it is told, and its own code reaches nothing around it', async () => {
  const token = await backendToken('amina')
  // The title tells the outcome to the outside: 'open' if the parent's storage could be read,
  // 'shut' if reading it threw.
  const html = `<script>try { parent.localStorage.length; document.title = 'open' } catch { document.title = 'shut' }</script>`
  const settings = {html}
  const sections = [{type: 'custom_html', settings, blocks: [], hidden: false}]
  await ask('/api/v1/commerce/themes/theme-amina/pages/blog', {
    token,
    method: 'PUT',
    body: {sections},
  })
  const {page} = await openPhone(sandbox)
  const {handle} = sandbox.accounts.amina
  await page.evaluate(address => {
    const frame = document.createElement('iframe')
    Object.assign(frame, {src: address, name: 'store'})
    // Scripts may run, but without allow-same-origin the frame has an opaque origin, which makes
    // the parent's storage throw.
    frame.setAttribute('sandbox', 'allow-scripts allow-popups')
    document.body.replaceChildren(frame)
  }, `${sandbox.settings.STORE_PAGES_URL}${handle}/blog`)
  await expect.poll(() => page.frame('store')?.title()).toBe('shut')

  const store = page.frame('store')!
  const radius = () =>
    store.evaluate(() =>
      getComputedStyle(document.documentElement).getPropertyValue('--store-radius'),
    )
  const message = (size: string) => ({
    type: 'studio:update-css-vars',
    vars: {'--store-radius': size},
  })
  // An opaque origin can't be named as a target, hence the star.
  await page.evaluate(data => frames[0]!.postMessage(data, '*'), message('3px'))
  await expect.poll(radius).toBe('3px')
  // The same message as JSON text has to work like the object above. The event is dispatched
  // inside the page and handled before evaluate returns, so the radius is read without polling.
  await store.evaluate(
    data => document.dispatchEvent(new MessageEvent('message', {data})),
    JSON.stringify(message('5px')),
  )
  expect(await radius()).toBe('5px')
})
