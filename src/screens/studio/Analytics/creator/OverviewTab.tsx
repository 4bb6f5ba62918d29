/*
 * Shows a creator's followers, views and reactions with their changes, and the follower chart
 * below them. The query for the chosen period goes to Report, whose child function draws all three
 * stats as soon as one of the figures is there; a missing one then passes undefined as its count.
 * With none of them, a sentence for beginners takes their place. GrowthChart stands outside this
 * Report and brings its own query, so its waiting and failing are separate.
 */
import {useLingui} from '@lingui/react/macro'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import {Empty} from '@/components/notes/Empty'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Stat} from '@/components/studio-kit/Stat'
import {StatGroup} from '@/components/studio-kit/StatGroup'
import {Surface} from '@/components/studio-kit/Surface'
import {useAnalyticsPeriod} from '@/state/studio/period'
import {useAnalyticsOverviewQuery} from '@/state/studio/queries/analytics/audience'
import {FiguresBody} from '../FiguresBody'
import {Report} from '../Report'
import {useChange} from '../useChange'
import {GrowthChart} from './GrowthChart'

/** How many follow, look and react, and how that changes. */
export function OverviewTab() {
  const {t} = useLingui()
  // Gives the props that are spread into each Stat. It is also called with undefined, when a
  // figure or its change is missing, and has to cope with that.
  const changeOf = useChange()
  // The whole result goes to Report and not just its data, since Report also has to tell waiting
  // from failing. Below, the figures are tested as objects, so one whose value is 0 still counts
  // as there and is shown as a stat.
  const query = useAnalyticsOverviewQuery(useAnalyticsPeriod())
  return (
    <StudioScreen testID="creatorOverview">
      <FiguresBody>
        <Report
          query={query}
          loading={<Loading stats={3} sub />}
          failed={t`Your figures could not be loaded.`}
        >
          {({followers, views, reactions}) =>
            followers || views || reactions ? (
              <Surface footnote={t`Compared with the same time before.`}>
                <StatGroup>
                  <Stat
                    label={t`Followers`}
                    count={followers?.value}
                    compact
                    {...changeOf(followers?.change)}
                  />
                  <Stat
                    label={t({message: 'Views', context: 'Of posts'})}
                    count={views?.value}
                    compact
                    {...changeOf(views?.change)}
                  />
                  <Stat
                    label={t`Reactions`}
                    count={reactions?.value}
                    compact
                    {...changeOf(reactions?.change)}
                  />
                </StatGroup>
              </Surface>
            ) : (
              <Empty
                icon={Growth}
                sentence={t`Once people see what you post, you will see here how many there are.`}
              />
            )
          }
        </Report>
        <GrowthChart />
      </FiguresBody>
    </StudioScreen>
  )
}
