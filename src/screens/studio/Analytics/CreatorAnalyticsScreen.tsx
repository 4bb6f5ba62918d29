import {useLingui} from '@lingui/react/macro'
import {useMemo} from 'react'
import {AnalyticsPeriodProvider} from '@/components/studio/analytics-period/AnalyticsPeriodProvider'
import {TabbedHub} from '@/components/studio/tabbed-hub/TabbedHub'
import type {HubTab} from '@/components/studio/tabbed-hub/TabSlot'
import {useSells} from '@/state/business/doors/sells'
import {AudienceTab} from './creator/AudienceTab'
import {ContentTab} from './creator/ContentTab'
import {CreatorDoors} from './creator/Doors'
import {OverviewTab} from './creator/OverviewTab'
import {RevenueTab} from './creator/RevenueTab'

/** What somebody's posts bring: followers, looks, sales, and who they are. */
export function CreatorAnalyticsScreen() {
  const {t} = useLingui()
  const sells = useSells()
  const tabs = useMemo(() => {
    const revenue: HubTab = {key: 'revenue', label: t`Revenue`, Component: RevenueTab}
    return [
      {key: 'overview', label: t`Overview`, Component: OverviewTab},
      {key: 'content', label: t`Content`, Component: ContentTab},
      ...(sells ? [revenue] : []),
      {key: 'audience', label: t`Audience`, Component: AudienceTab},
    ]
  }, [t, sells])
  return (
    <AnalyticsPeriodProvider>
      {/* One tab more is another row of pages. */}
      <TabbedHub key={tabs.length} title={t`Your audience`} tabs={tabs} above={<CreatorDoors />} />
    </AnalyticsPeriodProvider>
  )
}
