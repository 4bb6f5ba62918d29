/*
 * Takes one table from an invite to a running match, then mutes, reports and blocks the other
 * player in turn. There is one phone: the friend's part is played through `tables`, on the
 * sandbox's side. Before the next step, the person's sheet must have closed by itself.
 */
import {afterAll, expect, test} from 'vitest'
import {open} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
Object.assign(sandbox.settings, {APPLICATION_ID: 'com.mirvak.games'})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}
const {youssef} = sandbox.accounts
const tables = sandbox.sigTables

test('a friend of the list is asked to play; muted, reported or blocked, the table goes on', async () => {
  const {page} = await openPhone(sandbox, {
    as: 'amina',
    path: '/games/voz',
    width: 844,
    height: 390,
  })
  await page.getByTestId('sigMyProfile').tap(SLOW)
  await page.getByTestId('sigSettingsFriends').tap(SLOW)
  // From his profile as from the list, nothing stays open over the table.
  const friend = page.getByTestId(`sigFriend-${youssef.did}`)
  await friend.waitFor(SLOW)
  const invite = page.getByTestId('sigPersonInvite')
  await open(friend, invite)
  await invite.tap(SLOW)
  await page.getByTestId(`sigInvited-${youssef.did}`).waitFor(SLOW)

  // The app opened this table with a code of its own, so it is found as the one that didn't come
  // with the sandbox.
  const {code} = [...tables.all.values()].find(({isSeeded}) => !isSeeded)!
  tables.visit(youssef.did, code)
  await page.getByTestId(`sigSeatRow-${youssef.did}`).waitFor(SLOW)
  await page.getByTestId('sigStartMatch').tap()
  await page.getByTestId('sigBoard').waitFor(SLOW)
  await page.waitForTimeout(1000)
  const openHim = () => page.getByTestId('sigFace-1').tap({...SLOW, force: true})
  // Waits for the sheet to go, or the next tap on the face could land on it.
  const isBack = () => page.getByTestId('sigPersonSheet').waitFor({...SLOW, state: 'detached'})

  await openHim()
  await page.getByTestId('sigPersonMute').tap(SLOW)
  await isBack()
  tables.says(youssef.did, code, 'clap')
  // Nothing marks a clap that is held back, so it gets half a second to show before the count.
  await page.waitForTimeout(500)
  expect(await page.getByTestId('sigBurst-clap').count()).toBe(0)

  await openHim()
  await page.getByTestId('sigPersonReport').tap(SLOW)
  await page.getByTestId('sigReport-cheating').tap(SLOW)
  await isBack()
  const report = sandbox.requests.find(({path}) => path.endsWith('/games/reports'))
  expect(report?.body).toEqual({did: youssef.did, reason: 'cheating', game: 'sig', code})
  // The thanks lie over the far faces for a moment.
  await page.getByText(/^Thank you/).waitFor({...SLOW, state: 'detached'})

  await openHim()
  await page.getByTestId('sigPersonBlock').tap(SLOW)
  await page.getByTestId('noticeCard').getByText('Block', {exact: true}).tap(SLOW)
  await page.getByText(/is blocked$/).waitFor(SLOW)
  await isBack()
  // Asked of the sandbox's table, not the screen: blocking him hasn't ended the match.
  expect(tables.get(code).phase).toBe('playing')
})
