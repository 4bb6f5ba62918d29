/*
 * Follows what a creator does beyond single posts: planning them, writing to a channel and asking
 * for a badge. The tests tap through the pages as one account, and reach into the sandbox for what
 * a phone can't do, such as letting a planned time come or ending somebody's channel from
 * elsewhere. All of them share one sandbox that is never reset, so each works on plans and
 * channels that the others leave alone. Double taps and lost answers are deliberate: each action
 * must still count once.
 */
import {afterAll, expect, test} from 'vitest'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const DAY = 24 * 3600_000

test('a post is planned for tomorrow at nine, stands on its day, and is out when its time has come', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'youssef'})
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: 'Your audience'}).tap()
  await page.getByTestId('toContentCalendar').tap()
  const tomorrow = new Date(Date.now() + DAY)
  const name = tomorrow.toLocaleDateString('en-GB', {
    weekday: 'long',
    day: 'numeric',
    month: 'long',
  })
  // If tomorrow is the first, it lies beyond the month that the calendar opens with.
  const isNextMonth = tomorrow.getDate() === 1
  if (isNextMonth) await page.getByRole('button', {name: 'Next month'}).tap()
  // Finds the day with or without a count behind its name, as the label changes once something is
  // planned.
  const day = page.getByRole('button', {name: new RegExp(`^${name}(, \\d+ posts?)?$`)}).first()
  const countOf = async () =>
    Number(/, (\d+) post/.exec((await day.getAttribute('aria-label'))!)?.[1])
  await day.tap()
  await page.getByTestId('planForDay').waitFor()
  // A day without posts has no number in its label, and `countOf` gives NaN. That becomes 0 here,
  // so the sum expected below is 1.
  const before = (await countOf()) || 0
  await page.getByTestId('planForDay').tap()
  await page.getByTestId('planText').fill('Nine o’clock, warm bread with @amina.mirvak.test')
  // Two quick taps must make one plan: a day that had 2 has to show 3 afterwards, not 4.
  await page.getByTestId('planPost').dblclick()
  await page.getByText('The post is planned').waitFor()
  await expect.poll(countOf).toBe(before + 1)

  const row = page.locator('[data-testid^="plan-plan-"]').filter({hasText: 'warm bread'})
  expect(await row.textContent()).toContain('09:00')
  // Takes only the first 'plan-' away: 'plan-plan-x' becomes 'plan-x', which is the id that the
  // sandbox knows.
  const id = (await row.getAttribute('data-testid'))!.slice('plan-'.length)
  // Makes the planned time come now, instead of waiting until tomorrow.
  await sandbox.plans.comes(id)
  await close()

  const profile = await openPhone(sandbox, {as: 'lea', path: '/profile/youssef.mirvak.test'})
  await profile.page.getByText('warm bread').first().waitFor()
  expect([...problems, ...profile.problems]).toEqual([])
  await profile.close()
}, 120_000)

test('a planned post that is posted now is planned no more', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'youssef'})
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: 'Your audience'}).tap()
  await page.getByTestId('toPlannedPosts').tap()
  const row = page.locator('[data-testid^="plan-plan-"]').filter({hasText: 'Sardines at noon'})
  // Stops at the open composer, as the two uses end differently: the first is discarded, the
  // second is posted. The menu is looked for from the row's parent, since its button is not inside
  // the row.
  const postNow = async () => {
    await row.locator('..').getByRole('button', {name: 'More about this planned post'}).tap()
    await page.getByText('Post now').tap()
    await page.getByTestId('composerPublishBtn').waitFor()
  }
  const statusOf = () => sandbox.plans.find('plan-youssef-1')?.row.status
  await postNow()
  // It can't go out by itself while it is in the composer.
  expect(statusOf()).toBe('draft')
  await page.getByText('This post is a draft until it is out.').waitFor()
  await page.getByTestId('composerCloseButton').tap()
  await page.getByRole('button', {name: 'Discard'}).click()
  // Works again after the discard, so giving up in the composer must have left the plan in the
  // list.
  await postNow()
  await page.getByTestId('composerPublishBtn').tap()
  await row.waitFor({state: 'detached'})
  const {did} = sandbox.accounts.youssef
  // Reads the newest record from the writer's own repository, so the post is known to be out and
  // not just gone from the list.
  const path = `com.atproto.repo.listRecords?repo=${did}&collection=app.zudi.feed.post&limit=1`
  const {records} = await callsTo(sandbox).xrpc(path)
  expect(records[0].value.text).toBe('Sardines at noon, until they are gone.')
  expect(problems).toEqual([])
  await close()
}, 120_000)

test('a plan whose time comes while it is changed can be kept as a new one', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: 'Your audience'}).tap()
  await page.getByTestId('toPlannedPosts').tap()
  await page.getByTestId('plan-plan-amina-1').tap()
  await page.getByTestId('planText').fill('The kiln stays closed')
  // The plan goes out while its old text is being changed, so the first save comes too late to
  // change it. The page says so and keeps the new text, and only the second tap plans it again.
  await sandbox.plans.comes('plan-amina-1')
  await page.getByTestId('planPost').tap()
  await page.getByText('What you save now is a new one').waitFor()
  await page.getByTestId('planPost').tap()
  await page.getByText('The post is planned').waitFor()
  const kept = sandbox.plans.of(sandbox.accounts.amina.did)
  expect(kept.find(({text}) => text === 'The kiln stays closed')?.status).toBe('scheduled')
  await close()
}, 120_000)

