/*
 * Runs the real `SigScreen` against a mocked lobby and a mocked match, to test what "Again" does.
 * The lobby is reduced to two buttons, one for the lesson and one for sitting down at a house
 * table. The mocked match records the games it is given in `played`, which the tests read
 * afterwards. Saved matches go through the real store, so a test that writes one has to clear it.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {newSigGame} from '@/lib/voz/engine/engine'
import {houseTablesOf, type SigHouseTable} from '@/lib/voz/house-tables/tables'
import {SIG_ONE_ON_ONE} from '@/lib/voz/seats/table'
import {getSavedSig, saveSig} from '@/state/voz/saved'
import {getSigSettings} from '@/state/voz/settings'
import type {LobbyActions} from './lobby/actions'
import type {LocalSigGame} from './local-game'
import {SigScreen} from './SigScreen'

vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  // Just this hook is replaced, since no navigator surrounds the screen here; the rest of the
  // module stays real.
  useIsFocused: () => true,
}))
vi.mock('@/state/shell/navigation/go-back', () => ({useGoBack: () => () => {}}))
vi.mock('@/state/people/useCurrentAccountProfile', () => ({
  useCurrentAccountProfile: () => undefined,
}))
vi.mock('@/components/voz/online/useSigHomeOnline', () => ({useSigHomeOnline: () => null}))
vi.mock('./VozSheets', () => ({VozSheets: () => null}))
interface Lobby {
  actions: LobbyActions
  onSitDown: (table: SigHouseTable, isWanted: () => boolean) => Promise<void>
}
// Calls the same callbacks as a real lobby would. The house table comes from fixed arguments, and
// the wish to sit down is never withdrawn.
vi.mock('./lobby/LobbyView', () => ({
  LobbyView: ({actions, onSitDown}: Lobby) => (
    <>
      <button type="button" onClick={actions.lesson}>
        Learn
      </button>
      <button type="button" onClick={() => onSitDown(houseTablesOf(2_900_000, 1)[0], () => true)}>
        Sit
      </button>
    </>
  ),
}))
/**
 * Vitest lifts `vi.mock` above this line. That works because the mock touches `played` when it
 * renders, not when it is set up.
 */
let played: LocalSigGame[] = []
vi.mock('./LocalMatch', () => ({
  LocalMatch: (props: {game: LocalSigGame; onAgain: () => void; onLeave: () => void}) => {
    // Compared by identity with the last entry, so a new render of the same game adds nothing and
    // the length counts games, not renders.
    if (played.at(-1) !== props.game) played.push(props.game)
    return (
      <>
        <button type="button" onClick={props.onAgain}>
          Again
        </button>
        <button type="button" onClick={props.onLeave}>
          Leave
        </button>
      </>
    )
  },
}))

// `I18nProvider` renders nothing until a locale is active; an empty catalogue is enough for that.
i18n.loadAndActivate({locale: 'en', messages: {}})
// The list starts empty for each test, and the window is wider than it is high.
beforeEach(() => {
  played = []
  Object.assign(window, {innerWidth: 844, innerHeight: 390})
})
afterEach(cleanup)

const seats = [
  {team: 0, house: false},
  {team: 1, house: true},
] as const
const open = () =>
  render(
    <I18nProvider i18n={i18n}>
      <SigScreen home />
    </I18nProvider>,
  )

test('a lesson that is played to its end, and begun again, leaves the match alone that waits', async () => {
  saveSig({
    key: 7,
    state: newSigGame({seats: [...seats]}),
    names: ['You', 'Salka'],
    me: 0,
    settings: getSigSettings(),
    table: SIG_ONE_ON_ONE,
    sideNames: null,
    savedAt: 1,
  })
  open()
  fireEvent.click(screen.getByText('Learn'))
  // Waits inside `act`, so that work begun by the tap is settled before the checks.
  await act(async () => fireEvent.click(screen.getByText('Again')))
  expect(played.map(({lesson}) => lesson)).toEqual([true, true])
  // Key 7 is the match saved above. Finding it again shows that neither lesson overwrote or
  // removed it.
  expect(getSavedSig()?.key).toBe(7)
  saveSig(null)
})

test('a second tap on "Again" begins no second match at a table of the house', async () => {
  open()
  fireEvent.click(screen.getByText('Sit'))
  // Sitting down is asynchronous, so the button is awaited, for up to 20 seconds.
  const again = await screen.findByText('Again', undefined, {timeout: 20_000})
  // Both taps share one `act`, so the second comes before the screen has been drawn anew after the
  // first.
  await act(async () => {
    fireEvent.click(again)
    fireEvent.click(again)
  })
  // One game from sitting down, and one from "Again".
  expect(played).toHaveLength(2)
  // It is the same match of the house, with other luck.
  const [first, second] = played.map(({initial}) => ({...initial, rng: 0}))
  // `rng` was set to 0 in both copies, so the comparison covers everything in the initial state
  // except the luck.
  expect(second).toEqual(first)
})
