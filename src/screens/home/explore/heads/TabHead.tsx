import {type ComponentType, Suspense} from 'react'
import {late} from '@/components/late'
import {BUSINESS, type ExploreTab, FOLLOWING, STAYS, SUGGESTED} from '@/state/home/explore/tabs'
import {TabSentenceHead} from '../sentence/TabSentenceHead'
import {ForYouLine} from './ForYouLine'

const StayTabHead = late(() => import('@/screens/stays/StayTabHead'), 'StayTabHead')
const BusinessTabHead = late(
  () => import('@/screens/business/explore/BusinessTabHead'),
  'BusinessTabHead',
)

/** The tabs that have a head of their own, or none. The others say in a sentence what they show. */
const HEADS: Record<ExploreTab, ComponentType | null> = {
  [SUGGESTED]: ForYouLine,
  [FOLLOWING]: null,
  [STAYS]: StayTabHead,
  [BUSINESS]: BusinessTabHead,
}

/** What stands between the stories and the row of tabs. */
export function TabHead({tab}: {tab: ExploreTab}) {
  const Head = HEADS[tab]
  if (Head === undefined) return <TabSentenceHead tab={tab} />
  return (
    Head && (
      <Suspense>
        <Head />
      </Suspense>
    )
  )
}
