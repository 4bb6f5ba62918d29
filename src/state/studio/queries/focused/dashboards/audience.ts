import {msg} from '@lingui/core/macro'
import {type Dashboard, told} from '../figures'

const MOST_MILESTONES = 5

export const storyRecap: Dashboard = ({_, count, percent}) => ({
  hero: {label: _(msg`Story views (24h)`), value: count('totalViews')},
  metrics: [
    {label: _(msg`Stories posted`), value: count('storiesPosted')},
    {label: _(msg`Replies`), value: count('replies')},
    {label: _(msg`Completion rate`), value: percent('completionRate')},
  ],
  breakdowns: [],
})

export const sounds: Dashboard = ({_, count, isSet}) => ({
  hero: {label: _(msg`Sound uses`), value: count('totalUses')},
  metrics: [
    {label: _(msg`Trending`), value: isSet('isTrending') ? _(msg`Yes`) : _(msg`No`)},
    {label: _(msg`Reach`), value: count('reach')},
    {label: _(msg`Your sounds`), value: count('soundCount')},
  ],
  breakdowns: [],
})

export const algorithm: Dashboard = ({_, percent, count, rows}) => ({
  hero: {label: _(msg`Algorithm reach`), value: percent('algorithmReach')},
  metrics: [
    {label: _(msg`Impressions`), value: count('totalImpressions')},
    {label: _(msg`From explore`), value: percent('fromExplore')},
    {label: _(msg`From feed`), value: percent('fromFeed')},
  ],
  breakdowns: rows('topPerforming'),
})

export const socialRecap: Dashboard = ({_, count}) => ({
  hero: {label: _(msg`Engagements (7d)`), value: count('totalEngagements')},
  metrics: [
    {label: _(msg`Likes`), value: count('likes')},
    {label: _(msg`Comments`), value: count('comments')},
    {label: _(msg`Reposts`), value: count('reposts')},
    {label: _(msg`New followers`), value: count('newFollowers')},
  ],
  breakdowns: [],
})

export const profileViews: Dashboard = ({_, count, text}) => ({
  hero: {label: _(msg`Profile views today`), value: count('today')},
  metrics: [
    {label: _(msg`This week`), value: count('thisWeek')},
    {label: _(msg`This month`), value: count('thisMonth')},
    {label: _(msg`Trend`), value: text('trend', _(msg`Stable`))},
  ],
  breakdowns: [],
})

/** Stands for the figure once there is nothing left to reach. */
export const ALL_REACHED = '✓'

export const milestones: Dashboard = ({_, entries}) => {
  const all = entries('milestones').map(entry => ({
    label: told(entry, 'title', ''),
    value: `${told(entry, 'current', '0')}/${told(entry, 'target', '0')}`,
    isReached: Boolean(entry.completed),
  }))
  const next = all.find(({isReached}) => !isReached)
  const hero = next ?? {label: _(msg`All milestones complete`), value: ALL_REACHED}
  return {
    hero: {label: hero.label, value: hero.value},
    metrics: [
      {
        label: _(msg({message: 'Completed', context: 'Milestones'})),
        value: String(all.filter(({isReached}) => isReached).length),
      },
      {label: _(msg`Total`), value: String(all.length)},
    ],
    breakdowns: all.slice(0, MOST_MILESTONES).map(({label, value}) => ({label, value})),
  }
}
