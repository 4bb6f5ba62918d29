/*
 * Plays through the games page as a player and as a guest: invites, open rooms, choosing friends,
 * and lists that fail to load. Tests change rooms, invites and faults directly in the sandbox,
 * then wait for the page to follow, and look into the sandbox again for rooms and messages that
 * taps have caused. Each test has a sandbox of its own, so counts of rooms and requests start
 * afresh.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {reopen} from './app'
import {press} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(() => closeBrowser())

/**
 * The lists that are made to fail together, so that no room or table can reach the page from
 * another of them.
 */
const LISTS = ['/api/v1/mariass/tables', '/api/v1/games/rooms', '/api/v1/streams/rooms/live']

/** What strangers ask waits with the requests, and not among the games. */
async function acceptTarik() {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  const {data} = await ask('/api/v1/chat/convo/list?status=request', {token})
  // The conversation is found by its member, as its id is not known beforehand. Without a match
  // the destructuring throws, and the test ends here rather than at a missing invite.
  const {id} = data.convos.find(({members}: {members: {did: string}[]}) =>
    members.some(({did}) => did === sandbox.accounts.tarik.did),
  )
  await ask(`/api/v1/chat/convo/${id}/accept`, {token, body: {}})
}

/**
 * An element that isn't visible has no box, so this is for what has already been waited for.
 * Smaller values are higher up.
 */
const top = async (page: Page, id: string) => (await page.getByTestId(id).boundingBox())!.y

test('who waits stands first, a room that opens rises into the list, and joining takes the card away', async () => {
  await acceptTarik()
  // With Tarik's request accepted and these invites gone, the button below has to count three.
  sandbox.sigTables.invites.clear()
  const {page, close} = await openPhone(sandbox, {as: 'amina', width: 360, height: 640})
  await page.getByLabel('You', {exact: true}).click()
  await page.getByRole('button', {name: 'Play, 3 invites'}).click()
  const join = page.getByRole('button', {name: /^Join .*: Mariass$/}).first()
  await join.waitFor()
  await page.getByTestId('room-SAND24').waitFor()
  // Both are seen at once on a small phone, without the bar over them.
  await expect.poll(() => top(page, 'room-SAND24')).toBeLessThan(600)
  expect((await join.boundingBox())!.y).toBeLessThan(await top(page, 'room-DUNE55'))

  // Opened on the server, with no tap in the page: the list has to take up the room, and later
  // drop it, by itself within 16 seconds.
  const code = sandbox.rooms.openAs(sandbox.accounts.youssef.did)
  await page.getByTestId(`room-${code}`).waitFor({timeout: 16_000})
  // The server ends it: nobody is led to a room that is gone.
  sandbox.rooms.end(code, 'gone')
  await page.getByTestId(`room-${code}`).waitFor({state: 'detached', timeout: 16_000})

  // What has just changed takes no tap yet.
  await page.waitForTimeout(700)
  // Of two quick taps the second does not meet the invite that comes up.
  const away = page.getByTestId(/^dismiss-/).last()
  // The place is measured once, so both taps hit the same spot even if another invite has moved
  // there. Locating the button anew would follow the invite instead. Nine points in from the
  // corner lands on the button.
  const {x, y} = (await away.boundingBox())!
  await page.touchscreen.tap(x + 9, y + 9)
  await page.waitForTimeout(120)
  await page.touchscreen.tap(x + 9, y + 9)
  await page.waitForTimeout(500)
  const dud = page.getByRole('button', {name: /^Join .*: Dud$/}).first()
  // This invite belongs to the room DUNE55, whose guests are read from the sandbox below.
  await dud.dblclick()
  const {did} = sandbox.accounts.amina
  const guests = () => sandbox.rooms.all.get('DUNE55')?.guests.map(guest => guest.did)
  await expect.poll(guests).toContain(did)
  await reopen(page, '/games')
  await join.waitFor()
  // Of three invites one was dismissed and one joined, which leaves one. Had the second quick tap
  // counted, none would be left.
  expect(await page.getByTestId(/^dismiss-/).count()).toBe(1)
  await close()
}, 60_000)

