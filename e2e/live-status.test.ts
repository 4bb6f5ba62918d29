/*
 * Checks two things a profile can say about lives: a link to one running elsewhere, and one
 * planned for later. Buttons that write are pressed twice in quick succession, and `countOf` or
 * the number of entries shown tells whether that did the thing once. The sandbox is shared, so its
 * request log grows through the file, while faults are cleared before each test.
 */
import {afterAll, beforeEach, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
const {kenza} = sandbox.accounts
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Counts by the end of the path, so "putRecord" matches whatever stands before "repo.putRecord".
 * The number runs from the opening of the sandbox.
 */
const countOf = (method: string) =>
  sandbox.requests.filter(one => one.method === 'POST' && one.path.endsWith(`repo.${method}`))
    .length

test('who is live elsewhere corrects the link, and ends it once', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'kenza', path: `/profile/${kenza.handle}`})
  const face = page.getByTestId('profileHeaderAviButton')
  const link = page.getByTestId('liveLink')
  const save = page.getByTestId('saveLiveStatus')
  await face.tap()
  await link.fill('example.com/kenza')
  await page.getByText('You can link a live from these services: Twitch, YouTube').waitFor()
  // The address is well formed but belongs to neither service named, so it cannot be saved.
  expect(await save.isDisabled()).toBe(true)
  await link.fill('youtube.com/watch?v=kenza')
  await page.getByTestId('liveLinkPreview').getByText('youtube.com').waitFor()
  await save.dblclick()
  await link.waitFor({state: 'detached'})
  expect(countOf('putRecord')).toBe(1)

  await face.tap()
  expect(await link.inputValue()).toBe('https://youtube.com/watch?v=kenza')
  // What fails says nothing about the link.
  sandbox.faults.next('com.atproto.repo.deleteRecord', {status: 500})
  const end = page.getByTestId('endLiveStatus')
  await end.tap()
  await page.getByText('The service is having trouble').waitFor()
  await page.getByTestId('liveLinkPreview').waitFor()
  // Taken after the refused attempt, so that attempt does not matter to the sum: from 1, the
  // double press must lead to 2, not 3.
  const before = countOf('deleteRecord')
  await end.dblclick()
  await link.waitFor({state: 'detached'})
  expect(countOf('deleteRecord')).toBe(before + 1)
  await expect.poll(() => page.getByTestId('profileHeader').getByText('LIVE').count()).toBe(0)
  await close()
}, 60_000)

test('a live is planned once, and called off', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByRole('tab', {name: 'Explore', exact: true}).tap()
  await page.getByTestId('storiesTrayCreate').tap()
  await page.getByTestId('viewfinder').waitFor()
  await page.getByRole('tab', {name: 'Live', exact: true}).last().tap()
  await page.getByTestId('spineShutter').tap()
  await page.getByTestId('liveLater').tap()
  await page.getByTestId('plannedTitle').fill('Harira for a crowd')
  await page.getByTestId('savePlannedLive').dblclick()
  await page.getByTestId('planLiveDialog').waitFor({state: 'detached'})
  const planned = page.getByTestId('scheduleScreen').getByText('Harira for a crowd')
  await expect.poll(() => planned.count()).toBe(1)
  await page.getByText('Cancel the live', {exact: true}).tap()
  // The question repeats the words of the button that raised it; `last()` takes the one later in
  // the document.
  await page.getByRole('button', {name: 'Cancel the live', exact: true}).last().tap()
  await expect.poll(() => planned.count()).toBe(0)
  await close()
}, 60_000)
