/*
 * Shows who looked at the reader's profile in a chosen period, with the totals above the list. The
 * period is the only state here: the chips set it, the query takes it, and the figures and rows
 * follow from the result. While the first page is loading, rows of grey shapes stand in for the
 * people.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {LandingTarget, useLandingReady} from '@/components/island/landing/target'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {PagedList} from '@/components/List/PagedList'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {PeriodChips} from '@/components/studio/analytics-period/PeriodChips'
import {atoms as a} from '@/components/theme'
import {useProfileViewersFlat} from '@/state/people/queries/profile-views'
import {VIEWS_LANDING} from '@/state/shell/islands/landing'
import type {ScreenProps} from '@/state/shell/navigation/params'
import type {Period} from '@/state/studio/period'
import {ViewerRow} from './ViewerRow'
import {SeenInTurn, ViewsFigures} from './ViewsFigures'

/** Everybody who looked at one's profile. */
export function ProfileViewersScreen({route}: ScreenProps<'ProfileViewers'>) {
  const {t} = useLingui()
  const [period, setPeriod] = useState<Period>('30d')
  const query = useProfileViewersFlat(period)
  // The same result feeds two places: the pages hold the totals, and the flat list holds the rows.
  const {data, viewers} = query
  // The totals are read from the first page only. Before it arrives, spreading undefined adds no
  // props and both figures get no count. The element is made once because the landing target takes
  // it twice, as its content and as the copy.
  const figures = <ViewsFigures {...data?.pages[0]} />
  // The cast reads a parameter that the route's type does not list; without params it gives
  // undefined. The landing is reported as ready only when data is there.
  useLandingReady((route.params as {islandLanding?: string} | undefined)?.islandLanding, !!data)
  return (
    <Layout.Screen testID="profileViewersScreen">
      <Layout.ViewHeader title={t`Who looked at your profile`} />
      <View style={a.py_sm}>
        <PeriodChips period={period} onChange={setPeriod} />
      </View>
      <View style={[a.px_xs, a.py_md]}>
        <LandingTarget landingKey={VIEWS_LANDING} copy={figures}>
          {figures}
        </LandingTarget>
      </View>
      <SeenInTurn />
      <PagedList
        items={viewers}
        keyOf={({viewerDid}) => viewerDid}
        renderItem={({item}) => <ViewerRow viewer={item} />}
        loading={<Waiting />}
        emptyMessage={t`Nobody came by in this time.`}
        emptyIcon={Eye}
        query={query}
      />
    </Layout.Screen>
  )
}

const ROWS = [0, 1, 2, 3, 4, 5]
/**
 * Half of 38, the size of the placeholder, which makes it a circle.
 */
const FACE = {borderRadius: 19}

function Waiting() {
  const {row, alignStart} = useReading()
  // Hidden from screen readers, as the shapes carry no information. The 38 matches the avatar in a
  // real row.
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={a.px_xl}>
      {ROWS.map(at => (
        <View key={at} style={[row, a.align_center, a.gap_md, a.py_md]}>
          <LoadingPlaceholder width={38} height={38} style={FACE} />
          <View style={[a.flex_1, a.gap_sm, alignStart]}>
            <LoadingPlaceholder width="46%" height={15} />
            <LoadingPlaceholder width="30%" height={12} />
          </View>
        </View>
      ))}
    </View>
  )
}
