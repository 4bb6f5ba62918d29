import {msg} from '@lingui/core/macro'
import type {Dashboard} from '../figures'

export const streamRecap: Dashboard = ({_, count, length}) => ({
  hero: {label: _(msg`Peak viewers`), value: count('peakViewers')},
  metrics: [
    {label: _(msg`Duration`), value: length('duration')},
    {label: _(msg`Avg viewers`), value: count('avgViewers')},
    {label: _(msg`Messages`), value: count('chatMessages')},
    {label: _(msg`New followers`), value: count('newFollowers')},
    {label: _(msg`Gifts`), value: count('giftsReceived')},
  ],
  breakdowns: [],
})

export const giftIncome: Dashboard = ({_, count, money, rows}) => ({
  hero: {label: _(msg`Diamond income`), value: `${count('totalDiamonds')} 💎`},
  metrics: [
    {label: _(msg`Today`), value: count('todayDiamonds')},
    {label: _(msg`This week`), value: count('weekDiamonds')},
    {label: _(msg`Cash value`), value: money('cashValue')},
  ],
  breakdowns: rows('topGifters'),
})

export const subscriptions: Dashboard = ({_, count, money, percent}) => ({
  hero: {label: _(msg`Active subscribers`), value: count('totalSubscribers')},
  metrics: [
    {label: _(msg`MRR`), value: money('mrr')},
    {label: _(msg`New this month`), value: count('newThisMonth')},
    {label: _(msg`Churn rate`), value: percent('churnRate')},
  ],
  breakdowns: [],
})

export const replays: Dashboard = ({_, count, length, ratio}) => ({
  hero: {label: _(msg`Replay views`), value: count('totalReplayViews')},
  metrics: [
    {label: _(msg`Replays`), value: count('replayCount')},
    {label: _(msg`Avg watch time`), value: length('avgWatchTime')},
    {label: _(msg`Replay vs live`), value: ratio('replayToLiveRatio')},
  ],
  breakdowns: [],
})

export const wallet: Dashboard = ({_, grouped, money}) => ({
  hero: {label: _(msg`Coins`), value: `${grouped('coins')} 🪙`},
  metrics: [
    {label: _(msg`Diamonds`), value: `${grouped('diamonds')} 💎`},
    {label: _(msg`Cash value`), value: money('cashValue')},
  ],
  breakdowns: [],
})

export const battleResult: Dashboard = ({_, text, count}) => ({
  hero: {label: _(msg`Last battle`), value: text('result', _(msg`N/A`))},
  metrics: [
    {label: _(msg`Your score`), value: count('yourScore')},
    {label: _(msg`Opponent`), value: text('opponentName', _(msg`Unknown`))},
    {label: _(msg`Opponent score`), value: count('opponentScore')},
    {label: _(msg`Viewers`), value: count('viewers')},
  ],
  breakdowns: [],
})
