/*
 * Tests web stores from outside: one sandbox server is started, sellers act through its API, and
 * visitors fetch the shop pages over HTTP. The function as gets a seller's token and returns a
 * function that asks the API in their name, while visit fetches a page with no token. The sandbox
 * keeps its state from test to test, so themes and prices that one test leaves behind are there
 * for the next. That is why some tests make a theme of their own or measure a difference instead
 * of a total.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from '../server'
import {callsTo} from '../test-calls'

let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
beforeAll(async () => {
  // Port 0 lets the system pick a free port, so page addresses are read from the running sandbox.
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
})
afterAll(() => sandbox.close())

async function as(name: string) {
  const token = await calls.backendToken(name)
  return (path: string, body?: object, method?: string) =>
    calls.ask(`/api/v1${path}`, {token, body, method})
}
type Ask = Awaited<ReturnType<typeof as>>

const THEMES = '/commerce/themes'
/**
 * more is spread last, so {hidden: true} overrides the default.
 */
const section = (type: string, settings: object, more = {}) => ({
  type,
  settings,
  blocks: [],
  hidden: false,
  ...more,
})

/**
 * rest follows the handle directly and has to bring its own slash or question mark, as in
 * /product?id=tea-bowl.
 */
async function visit(name: string, rest = '') {
  const {handle} = sandbox.accounts[name]
  const answer = await fetch(`${sandbox.settings.STORE_PAGES_URL}${handle}${rest}`)
  return {status: answer.status, html: await answer.text(), headers: answer.headers}
}

const homeOf = async (ask: Ask, id: string) => {
  const {data} = await ask(`${THEMES}/${id}/pages/home`)
  return data.sections
}
const saveHome = (ask: Ask, id: string, sections: object[]) =>
  ask(`${THEMES}/${id}/pages/home`, {sections}, 'PUT')

test('a draft is seen by its token alone until it is published', async () => {
  const houda = await as('houda')
  expect((await visit('houda')).html).toContain('Opens soon')
  // The same requestKey is sent twice and the second answer must equal the first: repeating an
  // order makes no second theme, which the list of one below confirms.
  const order = {taste: 'calm', seed: '#2680d9', requestKey: 'first'}
  const one = await houda('/ai/build-storefront', order)
  const again = await houda('/ai/build-storefront', order)
  expect(again.data).toEqual(one.data)
  const {themeId, previewUrl, sectionTypes} = one.data
  const {data} = await houda(THEMES)
  expect(data.themes).toMatchObject([{id: themeId, isActive: false}])
  expect((await homeOf(houda, themeId)).map(({type}: {type: string}) => type)).toEqual(sectionTypes)

  // search keeps its leading question mark, so it can go straight behind the handle.
  const token = new URL(previewUrl).search
  expect(await visit('houda', token)).toMatchObject({status: 200})
  expect((await visit('houda', token)).html).toContain('Boîte en thuya')
  // A right token at the wrong shop and a made-up token both give a 404.
  expect(await visit('amina', token)).toMatchObject({status: 404})
  expect(await visit('houda', '?preview_token=other')).toMatchObject({status: 404})

  await houda(`${THEMES}/${themeId}/publish`, {}, 'PUT')
  expect((await visit('houda')).html).toContain('Boîte en thuya')
  // Once published, the theme lists no token any more, and it cannot be deleted while it is live.
  expect((await houda(THEMES)).data.themes[0].previewToken).toBeUndefined()
  expect(await houda(`${THEMES}/${themeId}`, undefined, 'DELETE')).toMatchObject({status: 409})
})

test('a store that is begun in Arabic reads from the right', async () => {
  const token = await calls.backendToken('fatima')
  const headers = {'accept-language': 'ar'}
  const begin = async (path: string, body: object) =>
    (await calls.ask(`/api/v1${path}`, {token, headers, body})).data
  const {previewUrl} = await begin('/ai/build-storefront', {taste: 'calm', seed: '#2680d9'})
  const {previewToken} = await begin(THEMES, {template_slug: 'clay'})
  // Both ways to begin a theme have to take the direction from the accept-language header. The
  // visit itself does not ask for Arabic, so what it shows comes from the stored theme.
  for (const rest of [new URL(previewUrl).search, `?preview_token=${previewToken}`]) {
    expect((await visit('fatima', rest)).html).toContain('<html lang="ar" dir="rtl"')
  }
})

