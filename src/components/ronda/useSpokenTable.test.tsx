/*
 * Feeds batches of events to `useSpokenTable` and checks what is announced: a dealt table and the
 * plays of the other seat are, while a deal without table cards and the player's own play are not.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {expect, test} from 'vitest'
import type {RondaEvent, RondaPlay} from '@/lib/ronda/types'
import {preview} from '@/platform/preview'
import {useSpokenTable} from './useSpokenTable'

// With an empty catalogue Lingui falls back to the messages in the source, which the expectations
// quote.
i18n.loadAndActivate({locale: 'en', messages: {}})
const wrapper = ({children}: {children: ReactNode}) => (
  <I18nProvider i18n={i18n}>{children}</I18nProvider>
)

test('who doesn’t see the table hears what the others do, and not their own cards again', () => {
  const nameOf = (seat: number) => ['You', 'Lea'][seat]
  const initialProps = {seq: 0, list: [] as RondaEvent[]}
  const {rerender} = renderHook(events => useSpokenTable({events, self: 0, nameOf}), {
    wrapper,
    initialProps,
  })
  let seq = 0
  // Each batch gets a new `seq`, and `splice` empties the list, so a call returns just what its
  // own batch added.
  const hear = (...list: RondaEvent[]) => {
    rerender({seq: ++seq, list})
    // Strips the invisible Unicode isolates that can surround inserted text, so that plain strings
    // compare equal.
    return preview.announced.splice(0).map(text => text.replace(/[\u2068\u2069]/g, ''))
  }
  const play = (seat: number, capture: RondaPlay['capture']): RondaEvent => ({
    type: 'play',
    play: {seat, card: 'O7', capture, points: 0},
    before: [],
    lastOfDeal: false,
  })
  const caught = {taken: ['C7', 'E10'], stolen: [], from: null, darba: 1, missa: false} as const
  const deal = {type: 'deal', no: 1, deal: 1, dealer: 1, size: 3} as const

  const table = 'On the table: Ace of oros, Rey of copas'
  expect(hear({...deal, table: ['O1', 'C12']})).toEqual([table])
  expect(hear({...deal, deal: 2, table: []})).toEqual([])
  expect(hear(play(0, caught))).toEqual([])
  expect(hear(play(1, null))).toEqual(['Lea: 7 of oros'])
  expect(hear(play(1, caught))).toEqual(['Lea: 7 of oros. Takes 2 cards · Darba +1'])
})
