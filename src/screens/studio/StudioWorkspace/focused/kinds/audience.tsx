/*
 * Describes the focused views on reach and audience, joining a data hook and a layout with the
 * words and pages that belong to them. List kinds turn a record into a row summary and into an
 * action that opens a page. Dashboard kinds leave the drawing to the shared dashboard, except for
 * milestones, which brings its own Content. The map at the end is spread last into the common
 * registry, so a key used here would replace the same key of the shop or live kinds.
 */
import {msg, plural} from '@lingui/core/macro'
import {View} from 'react-native'
import {parseAtUri} from '@/atproto/ids/at-uri'
import {CelebrationCardShape} from '@/components/studio/cockpit/shapes'
import {CARD} from '@/components/studio/cockpit/tokens'
import {ALL_REACHED} from '@/state/studio/queries/focused/dashboards/audience'
import * as data from '@/state/studio/queries/focused/data'
import type {
  BroadcastChannel,
  PlannedPost,
  PostFigures,
  StitchFigures,
} from '@/state/studio/queries/focused/records'
import type {FocusedDashboardData, FocusedListData} from '@/state/studio/queries/focused/result'
import {kind, type RowAction} from '../config'
import {Breakdowns, DashboardPage, FocusedMetricDashboard, Metrics} from '../FocusedMetricDashboard'
import type {RowWords} from '../useRowWords'
import {PLAN_STATUSES, statusIn} from './labels'

/**
 * Gives a descriptor that the caller still has to translate. A missing count reads as '0 views',
 * and 1 gives '1 view'.
 */
const viewsOf = (views = 0) =>
  msg({message: plural(views, {one: '# view', other: '# views'}), context: 'How often it was seen'})

/**
 * Serves both posts and stitches, since it needs no more than the uri. One that does not parse
 * gives an empty list, so the row gets no action instead of a broken target.
 */
function toPost({uri}: {uri?: string}, {_}: RowWords): RowAction[] {
  const at = parseAtUri(uri)
  if (!at) return []
  const {host: name, rkey} = at
  return [
    {
      label: _(msg`Opens the post`),
      run: navigation => navigation.push('PostThread', {name, rkey}),
    },
  ]
}

const posts = kind<FocusedListData<PostFigures>, PostFigures>({
  useData: data.useContentPerfData,
  layout: 'list',
  empty: msg`You have not posted anything yet.`,
  page: 'CreatorAnalytics',
  summary: ({text, views, createdAt, thumbnail}, {_, ageOf}) => ({
    line1: text?.trim() || _(msg`A post without words`),
    line2: _(viewsOf(views)),
    line3: ageOf(createdAt),
    thumbnail,
  }),
  actions: toPost,
})

const stitches = kind<FocusedListData<StitchFigures>, StitchFigures>({
  useData: data.useStitchData,
  layout: 'list',
  empty: msg`Nobody has used a part of your videos yet.`,
  summary: ({authorName, views, createdAt, thumbnail}, {_, ageOf}) => ({
    line1: authorName,
    line2: _(viewsOf(views)),
    line3: ageOf(createdAt),
    thumbnail,
  }),
  actions: toPost,
})

const plannedPosts = kind<FocusedListData<PlannedPost>, PlannedPost>({
  useData: data.useScheduledContentData,
  layout: 'list',
  empty: msg`You have not planned any posts.`,
  page: 'ScheduledPosts',
  // Only a failed plan gets a coloured edge. The status goes through statusIn, so one without a
  // label still gives a readable badge.
  summary: ({text, scheduled_at, status}, {_, dateOf, colors}) => ({
    line1: text,
    line2: dateOf(scheduled_at),
    badge: statusIn(PLAN_STATUSES, status, _),
    leftAccent: status === 'failed' ? colors.danger : undefined,
  }),
  // The record is not needed, as the target is the same for every row. It takes the name _, which
  // is why the translating function is renamed.
  actions: (_, {_: translate}) => [
    {
      label: translate(msg`Opens your planned posts`),
      run: navigation => navigation.navigate('ScheduledPosts'),
    },
  ],
})

const channels = kind<FocusedListData<BroadcastChannel>, BroadcastChannel>({
  useData: data.useBroadcastData,
  layout: 'list',
  empty: msg`You have no channel yet.`,
  page: 'BroadcastChannels',
  // A missing member_count counts as 0 and reads '0 members'.
  summary: ({name, member_count: members = 0, last_message_at}, {_, ageOf}) => ({
    line1: name,
    line2: _(msg({message: plural(members, {one: '# member', other: '# members'})})),
    rightText: ageOf(last_message_at),
  }),
  actions: ({id: channelId}, {_}) => [
    {
      label: _(msg`Opens the channel`),
      run: navigation => navigation.navigate('BroadcastChannel', {channelId}),
    },
  ],
})

function Milestones({data}: {data: FocusedDashboardData}) {
  const {hero, metrics, breakdowns} = data
  // The celebration appears only if the data puts this very constant into hero.value; any other
  // value gets the usual dashboard.
  if (hero.value !== ALL_REACHED) return <FocusedMetricDashboard data={data} />
  // The negative margin widens the box by CARD.mx on both sides, to make up for a card margin of
  // that size. Metrics and breakdowns follow as separate parts because the shared dashboard is not
  // used here.
  return (
    <DashboardPage>
      <View style={{marginHorizontal: -CARD.mx}}>
        <CelebrationCardShape heroValue={hero.value} description={hero.label} />
      </View>
      <Metrics metrics={metrics} />
      <Breakdowns rows={breakdowns} />
    </DashboardPage>
  )
}

/**
 * The parameter is typed after one of the hooks, so another hook fits only if its result has a
 * matching type.
 */
const figures = (useData: typeof data.useSocialRecapData) =>
  kind({useData, layout: 'dashboard', page: 'CreatorAnalytics'})

/** What people see of somebody, and how they like it. */
export const AUDIENCE = {
  'content-perf': posts,
  stitches,
  'scheduled-content': plannedPosts,
  broadcast: channels,
  milestones: kind({useData: data.useMilestonesData, layout: 'dashboard', Content: Milestones}),
  'algorithm-attribution': figures(data.useAlgorithmData),
  'social-recap': figures(data.useSocialRecapData),
  'profile-views': kind({
    useData: data.useProfileViewsData,
    layout: 'dashboard',
    page: 'ProfileViewers',
  }),
  'story-recap': kind({useData: data.useStoryRecapData, layout: 'dashboard'}),
  'sound-virality': kind({useData: data.useSoundData, layout: 'dashboard'}),
}
