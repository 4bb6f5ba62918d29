/*
 * Tests parts of the kit by what reaches the DOM: texts, roles and computed styles. `show` puts a
 * view under an empty English catalogue, so the texts of the source appear, and under a reading
 * direction that can be turned without changing the language. Of the navigation only useNavigation
 * is replaced, so that a press can be seen in `navigate`.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {KitDirection} from '@/components/kit/direction'
import type {DistributionAgent} from '@/lib/distribution/api/types'
import {AgentRow} from './AgentRow'
import {Field} from './Field'
import {CountPair, Numeral} from './Numeral'
import {ProgressTrack, shareOf} from './ProgressTrack'
import {Segmented} from './Segmented'
import {toneOf} from './tone'

const navigate = vi.fn()
// vi.mock is hoisted above the const, which works because `navigate` is read only when a component
// calls useNavigation.
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useNavigation: () => ({navigate}),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
// A view left over from an earlier test would be found by `screen`, and getByRole fails on two
// matches.
afterEach(cleanup)

const show = (view: ReactNode, rtl = false) =>
  render(
    <I18nProvider i18n={i18n}>
      <KitDirection rtl={rtl}>{view}</KitDirection>
    </I18nProvider>,
  )

// 'xy' gives 120 × 31 + 121 = 3841, which is odd and so neutral. The third row shows that outer
// spaces don't count; nothing at all hashes to 0, which is primary.
test.each([
  ['ab cd', 'primary'],
  ['xy', 'neutral'],
  ['  ab  cd   ef ', toneOf('ab  cd   ef')],
  ['   ', 'primary'],
  [undefined, 'primary'],
])('%j has the %s tone', (name, tone) => {
  expect(toneOf(name)).toBe(tone)
})

// Without a total, with nothing done and below zero the share is 0; then come the floor of 2, a
// plain half and the cap at 100.
test.each([
  [0, 0, 0],
  [5, 0, 0],
  [0, 10, 0],
  [-3, 10, 0],
  [1, 1000, 2],
  [1, 2, 50],
  [12, 10, 100],
])('%d of %d fills %d per cent', (value, total, share) => {
  expect(shareOf(value, total)).toBe(share)
})

test('figures are grouped, words stay, and the value stands left of the total in Arabic, too', () => {
  show(
    <>
      <Numeral value={1234} />
      <Numeral value="1234 DH" />
      <CountPair value={1234} total={5678} />
    </>,
    true,
  )
  // Grouping takes the locale of the runtime, not that of i18n, so these commas need one that
  // groups as English does.
  expect(screen.getAllByText(/^1,?234/).map(({textContent}) => textContent)).toEqual([
    '1,234',
    '1234 DH',
    '1,234',
  ])
  // getByText trims what it compares, so the space before the slash shows only in textContent.
  const pair = screen.getByText('/ 5,678').parentElement!
  expect(pair.textContent).toBe('1,234 / 5,678')
  expect(getComputedStyle(pair).direction).toBe('ltr')
})

test('in Arabic a fact begins at the right, and a track fills from there', () => {
  const {container} = show(<Field label="Phone" value="0612" />, true)
  expect(getComputedStyle(screen.getByText('Phone').parentElement!).flexDirection).toBe(
    'row-reverse',
  )
  // The value stands at the end of the line, which is the left in Arabic.
  expect(getComputedStyle(screen.getByText('0612')).textAlign).toBe('left')
  cleanup()
  const {container: track} = show(<ProgressTrack value={1} total={2} />, true)
  const fill = track.querySelector<HTMLElement>('[aria-hidden] > *')!
  // The side is turned by styles such as row-reverse, so a start at the right is flex-end here.
  expect(getComputedStyle(fill).alignSelf).toBe('flex-end')
  expect(container).toBeTruthy()
})

test('a press on the chosen one of several tells, too', () => {
  const onChange = vi.fn()
  const options = [
    {value: 'all', label: 'All'},
    {value: 'open', label: 'To confirm'},
  ] as const
  show(<Segmented options={options} value="all" onChange={onChange} />)
  // The mock doesn't change the value, so 'All' is still the checked one at the second press.
  fireEvent.click(screen.getByRole('radio', {name: 'Show: All', checked: true}))
  fireEvent.click(screen.getByRole('radio', {name: 'Show: To confirm', checked: false}))
  expect(onChange.mock.calls).toEqual([['all'], ['open']])
})

/**
 * Has neither role nor office, so a tag or a second line appears only where a test adds them.
 */
const AGENT: DistributionAgent = {
  id: 'a/1',
  name: 'Karim',
  status: 'active',
  enabled: true,
  peopleCount: 10,
  confirmedCount: 4,
}

test('an agent who was switched off says so after their post, and opens by their id', () => {
  show(<AgentRow agent={{...AGENT, enabled: false, role: 'super_agent', officeName: 'Salé'}} />)
  // The parts run together in the order in which they are drawn, beginning with the initial from
  // the avatar.
  expect(screen.getByRole('button', {name: 'Open Karim'}).textContent).toBe(
    'KKarimSupervisorInactiveSalé4 / 10',
  )
  fireEvent.click(screen.getByRole('button'))
  expect(navigate).toHaveBeenCalledWith('AgentDetail', {agentId: 'a/1'})
})

test('an agent without a name or people has a row, too', () => {
  show(<AgentRow agent={{...AGENT, name: '', peopleCount: 0, confirmedCount: 0}} />)
  // The question mark shows that the avatar got the empty name and not the words that replace it.
  expect(screen.getByRole('button').textContent).toBe('؟Agent without a name0 / 0')
})
