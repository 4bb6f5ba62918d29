import type {ReactNode} from 'react'
import {RefreshControl} from 'react-native'
import * as Layout from '@/components/Layout'
import {usePull} from '@/components/List/usePull'
import {AnalyticsPeriodSelector} from '@/components/studio/analytics-period/AnalyticsPeriodSelector'
import {atoms as a, useTheme} from '@/components/theme'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useFigureQueries} from '@/state/studio/useFigureQueries'

/** The period, and below it the figures of that time. Pulling them down asks for all of them anew. */
export function FiguresBody({children}: {children: ReactNode}) {
  const quiet = useTheme().atoms.text_contrast_medium.color
  const pull = usePull(useFigureQueries().refresh)
  const paddingBottom = useBottomBarOffset(24)
  return (
    <>
      <AnalyticsPeriodSelector />
      <Layout.Content
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_xl, {paddingBottom}]}
        refreshControl={<RefreshControl {...pull} tintColor={quiet} colors={[quiet]} />}
      >
        {children}
      </Layout.Content>
    </>
  )
}
