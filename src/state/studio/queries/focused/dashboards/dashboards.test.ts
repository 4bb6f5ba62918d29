import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {Wire} from '@/lib/api/mirvak/wire'
import {type Dashboard, figuresOf} from '../figures'
import * as audience from './audience'
import * as live from './live'
import * as shop from './shop'

i18n.loadAndActivate({locale: 'en', messages: {}})

const language = {i18n, _: i18n._.bind(i18n)}
const shown = (dashboard: Dashboard, reply: Wire) => dashboard(figuresOf(reply, language))
const metricsOf = (dashboard: Dashboard, reply: Wire) =>
  Object.fromEntries(shown(dashboard, reply).metrics.map(({label, value}) => [label, value]))

test.each<[string, Dashboard, Wire, string]>([
  ['an unknown rate', shop.cartAbandonment, {}, '0%'],
  ['a rate as it is', shop.cartAbandonment, {abandonmentRate: 12.345}, '12.345%'],
  ['0 is told', shop.cartAbandonment, {abandonmentRate: 0}, '0%'],
  ['a sum without its currency', shop.payout, {available: 1860.5}, '1860.5 USD'],
  ['a sum that is missing', shop.payout, {available: null, currency: 'MAD'}, '0 MAD'],
  ['large numbers as they come', live.streamRecap, {peakViewers: 1_234_567}, '1234567'],
  ['names of the backend', live.streamRecap, {peak_viewers: 12}, '12'],
  ['what is no figure', live.streamRecap, {peakViewers: {count: 3}}, '0'],
  ['coins in groups', live.wallet, {coins: 1000}, '1,000 🪙'],
  ['coins that are missing', live.wallet, {}, '0 🪙'],
  ['diamonds as they come', live.giftIncome, {totalDiamonds: 11_100}, '11100 💎'],
  ['no battle yet', live.battleResult, {}, 'N/A'],
  ['an empty result', live.battleResult, {result: ''}, ''],
  ['steps', shop.setup, {completed: 2, total: 4}, '2/4'],
])('%s', (_, dashboard, reply, value) => {
  expect(shown(dashboard, reply).hero.value).toBe(value)
})

test.each([
  [60, '60/100', 'green'],
  [59.5, '59.5/100', 'red'],
  [undefined, '0/100', 'red'],
])('a shop with the score %s', (score, value, changeColor) => {
  expect(shown(shop.storeHealth, {score}).hero).toMatchObject({value, changeColor})
})

test('what is missing has its own words', () => {
  expect(metricsOf(shop.cartAbandonment, {})).toEqual({
    Abandoned: '0',
    Recovered: '0',
    'Lost revenue': '0 USD',
  })
  for (const nextPayoutDate of ['', null, 'soon'])
    expect(metricsOf(shop.payout, {nextPayoutDate})['Next payout']).toBe('N/A')
  for (const nextPayoutDate of ['2025-03-09', '2025-03-09T12:00:00Z'])
    expect(metricsOf(shop.payout, {nextPayoutDate})['Next payout']).toBe('Mar 9, 2025')
  expect(metricsOf(live.replays, {replayToLiveRatio: 1.5})).toMatchObject({
    'Avg watch time': '0m',
    'Replay vs live': '1.5x',
  })
  for (const [duration, length] of [
    ['54m', '54 min'],
    ['1h 5m', '1h 5m'],
    ['a while', 'a while'],
  ])
    expect(metricsOf(live.streamRecap, {duration}).Duration).toBe(length)
  expect(metricsOf(audience.sounds, {isTrending: 1}).Trending).toBe('Yes')
  expect(metricsOf(audience.profileViews, {trend: ''}).Trend).toBe('')
})

test('lists are cut where they are long, and skip what is no entry', () => {
  const rows = Array.from({length: 8}, (_, at) => ({label: `Row ${at}`, value: at}))
  expect(shown(shop.storeHealth, {issues: rows}).breakdowns).toHaveLength(8)
  expect(shown(live.giftIncome, {topGifters: [null, ...rows]}).breakdowns.at(-1)).toEqual({
    label: 'Row 4',
    value: '4',
  })
  expect(shown(live.giftIncome, {topGifters: 'none'}).breakdowns).toEqual([])
  const topContent = [{revenue: 20}, ...Array(7).fill({title: 'Bowls', revenue: 3.5})]
  const {breakdowns} = shown(shop.attribution, {topContent, currency: 'EUR'})
  expect(breakdowns).toHaveLength(5)
  expect(breakdowns.slice(0, 2)).toEqual([
    {label: 'Post', value: '20 EUR'},
    {label: 'Bowls', value: '3.5 EUR'},
  ])
})

test('the next milestone is told, and the end of all of them', () => {
  const reached = {title: 'First sale', current: 1, target: 1, completed: true}
  const next = {title: '10 sales', current: 3, target: 10, completed: false}
  expect(shown(audience.milestones, {milestones: [reached, next, {title: 'More'}]})).toEqual({
    hero: {label: '10 sales', value: '3/10'},
    metrics: [
      {label: 'Completed', value: '1'},
      {label: 'Total', value: '3'},
    ],
    breakdowns: [
      {label: 'First sale', value: '1/1'},
      {label: '10 sales', value: '3/10'},
      {label: 'More', value: '0/0'},
    ],
  })
  for (const milestones of [[reached], [], undefined])
    expect(shown(audience.milestones, {milestones}).hero).toEqual({
      label: 'All milestones complete',
      value: '✓',
    })
})
