/*
 * Renders the end panel against a sandbox server and checks that the score puts the viewer's own
 * side first, while an onlooker reads it in the order of the sides.
 */
import {render, screen} from '@testing-library/react'
import {afterAll, expect, test} from 'vitest'
import type {RondaView} from '@/lib/ronda/view'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
/**
 * These imports are dynamic because static ones would be evaluated before the settings global
 * above is assigned.
 */
const {App, closeApp} = await import('@/state/queries/testing')
const {MatchEnd} = await import('./MatchEnd')
afterAll(() => sandbox.close())

test.each([
  ['the host', {us: 0, watching: false}, '39 : 41'],
  ['a guest', {us: 1, watching: false}, '41 : 39'],
  ['somebody who looks on', {us: 0, watching: true}, '39 : 41'],
])('the score is told from where one sits: %s', async (_, who, words) => {
  const view = {winner: 1, scores: [39, 41], hand: {piles: [[], []]}} as unknown as RondaView
  const sides = ['Amina', 'Youssef'].map(name => ({name, ink: 'red'}))
  render(
    <App>
      <MatchEnd view={view} sides={sides} width={360} {...who} />
    </App>,
  )
  expect((await screen.findByText(/ : /)).textContent).toContain(words)
  closeApp()
})