test('what is written in a channel reaches who joins it by its link, and each reader counts once', async () => {
  const link = '/channel/channel-youssef'
  const owner = await openPhone(sandbox, {as: 'youssef'})
  await owner.page.getByTestId('v1Seat-you').tap()
  await owner.page.getByRole('button', {name: 'Your audience'}).tap()
  await owner.page.getByTestId('toChannels').tap()
  const channel = owner.page.getByTestId('channel-channel-youssef')
  await channel.tap()
  await owner.page.getByTestId('channelMessage').fill('Octopus, while it lasts')
  // The message is stored, but the writer never hears of it, as if the network had gone between
  // the request and its answer.
  sandbox.faults.next('*/messages', {lose: true, method: 'POST'})
  // Reading is cut off as well, and for as long as it takes. Otherwise the page could find the
  // message by itself and the failure would not show.
  sandbox.faults.next('*/messages', {drop: true, method: 'GET', times: Number.POSITIVE_INFINITY})
  await owner.page.getByTestId('sendMessage').tap()
  await owner.page.getByText('We can’t reach the network').first().waitFor()
  sandbox.faults.clear()
  // The message is there by now, and the same one is still in the field.
  const reopen = async () => {
    await owner.page.getByTestId('broadcastChannel').getByRole('button', {name: 'Back'}).tap()
    await channel.tap()
  }
  await reopen()
  const message = owner.page
    .locator('[data-testid^="message-"]')
    .filter({hasText: 'Octopus, while'})
  await message.waitFor()
  expect(await owner.page.getByTestId('channelMessage').inputValue()).toContain('Octopus')
  // Sends the text that was already stored, and twice at that. The count below must still be 1, so
  // a repeated message has to be recognised as the same one.
  await owner.page.getByTestId('sendMessage').dblclick()
  await expect.poll(() => owner.page.getByTestId('channelMessage').inputValue()).toBe('')
  expect(await message.count()).toBe(1)
  // The writer has the channel open, and is not counted as a reader.
  expect(await message.getByTestId('readCount').textContent()).toBe('0')

  const reader = await openPhone(sandbox, {as: 'lea', path: link})
  expect(await reader.page.getByText('Octopus').count()).toBe(0)
  // The join takes place but its answer is lost, and the double tap asks for it again. The reader
  // must get in regardless.
  sandbox.faults.next('*/join', {lose: true})
  await reader.page.getByTestId('joinChannel').dblclick()
  await reader.page.getByText('Octopus, while it lasts').waitFor()
  // Reads the same message a second time. The writer must still see 1 and not 2 further down.
  await reader.page.reload()
  await reader.page.getByText('Octopus, while it lasts').waitFor()

  await reopen()
  await expect.poll(() => message.getByTestId('readCount').textContent()).toBe('1')
  await owner.page.getByText('13 members').waitFor()

  // Whoever has it open sees what is written, and that the channel is gone, without pulling.
  await owner.page.getByTestId('channelMessage').fill('The octopus is gone')
  await owner.page.getByTestId('sendMessage').tap()
  await reader.page.getByText('The octopus is gone').waitFor()
  const calls = callsTo(sandbox)
  const place = '/api/v1/creator/broadcast/channels/channel-youssef'
  // The channel is ended by a call of its own and not on the owner's page, so the open page of the
  // reader can learn of it only from the server.
  await calls.ask(place, {token: await calls.backendToken('youssef'), method: 'DELETE'})
  await reader.page.getByText('This channel does not exist').waitFor()
  await Promise.all([owner.close(), reader.close()])
}, 120_000)

test('who only reads channels finds at once those that they joined', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'ines'})
  await page.getByTestId('v1Seat-you').tap()
  // An account that only reads has this button on its page, where the tests for creators go
  // through 'Your audience'.
  await page.getByRole('button', {name: 'Channels'}).tap()
  await page.getByTestId('channel-channel-salma').waitFor()
  await close()
})

test('a channel that ended while it was open has left the list behind it, too', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef'})
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: 'Your audience'}).tap()
  await page.getByTestId('toChannels').tap()
  await page.getByRole('tab', {name: 'Joined'}).tap()
  // Somebody else's channel, since the one that belongs to Youssef was deleted by an earlier test.
  const channel = page.getByTestId('channel-channel-amina')
  await channel.tap()
  await page.getByTestId('broadcastChannel').waitFor()
  const {ask, backendToken} = callsTo(sandbox)
  const place = '/api/v1/creator/broadcast/channels/channel-amina'
  await ask(place, {token: await backendToken('amina'), method: 'DELETE'})
  await page.getByText('This channel does not exist').waitFor()
  await page.keyboard.press('Escape')
  // The list was loaded before the channel ended, so it has to drop the row without being opened
  // anew.
  await expect.poll(() => channel.count()).toBe(0)
  await close()
})

test('a badge is asked for once, and the page tells how that stands from then on', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef'})
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: 'Your audience'}).tap()
  await page.getByTestId('toBadge').tap()
  // Sent with nothing chosen, to see that the page asks for a badge first.
  await page.getByTestId('sendBadgeRequest').tap()
  await page.getByText('Choose a badge.').waitFor()
  await page.getByTestId('badge-business').tap()
  await page.getByTestId('badgeCategory').tap()
  await page.getByRole('listitem', {name: 'Food & Cooking'}).tap()
  await page.getByTestId('badgeWhy').fill('People look for my kitchen, and find three others.')
  await page.getByTestId('sendBadgeRequest').dblclick()
  await page.getByTestId('badgeStatus').getByText('Waiting').waitFor()
  // Leaves and comes back, so that the status has to come from the request that was made, and not
  // from what the page remembers of the tap.
  await page.getByRole('button', {name: 'Back'}).first().tap()
  await page.getByTestId('toBadge').tap()
  await page.getByTestId('badgeStatus').getByText('Waiting').waitFor()
  await close()
}, 120_000)
