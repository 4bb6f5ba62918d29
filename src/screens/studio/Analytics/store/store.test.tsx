import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {Stat} from '@/components/studio-kit/Stat'
import {ToastOutlet} from '@/components/Toast'
import {Affiliates} from './Affiliates'
import {CardOwed} from './CardOwed'
import {MetricPair} from './MetricPair'

const world = vi.hoisted(() => ({
  opened: [] as string[],
  copied: [] as string[],
  hasMail: true,
  card: {lines: [] as object[], failed: false, refetch: () => {}},
  affiliates: {} as object,
}))
vi.mock('@/platform/links', () => ({
  async openOutside(address: string) {
    if (!world.hasMail) throw new Error('Nothing opens it')
    world.opened.push(address)
  },
}))
vi.mock('@/platform/clipboard', () => ({copyText: async (text: string) => world.copied.push(text)}))
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: {handle: 'amina.test'}})}))
vi.mock('@/state/money/queries/card-money', () => ({useCardMoney: () => world.card}))
vi.mock('@/state/shop/queries/affiliates', () => ({
  useSellerAffiliatesQuery: () => ({data: world.affiliates}),
}))
vi.mock('@/platform/safe-area', () => ({
  useSafeAreaInsets: () => ({top: 0, bottom: 0, left: 0, right: 0}),
}))
vi.mock('@/state/studio/useFigureQueries', () => ({useFigureQueries: () => ({})}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)
beforeEach(() => {
  world.card.lines = [
    {currency: 'MAD', owed: 4745.5},
    {currency: 'USD', owed: 0},
    {currency: 'EUR', owed: 96},
  ]
})

const show = (view: ReactNode) =>
  render(
    <I18nProvider i18n={i18n}>
      {view}
      <ToastOutlet />
    </I18nProvider>,
  )

test('the mail about card money tells who and how much, and nothing else', async () => {
  show(<CardOwed />)
  expect(screen.getAllByText('Owed to you')).toHaveLength(2)
  fireEvent.click(screen.getByTestId('askAboutOwed'))
  await waitFor(() => expect(world.opened).toHaveLength(1))
  const {protocol, pathname, searchParams} = new URL(world.opened[0]!)
  expect([protocol, pathname]).toEqual(['mailto:', 'help@mirvak.test'])
  expect([...searchParams.keys()]).toEqual(['subject', 'body'])
  expect(searchParams.get('body')?.replace(/\u00a0/g, ' ')).toBe(
    'Hello, I sell as amina.test. I am still owed MAD 4,745.50, €96.',
  )
})

test('without a mail program the address and the message can be copied', async () => {
  world.hasMail = false
  show(<CardOwed />)
  fireEvent.click(screen.getByTestId('askAboutOwed'))
  fireEvent.click(await screen.findByRole('button', {name: /^Copy the address/}))
  expect(world.copied).toEqual([
    expect.stringMatching(/^help@mirvak\.test\n\nHello, I sell as amina\.test/),
  ])
})

test('six people who recommend the shop are enough, and one may have no name', () => {
  const one = {sales: 1, clicks: 20, activeLinks: 2, diamondsEarned: 1200}
  const people = Array.from({length: 8}, (_, at) => ({...one, did: `did:${at}`, handle: `P${at}`}))
  world.affiliates = {affiliates: people.with(1, {...people[1]!, handle: ''}), settlement: {}}
  show(<Affiliates days={7} />)
  expect(screen.getByText('Who recommends you · 7 days')).toBeTruthy()
  expect(screen.getAllByText('1 sale · 20 clicks · 2 links')).toHaveLength(6)
  expect(screen.getByText('Somebody')).toBeTruthy()
  expect(screen.getByText(/@p5/)).toBeTruthy()
})

test('figures without anything to draw have no lines below them', () => {
  const pair = (...values: number[][]) => {
    const trends = values.map((told, at) => ({key: String(at), values: told, cumulative: false}))
    const {container} = show(
      <View testID="pair">
        <MetricPair trends={trends}>
          <Stat label="Orders" count={3} />
        </MetricPair>
      </View>,
    )
    const count =
      container.querySelector('[data-testid=pair]')!.firstElementChild!.childElementCount
    cleanup()
    return count
  }
  expect([pair([0, 0], [4]), pair([0, 0], [4, 0])]).toEqual([1, 2])
})
