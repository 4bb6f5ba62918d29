/*
 * Browses the library by finger: filtering by author, following one, and loading a further page
 * after a failure. Each test opens its own sandbox, so neither the follow nor the faults reach the
 * other. A drag leaves the finger down until `lift` is called, so the two go in pairs.
 */
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

test('from everything in the library to one author, and to whom one follows', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/library'})
  const {drag, lift} = await finger(page)
  const kiln = page.getByTestId('libraryDocument-kiln')
  const chip = page.getByTestId('libraryBy-omar-tazi')
  await page.getByTestId('continue-train').waitFor()
  await drag([195, 700], [195, 150])
  await lift()
  await kiln.waitFor()
  await chip.tap()
  await page.getByTestId('libraryDocument-goat').waitFor()
  // This count doesn't wait, so it comes after the other author's text has appeared and the filter
  // has taken hold. A second tap on the same chip brings the first text back.
  expect(await kiln.count()).toBe(0)
  await chip.tap()
  await kiln.waitFor()

  await page.getByTestId('toLibraryBrowse').tap()
  await page.getByTestId('libraryAuthor-kenza-amrani').tap()
  const follow = page.getByTestId('followAuthor')
  await follow.tap()
  await expect.poll(() => follow.innerText()).toBe('Following')
  // Two screens were opened on the way, the list of authors and the author, so it takes two steps
  // back.
  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')
  await page.getByTestId('toLibraryProfile').tap()
  await page.getByText('Kenza Amrani').last().waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a page of the library that could not be loaded comes when it is asked for again', async () => {
  sandbox.faults.next('/api/v1/library/documents', {status: 503, query: {cursor: ''}, times: 9})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/library'})
  const {drag, lift} = await finger(page)
  const again = page.getByRole('button', {name: 'Load the next page again'})
  await page.getByTestId('continue-train').waitFor()
  // How many drags lead to the end of the list isn't fixed. The poll drags 600 points at a time
  // until the button shows.
  await expect
    .poll(async () => {
      await drag([195, 700], [195, 100])
      await lift()
      return again.isVisible()
    })
    .toBe(true)
  // Cleared before the tap, or the new request could fail as well.
  sandbox.faults.clear()
  await again.tap()
  await again.waitFor({state: 'detached'})
  await page.getByTestId('libraryDocument-tar').waitFor()
  await close()
})
