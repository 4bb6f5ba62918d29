import {msg} from '@lingui/core/macro'
import {type Dashboard, told} from '../figures'

const HEALTHY = 60
const MOST_POSTS = 5

export const cartAbandonment: Dashboard = ({_, percent, count, money}) => ({
  hero: {
    label: _(msg`Cart abandonment rate`),
    value: percent('abandonmentRate'),
    changeColor: 'red',
  },
  metrics: [
    {label: _(msg({message: 'Abandoned', context: 'Baskets'})), value: count('abandonedCarts')},
    {label: _(msg({message: 'Recovered', context: 'Baskets'})), value: count('recoveredCarts')},
    {label: _(msg`Lost revenue`), value: money('lostRevenue')},
  ],
  breakdowns: [],
})

export const payout: Dashboard = ({_, money, day}) => ({
  hero: {label: _(msg`Available for payout`), value: money('available')},
  metrics: [
    {label: _(msg({message: 'Pending', context: 'Money'})), value: money('pending')},
    {label: _(msg`Total paid`), value: money('totalPaid')},
    {label: _(msg`Next payout`), value: day('nextPayoutDate', _(msg`N/A`))},
  ],
  breakdowns: [],
})

export const storeHealth: Dashboard = ({_, text, count, amount, percent, rows}) => ({
  hero: {
    label: _(msg`Store health score`),
    value: `${count('score')}/100`,
    changeColor: amount('score') >= HEALTHY ? 'green' : 'red',
  },
  metrics: [
    {label: _(msg`Response time`), value: text('avgResponseTime', _(msg`N/A`))},
    {label: _(msg`Ship on time`), value: percent('onTimeShipRate')},
    {label: _(msg`Return rate`), value: percent('returnRate')},
  ],
  breakdowns: rows('issues', Infinity),
})

export const liveShopping: Dashboard = ({_, money, count, percent}) => ({
  hero: {label: _(msg`Live shopping revenue`), value: money('totalSales')},
  metrics: [
    {label: _(msg`Items sold`), value: count('itemsSold')},
    {label: _(msg`Viewers`), value: count('uniqueViewers')},
    {label: _(msg`Conversion`), value: percent('conversionRate')},
  ],
  breakdowns: [],
})

export const attribution: Dashboard = ({_, money, count, percent, entries, currency}) => ({
  hero: {label: _(msg`Revenue from content`), value: money('attributedRevenue')},
  metrics: [
    {label: _(msg`Posts`), value: count('drivingPosts')},
    {label: _(msg`Clicks`), value: count('totalClicks')},
    {label: _(msg`Conversion`), value: percent('conversionRate')},
  ],
  breakdowns: entries('topContent')
    .slice(0, MOST_POSTS)
    .map(entry => ({
      label: told(entry, 'title', _(msg`Post`)),
      value: `${told(entry, 'revenue', '0')} ${currency}`,
    })),
})

export const affiliates: Dashboard = ({_, money, count}) => ({
  hero: {label: _(msg`Affiliate commissions`), value: money('totalCommissions')},
  metrics: [
    {label: _(msg`Affiliates`), value: count('activeAffiliates')},
    {label: _(msg`Referrals`), value: count('totalReferrals')},
    {label: _(msg`Sales`), value: count('affiliateSales')},
  ],
  breakdowns: [],
})

export const setup: Dashboard = ({_, fraction, rows}) => ({
  hero: {label: _(msg`Setup steps completed`), value: fraction('completed', 'total')},
  metrics: rows('steps', Infinity),
  breakdowns: [],
})
