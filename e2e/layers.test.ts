/*
 * Checks what lies in front of what when panels, pictures, screens and dialogs open over each
 * other, and that Escape takes them away again. A comment with a picture is written to the shared
 * sandbox before the tests, because the first one presses on its parts. A layer counts as in front
 * when a point in its middle hits it, and what lies behind must be hidden from screen readers too.
 * Both tests also expect the phone to have noted no problems.
 */
import type {Locator, Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // The gallery opens every panel.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
  // Needs the accounts and service addresses of the opened sandbox, and must be done before a
  // phone loads the comments.
  await commentWithPicture()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const HARBOUR = 'Six in the morning at the harbour'
const poll = <T>(look: () => Promise<T>) => expect.poll(look, {timeout: 10_000})
const back = (page: Page) => page.keyboard.press('Escape')

/** What a screen reader still finds outside of the panel. */
const reachedBehind = (page: Page, panel: string) =>
  page.evaluate(
    panel =>
      [...document.querySelectorAll('a[href], button, input, textarea, [role], [tabindex="0"]')]
        .filter(element => !element.closest('[aria-hidden="true"]'))
        .filter(element => !element.closest(`[data-testid="${panel}"]`))
        .map(element => element.getAttribute('aria-label') ?? element.textContent)
        .filter(label => label && label !== 'Close'),
    panel,
  )

/** Whether a press in the middle of the view would reach it. */
const isInFront = (page: Page, id: string) =>
  page.getByTestId(id).evaluate(view => {
    const {x, y, width, height} = view.getBoundingClientRect()
    // For a view 1600 high at the top of a window of 640, the middle would be at 800, where
    // `elementFromPoint` finds nothing. The smaller value, 631, keeps the point inside the window.
    const hit = document.elementFromPoint(x + width / 2, Math.min(y + height / 2, innerHeight - 9))
    return view.contains(hit)
  })

test('what is pressed in a comment opens in front, and back leads to the post', async () => {
  // So high that all comments are drawn at once.
  const phone = {as: 'amina', path: '/home', height: 1600}
  const {page, problems, close} = await openPhone(sandbox, phone)
  await page.getByRole('tab', {name: 'Following', exact: true}).tap()
  // The text is the one by which `commentWithPicture` finds its post, so the comment is sure to
  // hang on the post that is opened here.
  const post = page.getByTestId('feedItem-by-amina.mirvak.test').filter({hasText: HARBOUR})
  const panel = page.getByTestId('commentsIsland')
  await post.getByTestId('replyBtn').tap()
  await panel.getByText('Look at this one').waitFor()
  // An empty list means that whatever has a label outside the panel stands under `aria-hidden`. A
  // control labelled “Close” is let through.
  expect(await reachedBehind(page, 'commentsIsland')).toEqual([])

  // While it comes up, the panel takes no presses.
  const press = (pressed: Locator, opened: Locator) =>
    poll(async () => {
      // A tap that fails within half a second is swallowed and the poll goes round again. Success
      // is read from what was to open, not from the tap.
      await pressed.tap({timeout: 500}).catch(() => undefined)
      return opened.isVisible()
    }).toBe(true)
  const picture = page.getByRole('button', {name: 'Close the picture'})
  await press(panel.getByLabel('A small fish'), picture)
  await back(page)
  await picture.waitFor({state: 'detached'})
  await panel.getByText('Look at this one').waitFor()

  // The author's name, the tag and the age of the comment lead to three different screens. The
  // pattern for the age fits “now”, “12s” or “3m” but not “1h”, which is enough for a comment
  // written at the start of the run.
  for (const [pressed, opened] of [
    ['Youssef B.', 'profileScreen'],
    ['#fish', 'searchScreen'],
    [/^(now|\d+s|\d+m)$/, 'postThreadScreen'],
  ] as const) {
    await press(panel.getByText(pressed, {exact: true}).first(), page.getByTestId(opened))
    await panel.waitFor({state: 'detached'})
    await back(page)
    await page.getByTestId(opened).waitFor({state: 'detached'})
    // Kept from the button, the browser would scroll in search of it, and the post away.
    await page.getByTestId('tapCatch').waitFor({state: 'detached'})
    // Going to a screen has taken the panel away, so it is opened again for the next round.
    await post.getByTestId('replyBtn').tap()
    await panel.getByText('Look at this one').waitFor()
  }
  expect(problems).toEqual([])
  await close()
})

test('a sheet lies over the dialog that opened it, and a prompt over the sheet', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery?part=Dialogs',
  })
  // When several buttons bear the same name, the last in the document is taken.
  const press = (name: string) => page.getByRole('button', {name, exact: true}).last().tap()
  const dialog = 'stacked-dialog'
  const sheet = 'stacked-sheet'
  const prompt = 'confirmModal'
  await page.getByRole('button', {name: 'One over the other'}).scrollIntoViewIfNeeded()
  await press('One over the other')
  await press('Your shop')
  await poll(() => isInFront(page, sheet)).toBe(true)
  expect(await reachedBehind(page, sheet)).toEqual([])
  await press('Close the shop')
  await poll(() => isInFront(page, prompt)).toBe(true)
  expect(await reachedBehind(page, prompt)).toEqual([])

  // The order runs from the top of the pile to its bottom. Each layer must be gone before Escape
  // is pressed for the one below it.
  for (const id of [prompt, sheet, dialog]) {
    await back(page)
    await page.getByTestId(id).waitFor({state: 'detached'})
  }
  expect(problems).toEqual([])
  await close()
})

