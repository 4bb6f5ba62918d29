import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {CalendarClock_Stroke2_Corner0_Rounded as CalendarClock} from '@/components/icons/CalendarClock'
import {CalendarDays_Stroke2_Corner0_Rounded as CalendarIcon} from '@/components/icons/CalendarDays'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {SCHEDULED_POST_FILTERS} from '@/lib/composer/plans'
import {PLAN_STATUSES, statusIn} from '@/screens/studio/StudioWorkspace/focused/kinds/labels'
import {useScheduledPostsFlat} from '@/state/composer/queries/plans'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {PlanRow} from './PlanRow'
import {usePlanning} from './usePlanning'

type Filter = (typeof SCHEDULED_POST_FILTERS)[number]

/** What somebody will have posted, and what came of it. */
export function ScheduledPostsScreen() {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const [filter, setFilter] = useState<Filter>('all')
  const query = useScheduledPostsFlat(filter === 'all' ? undefined : filter)
  const planning = usePlanning(query.refetch)
  const label = t`Plan a post`
  const items = SCHEDULED_POST_FILTERS.map(key => ({
    key,
    label: key === 'all' ? t`All` : statusIn(PLAN_STATUSES, key, words => i18n._(words)),
  }))
  return (
    <StudioScreen testID="scheduledPosts">
      <StudioHead
        title={t`Planned posts`}
        buttons={
          <>
            <HeadButton
              testID="toCalendar"
              icon={CalendarIcon}
              label={t`Calendar`}
              onPress={() => navigation.navigate('ContentCalendar')}
            />
            <HeadButton
              testID="planNew"
              icon={Plus}
              label={label}
              onPress={() => planning.plan()}
            />
          </>
        }
        pills={
          <FilterChips<Filter>
            label={t`Which planned posts`}
            items={items}
            chosen={filter}
            onChoose={setFilter}
          />
        }
      />
      <PagedList
        key={filter}
        items={query.posts}
        keyOf={({id}) => id}
        renderItem={({item}) => <PlanRow post={item} planning={planning} />}
        query={query}
        list={{recycles: true}}
        loading={
          <View style={a.px_lg}>
            <Loading rows={6} subtitle />
          </View>
        }
        failed={
          <LoadError
            variant="page"
            sentence={t`Your planned posts could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        }
        empty={
          filter === 'all' ? (
            <Empty
              icon={CalendarClock}
              sentence={t`Write when you have time, and let it go out when people read.`}
              action={{label, onPress: () => planning.plan(), primary: true}}
              page
            />
          ) : (
            <Empty
              sentence={t`Nothing here`}
              action={{label: t`Show all`, onPress: () => setFilter('all')}}
              page
            />
          )
        }
      />
      {planning.sheets}
    </StudioScreen>
  )
}
