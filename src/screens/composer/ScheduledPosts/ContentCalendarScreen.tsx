import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {RefreshControl, View} from 'react-native'
import {MonthHead} from '@/components/bookings/pick-time/MonthHead'
import {AddRow} from '@/components/controls/AddRow'
import {BulletList_Stroke2_Corner0_Rounded as ListIcon} from '@/components/icons/BulletList'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {monthOf} from '@/lib/bookings/month'
import {monthSpan, plansByDay} from '@/lib/composer/plans'
import {dateFromKey} from '@/lib/days'
import {useContentCalendarQuery} from '@/state/composer/queries/plans'
import {useCurrentDay} from '@/state/device/tick'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {MonthOfPlans} from './MonthOfPlans'
import {PlanRow} from './PlanRow'
import {usePlanning} from './usePlanning'

/** So many months back and ahead. */
const REACH = 24

/** A month of what is planned, day by day. */
export function ContentCalendarScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const bottom = useBottomBarOffset(24)
  const today = useCurrentDay()
  // Until something is tapped, the page shows today, also on the next morning.
  const [month = monthOf(today), setMonth] = useState<string>()
  const [tapped, setDay] = useState<string>()
  const day = tapped ?? (month === monthOf(today) ? today : undefined)
  const at = dateFromKey(month)
  const year = at.getFullYear()
  const index = at.getMonth()
  const {start, end} = monthSpan(year, index)
  const {data, isError, refetch} = useContentCalendarQuery(start, end)
  const pull = usePull(refetch)
  const planning = usePlanning(refetch)
  const days = plansByDay(data?.posts ?? [])
  const posts = (day && days.get(day)) || []

  return (
    <StudioScreen testID="contentCalendar">
      <StudioHead
        title={t`Calendar`}
        buttons={
          <HeadButton
            testID="toPlans"
            icon={ListIcon}
            label={t`Planned posts`}
            onPress={() => navigation.navigate('ScheduledPosts')}
          />
        }
      />
      <Layout.Content
        contentContainerStyle={{paddingBottom: bottom}}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        <View style={[a.px_lg, a.pt_sm]}>
          <MonthHead
            month={month}
            first={monthOf(today, -REACH)}
            last={monthOf(today, REACH)}
            onChange={next => {
              setMonth(next)
              setDay(undefined)
            }}
          />
          <MonthOfPlans
            year={year}
            month={index}
            chosen={day}
            countOf={one => days.get(one)?.length ?? 0}
            onChoose={one => {
              setMonth(month)
              setDay(one === today ? undefined : one)
            }}
          />
        </View>
        {data ? (
          <>
            {day && (
              <DayHead day={day} onPlan={day >= today ? () => planning.plan(day) : undefined} />
            )}
            {posts.map(post => (
              <PlanRow key={post.id} post={post} planning={planning} />
            ))}
            {!posts.length && (
              <Empty
                sentence={
                  day ? t`Nothing is planned for this day.` : t`Tap a day to see what is planned.`
                }
              />
            )}
          </>
        ) : isError ? (
          <LoadError
            variant="row"
            sentence={t`The calendar could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : (
          <View style={[a.px_lg, a.pt_lg]}>
            <Loading rows={2} subtitle />
          </View>
        )}
      </Layout.Content>
      {planning.sheets}
    </StudioScreen>
  )
}

/** Names a day, and plans a post for one that is still to come. */
function DayHead({day, onPlan}: {day: string; onPlan?: () => void}) {
  const {t, i18n} = useLingui()
  return (
    <View style={a.pt_lg}>
      <View style={a.px_lg}>
        <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
          {i18n.date(dateFromKey(day), {weekday: 'long', day: 'numeric', month: 'long'})}
        </Text>
      </View>
      {onPlan && <AddRow testID="planForDay" label={t`Plan a post`} onPress={onPlan} />}
    </View>
  )
}