test('publishing a draft tells first what the shop was given since', async () => {
  const amina = await as('amina')
  const publish = (id: string, body = {}) => amina(`${THEMES}/${id}/publish`, body, 'PUT')
  const isLive = async (id: string) =>
    (await amina(THEMES)).data.themes.find((one: {id: string}) => one.id === id).isActive
  // The night draft has its own announcement and hero, so positions 0 and 1 differ. This call just
  // reports them; the shop's theme must still be live afterwards.
  expect((await publish('theme-amina-night')).data).toMatchObject({
    needs_review: true,
    differences: [
      {index: 0, live: 'announcement', draft: 'announcement'},
      {index: 1, live: 'editorial_hero', draft: 'editorial_hero'},
    ],
  })
  expect(await isLive('theme-amina')).toBe(true)

  const copy = (await amina(`${THEMES}/theme-amina/duplicate`, {requestKey: 'copy'})).data
  expect(copy).toMatchObject({name: 'Bowls by Amina 2', isActive: false})
  // The shop's home page has nine sections. Cutting it to eight leaves the copy with one more, at
  // index 8, where the live side has nothing.
  await saveHome(amina, 'theme-amina', (await homeOf(amina, 'theme-amina')).slice(0, 8))
  expect((await publish(copy.id)).data.differences).toEqual([
    {index: 8, live: '', draft: 'social_feed'},
  ])
  // acceptLiveChanges publishes in spite of the differences, and the theme that was live steps
  // down.
  await publish(copy.id, {acceptLiveChanges: true})
  expect([await isLive(copy.id), await isLive('theme-amina')]).toEqual([true, false])
  // Nobody has changed the new one since the old one went.
  expect((await publish('theme-amina')).data).toEqual({needs_review: false})
})

test('a theme and an address are their owner’s alone, and belong to a shop', async () => {
  const houda = await as('houda')
  const leila = await as('leila')
  // Houda reaches for themes and addresses that are not hers. Leila's two calls are the other half
  // of the title: without a shop, even a new theme or address is refused.
  const foreign = [
    saveHome(houda, 'theme-amina', []),
    houda(`${THEMES}/theme-amina`, {global_settings: {}}, 'PUT'),
    houda(`${THEMES}/theme-amina/publish`, {}, 'PUT'),
    houda(`${THEMES}/theme-amina`, undefined, 'DELETE'),
    houda('/commerce/domains/domain-1', undefined, 'DELETE'),
    houda('/commerce/domains/domain-2/verify', {}),
    leila(THEMES, {template_slug: 'clay', name: 'Mine'}),
    leila('/commerce/domains', {domain: 'leila.example'}),
  ]
  for (const answer of await Promise.all(foreign)) expect(answer).toMatchObject({status: 403})
})

test('a page shows what is stored, and lets no text out of its place', async () => {
  const amina = await as('amina')
  const made = (await amina(THEMES, {template_slug: 'gallery', name: 'Trial'})).data
  const own = '<b id="own">Own</b>'
  // Several sections try a way out of their place: a script tag in a heading, a javascript: link,
  // a quote that would end an attribute, a colour that would end a style. Beside them stand a
  // hidden section and one of an unknown type.
  await saveHome(amina, made.id, [
    section('rich_text', {heading: '<script>alert(1)</script>', text: 'One\n\nTwo'}),
    section('rich_text', {heading: 'Nobody reads this'}, {hidden: true}),
    section('editorial_hero', {
      heading: 'Hello',
      button_label: 'Go',
      button_link: 'javascript:alert(1)',
      image: 'https://pictures.example/"onerror="alert(1)',
    }),
    section('announcement', {text: 'News', link: 'news.example/today', background_color: 'red;}'}),
    section('custom_html', {html: own}),
    section('of_tomorrow', {heading: 'Unknown'}),
  ])
  // Two accents compete, and the page must take the nested one: #111111, not #fe2c55. The rtl flag
  // is enough to make the page's language Arabic.
  await amina(
    `${THEMES}/${made.id}`,
    {global_settings: {accentColor: '#fe2c55', colors: {accent: '#111111'}, layout: {rtl: true}}},
    'PUT',
  )
  const {html, headers} = await visit('amina', `?preview_token=${made.previewToken}`)
  expect(headers.get('content-security-policy')).toBe('sandbox allow-scripts allow-popups')
  expect(html).toContain('&lt;script&gt;alert(1)&lt;/script&gt;')
  // Markup in custom_html goes in unescaped, unlike the heading above; it runs under the sandbox
  // policy checked before.
  expect(html).toContain(own)
  expect(html).toContain('href="https://news.example/today" target="_blank"')
  expect(html).toMatch(/<html lang="ar" dir="rtl" style="--store-primary:#111111"/)
  // Six sections were saved and six ids are expected, so the hidden and the unknown one keep their
  // places although their headings must not appear.
  expect(html.match(/id="section-\d"/g)).toHaveLength(6)
  for (const wrong of ['Nobody reads', 'javascript:', '"onerror', 'red;', 'Unknown']) {
    expect(html).not.toContain(wrong)
  }
})