const DOT = 'R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'

/** Youssef answers the post about the harbour. */
async function commentWithPicture() {
  // Signs in first, since the upload and the new record need the token. The record then needs the
  // uploaded blob and the `uri` and `cid` of the post that it answers.
  const {handle, password} = sandbox.accounts.youssef
  const service = `${sandbox.settings.MIRVAK_SERVICE}/xrpc`
  const call = async (method: string, body: unknown, token?: string) => {
    // Bytes go out as they are, and anything else as JSON. Signing in passes no token, and so
    // sends no `Authorization` header.
    const isFile = body instanceof Uint8Array
    const answer = await fetch(`${service}/com.atproto.${method}`, {
      method: 'POST',
      headers: {
        'Content-Type': isFile ? 'image/gif' : 'application/json',
        ...(token && {Authorization: `Bearer ${token}`}),
      },
      body: isFile ? (body as BodyInit) : JSON.stringify(body),
    })
    return answer.json()
  }
  const {did, accessJwt} = await call('server.createSession', {identifier: handle, password})
  const {blob} = await call(
    'repo.uploadBlob',
    Uint8Array.from(Buffer.from(DOT, 'base64')),
    accessJwt,
  )
  const address = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/app.zudi.feed.getAuthorFeed`
  const found = await fetch(`${address}?actor=${sandbox.accounts.amina.did}&limit=100`)
  const {feed} = await found.json()
  // The post must be among the 100 that were asked for. If none begins with the text, reading
  // `.post` throws and the setup fails before a test runs.
  const {uri, cid} = feed.find(({post}: {post: {record: {text: string}}}) =>
    post.record.text.startsWith(HARBOUR),
  ).post
  // Facets count in bytes: “Look at this one ” takes 17, so “#fish” runs from 17 up to, but not
  // including, 22. Changing the text means changing these numbers. Root and parent are the same
  // post because this answers it directly.
  const record = {
    text: 'Look at this one #fish',
    facets: [
      {
        index: {byteStart: 17, byteEnd: 22},
        features: [{$type: 'app.zudi.richtext.facet#tag', tag: 'fish'}],
      },
    ],
    createdAt: new Date().toISOString(),
    reply: {root: {uri, cid}, parent: {uri, cid}},
    embed: {$type: 'app.zudi.embed.images', images: [{image: blob, alt: 'A small fish'}]},
  }
  const collection = 'app.zudi.feed.post'
  await call('repo.createRecord', {repo: did, collection, record}, accessJwt)
}
