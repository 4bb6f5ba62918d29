/*
 * Checks against a sandbox server which similar posts come back and in what order, and that empty
 * words ask for nothing. Each test sets `text` before it opens the app, because the hook reads it
 * while drawing. Faults are cleared before each test, so a planned answer left over from one can't
 * reach the next.
 */
import {waitFor} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {useSimilarPosts} = await import('./similar')

beforeEach(() => sandbox.faults.clear())
afterEach(closeApp)
afterAll(() => sandbox.close())

let text = ''
function useTea() {
  useBackend()
  return useSimilarPosts({text})
}

test('posts like the words, in the order of the answer; those that are gone are left out', async () => {
  text = 'tea'
  const app = await openApp(sandbox.accounts.amina, useTea)
  await waitFor(() => expect(app.now.isSuccess).toBe(true))
  const uris = app.now.data!.map(({uri}) => uri)
  expect(uris.length).toBeGreaterThan(2)
  await closeApp()

  const turned = [...uris].reverse()
  const gone = `${uris[0]}gone`
  // The known addresses backwards, then 31 made by lengthening a known one. The turned order shows
  // that the result follows the answer and has no order of its own.
  const many = [...turned, gone, ...Array.from({length: 30}, (_, at) => `${gone}${at}`)]
  sandbox.faults.next('*/search/similar', {status: 200, body: {success: true, data: {uris: many}}})
  // Other words make another query key, so what was kept for tea can't stand in for the planned
  // answer.
  text = 'tea again'
  const again = await openApp(sandbox.accounts.amina, useTea)
  await waitFor(() => expect(again.now.isSuccess).toBe(true))
  expect(again.now.data!.map(({uri}) => uri)).toEqual(turned)
})

test('nothing is asked for without words', async () => {
  text = ''
  const app = await openApp(sandbox.accounts.amina, useTea)
  expect(app.now.fetchStatus).toBe('idle')
})