test('a friend’s table in the games edition waits here, too, and one sits down there', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games'})
  // An invite that comes after the others stands below them.
  await page.getByRole('button', {name: '1 more'}).tap()
  await press(page.getByTestId(/^join-invite-/), () => page.getByTestId('turnThePhone').isVisible())
  // Wider than high, as when the phone is turned, which is what the notice asked for before the
  // table is shown.
  await page.setViewportSize({width: 844, height: 390})
  await page.getByTestId('sigTable').getByText('TEAA').waitFor()
  await close()
})

test('a game begins with the friends who were chosen, three at most', async () => {
  const {amina} = sandbox.accounts
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games'})
  // The bar that has made room is out of the keyboard's reach, too.
  await page.getByTestId('openLeaderboard').focus()
  await page.keyboard.press('Tab')
  expect(await page.evaluate(() => document.activeElement === document.body)).toBe(true)

  await page.getByTestId('friends-sig').click()
  const people = page.getByRole('checkbox')
  // Places count from zero, so this waits for the fourth friend, the one who must become
  // unavailable once three are chosen.
  await people.nth(3).waitFor()
  for (const place of [0, 1, 2]) await people.nth(place).click()
  expect(await people.nth(3).isDisabled()).toBe(true)
  // Taking one of the three away frees the fourth again and leaves two chosen, hence the two
  // messages expected at the end.
  await people.nth(1).click()
  expect(await people.nth(3).isDisabled()).toBe(false)
  await page.getByTestId('gamesFriendsSend').dblclick()
  await page.getByTestId('gamesFriendsSheet').waitFor({state: 'detached'})
  const hers = () => [...sandbox.rooms.all.values()].filter(({host}) => host === amina.did)
  // Sending was tapped twice, but one room is all that may be opened.
  await expect.poll(() => hers().length).toBe(1)
  // Matches a post to one conversation: "/messages/abc" counts, "/messages/abc/read" does not.
  const sent = () =>
    sandbox.requests.filter(
      ({method, path}) => method === 'POST' && /\/messages\/[^/]+$/.test(path),
    )
  await expect.poll(() => sent().length).toBe(2)
  await close()
})

test('Ronda begins as a live, and an invite that was refused is told and sent again', async () => {
  const {youssef} = sandbox.accounts
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games'})
  await page.getByTestId('friends-ronda').click()
  await page.getByTestId(`gamesFriendsPerson-${youssef.did}`).click()
  // Refuses the first message alone, so the live itself begins and the invite is left to be sent
  // again.
  sandbox.faults.next('*/messages/*', {method: 'POST', status: 500})
  await page.getByTestId('gamesFriendsSend').click()
  await page.getByRole('button', {name: 'Send the invites again'}).tap({timeout: 30_000})
  await page.getByTestId('liveTools').tap()
  await page.getByTestId('tool-invite').tap()
  await page.getByRole('button', {name: /^Sent: Youssef/}).waitFor()
  await close()
}, 60_000)

test('what could not be loaded is asked for again; a guest plays alone', async () => {
  // So many refusals outlast any retries the page makes by itself; they end when the faults are
  // cleared, before the tap on retry.
  for (const path of LISTS) sandbox.faults.next(path, {status: 500, times: 99})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games'})
  await page.getByTestId('roomsRetry').waitFor({timeout: 20_000})
  await page.getByTestId('play-sig').waitFor()
  sandbox.faults.clear()
  await page.getByTestId('roomsRetry').click()
  await page.getByTestId('room-SAND24').waitFor()
  await close()

  const guest = await openPhone(sandbox, {path: '/games'})
  await guest.page.getByTestId('play-sig').waitFor()
  // Counting does not wait, so the play button is awaited first. Otherwise zero could just mean
  // that the page was still empty.
  expect(await guest.page.getByTestId('friends-sig').count()).toBe(0)
  await guest.page.getByTestId('gamesSignIn').click()
  await guest.page.getByText('Sign in').first().waitFor()
  await guest.close()
}, 60_000)
