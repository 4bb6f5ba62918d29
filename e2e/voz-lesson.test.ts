/*
 * Plays the first turn of a lesson on a small phone, from the lobby to the rival's answer, waiting
 * for the coach's words after the throw and each later step, and then leaves.
 */
import {afterAll, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
Object.assign(sandbox.settings, {APPLICATION_ID: 'com.mirvak.games'})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('a beginner throws, reads, picks a piece and walks it, as the coach says', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'youssef',
    path: '/games',
    width: 640,
    height: 360,
  })
  await page.getByTestId('sigLobbyPlay-lesson').click({timeout: 20_000})
  const coach = page.getByTestId('sigCoach')
  await coach.getByText('Tap the eight sticks').waitFor()
  await page.getByTestId('sigThrow').click()
  // The sticks stay on the sand while they are read.
  await coach.getByText('Count the bare sticks').waitFor()
  const piece = page.locator('[data-testid^="sig-piece-"]').last()
  await piece.click({force: true})
  await coach.getByText('where it may go: 5').waitFor()
  // A click refuses a locator with several matches, so this also proves that the picked piece has
  // exactly one landing.
  await page.locator('[data-testid^="sig-to-"]').click({force: true})
  await coach.getByText('Your rival has moved').waitFor({timeout: 15_000})
  // A lesson is no match to come back to.
  await page.getByTestId('sigLeaveMatch').click()
  await page.getByTestId('sigLobby').waitFor()
  // `count()` doesn't wait: without the lobby standing first, a zero would prove nothing.
  expect(await page.getByTestId('sigLobbyResume').count()).toBe(0)
  expect(problems).toEqual([])
  await close()
})
