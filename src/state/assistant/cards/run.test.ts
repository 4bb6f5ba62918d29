/*
 * Dismisses two cards of the same content, of which just one has a lost answer on record, and
 * checks that the warning toast comes for that one alone.
 */
import {i18n} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import {cardRun, noteAnswered} from '@/state/assistant/card-runs'
import {dismissCard} from './run'

i18n.loadAndActivate({locale: 'en', messages: {}})
/**
 * vi.mock is lifted above the imports, so the spy its factory uses has to be hoisted with it.
 */
const show = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/toasts', () => ({show, showError: vi.fn()}))

test('a card that is sent away after a lost answer says that it may have been done', () => {
  const [asked, lost] = [{type: 'proposal'}, {type: 'proposal'}]
  noteAnswered(cardRun(lost).requestKey, false)
  dismissCard(asked)
  expect(show).not.toHaveBeenCalled()
  dismissCard(lost)
  expect(show).toHaveBeenCalledWith(
    expect.stringContaining('may have been done'),
    expect.anything(),
  )
  expect(cardRun(lost).outcome.get().state).toBe('dismissed')
})