test('prices, posts and visits are those of the shop', async () => {
  const amina = await as('amina')
  const houda = await as('houda')
  const viewsOf = async () => {
    const {data} = await amina('/commerce/analytics/funnel?days=7')
    return data.funnel[0].count
  }
  const before = await viewsOf()
  expect((await visit('amina')).html).toContain('MAD 240')
  await amina('/commerce/products/tea-bowl', {price: 251}, 'PATCH')
  expect((await visit('amina')).html).toContain('MAD 251')
  expect(await visit('amina', '/product?id=tea-bowl')).toMatchObject({status: 200})
  expect(await visit('amina', '/product?id=small-sea')).toMatchObject({status: 404})
  // Four pages were asked for since the first count, but the product small-sea gave a 404, so
  // three are added.
  expect((await viewsOf()) - before).toBe(3)

  const made = (await houda(THEMES, {template_slug: 'clay', name: 'Shy'})).data
  await saveHome(houda, made.id, [section('social_feed', {heading: 'My posts'})])
  const {html} = await visit('houda', `?preview_token=${made.previewToken}`)
  expect(html).not.toContain('My posts')
})

test('a project’s sections are those of its site’s home page', async () => {
  const amina = await as('amina')
  const project = '/studio/projects/amina-pottery'
  const shown = async () => (await amina('/pages/amina-pottery-home')).data.sections
  expect((await amina(project)).data.sections).toMatchObject([
    {type: 'editorial_hero', settings: {heading: 'Bowls by Amina'}},
  ])
  expect(await shown()).toMatchObject([{title: 'Bowls by Amina'}])
  const sections = [
    section('rich_text', {heading: 'Open on Friday', text: 'From nine'}),
    section('rich_text', {heading: 'Not yet'}, {hidden: true}),
  ]
  await amina(project, {sections}, 'PUT')
  expect((await amina(project)).data.sections).toEqual(sections)
  // The project gives back the hidden section as it was sent, while the page made from it leaves
  // that out and turns heading into title.
  expect(await shown()).toEqual([{kind: 'rich_text', title: 'Open on Friday', text: 'From nine'}])
})

test('an address is checked step by step, in one list wherever it is read', async () => {
  const houda = await as('houda')
  const DOMAINS = '/commerce/domains'
  const {data} = await houda(DOMAINS, {domain: 'wind.example.com'})
  expect(data).toMatchObject({domain: 'wind.example.com', status: 'pending'})
  // The answer is either a list or an object that holds the list in domains, so both shapes are
  // opened here. A failure is read as a pair of status and reason.
  const read = async (path = DOMAINS) => {
    const answer = (await houda(path)).data
    const [{status, failureReason}] = answer.domains ?? answer
    return failureReason ? [status, failureReason] : status
  }
  const check = () => houda(`${DOMAINS}/${data.id}/verify`, {})
  // Reading alone does not move an address on before it is checked, hence two readings.
  expect([await read(), await read()]).toEqual(['pending', 'pending'])
  // The fault serves for one check: the next verify fails with it and the one after passes.
  sandbox.domains.nextFault = {reason: 'No TXT record'}
  await check()
  expect([await read(), await read()]).toEqual([
    ['failed', 'No TXT record'],
    ['failed', 'No TXT record'],
  ])
  await check()
  // After a passed check each reading shows the next step until active, which stays. The readings
  // must run one after another; the second takes another route to show that both read the same
  // list.
  const steps = [await read(), await read('/store/domains'), await read(), await read()]
  expect(steps).toEqual(['dns_verified', 'ssl_provisioning', 'active', 'active'])

  // A name that is in conflict gives 409, a bare IP address and a name under mirvak.test give 400.
  // The empty list at the end shows that none of the three was kept.
  const refusals = [
    houda(DOMAINS, {domain: 'shop.amina-clay.example'}),
    houda(DOMAINS, {domain: '10.0.0.1'}),
    houda(DOMAINS, {domain: 'houda.mirvak.test'}),
  ]
  expect((await Promise.all(refusals)).map(({status}) => status)).toEqual([409, 400, 400])
  await houda(`${DOMAINS}/${data.id}`, undefined, 'DELETE')
  expect((await houda(DOMAINS)).data).toEqual([])
})
