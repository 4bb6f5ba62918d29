/*
 * Describes the focused views on live streams, battles and income. Planned streams and invites are
 * lists whose rows open a page, and the other kinds are dashboards. Two battle kinds draw through
 * components of their own, which repeat the sentence given here as empty, so a change of wording
 * has to be made in both places.
 */
import {msg} from '@lingui/core/macro'
import type {ScheduledStream} from '@/lib/live/api/streaming/schedule'
import * as data from '@/state/studio/queries/focused/data'
import type {CohostInvite} from '@/state/studio/queries/focused/records'
import type {FocusedListData} from '@/state/studio/queries/focused/result'
import {kind} from '../config'
import {BattleLive, BattleUpcoming} from './battles'

const scheduledStreams = kind<FocusedListData<ScheduledStream>, ScheduledStream>({
  useData: data.useScheduledStreamFocusedData,
  layout: 'list',
  empty: msg`You have not planned a live.`,
  page: 'Schedule',
  summary: ({title, startsAt}, {dateOf}) => ({line1: title, line2: dateOf(startsAt)}),
  // Every row opens the same schedule, so the record goes unused and its name _ pushes the
  // translating function to another one.
  actions: (_, {_: translate}) => [
    {
      label: translate(msg`Opens the planned lives`),
      run: navigation => navigation.navigate('Schedule'),
    },
  ],
})

/**
 * Names no page for more, unlike the planned streams: a row leads straight to the live it is
 * about.
 */
const cohostInvites = kind<FocusedListData<CohostInvite>, CohostInvite>({
  useData: data.useCohostData,
  layout: 'list',
  empty: msg`Nobody is asking you to join a live right now.`,
  summary: ({title, hostName, createdAt}, {ageOf}) => ({
    line1: title,
    line2: hostName,
    rightText: ageOf(createdAt),
  }),
  // Without a streamId there is no live to open, so the invite is listed but gets no action.
  actions: ({streamId, title}, {_}) =>
    streamId
      ? [
          {
            label: _(msg`Opens the live`),
            run: navigation => navigation.navigate('LiveViewer', {streamId, title}),
          },
        ]
      : [],
})

/** What happens on the air, and what it brings. */
export const LIVE = {
  'scheduled-streams': scheduledStreams,
  'cohost-invites': cohostInvites,
  'stream-recap': kind({useData: data.useStreamRecapData, layout: 'dashboard'}),
  'replay-perf': kind({useData: data.useReplayData, layout: 'dashboard'}),
  'battle-live': kind({
    useData: data.useBattleLiveData,
    layout: 'dashboard',
    Content: BattleLive,
    empty: msg`You are in no battle right now.`,
  }),
  'battle-upcoming': kind({
    useData: data.useBattleUpcomingData,
    layout: 'dashboard',
    Content: BattleUpcoming,
    empty: msg`No battle is planned.`,
  }),
  'battle-result': kind({
    useData: data.useBattleResultData,
    layout: 'dashboard',
    empty: msg`You have not been in a battle yet.`,
  }),
  'gift-income': kind({useData: data.useGiftIncomeData, layout: 'dashboard', page: 'Wallet'}),
  subscriptions: kind({useData: data.useSubscriptionsData, layout: 'dashboard'}),
  wallet: kind({useData: data.useWalletData, layout: 'dashboard', page: 'Wallet'}),
}
