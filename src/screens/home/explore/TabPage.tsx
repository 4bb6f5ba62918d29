import {type ComponentType, Suspense, useEffect} from 'react'
import {idle} from '@/base/idle'
import {late} from '@/components/late'
import {
  BUSINESS,
  DO,
  EAT,
  type ExploreTab,
  FOLLOWING,
  STAYS,
  SUGGESTED,
} from '@/state/home/explore/tabs'
import {DoPage} from './pages/DoPage'
import {FollowingPage} from './pages/FollowingPage'
import {ForYouPage} from './pages/ForYouPage'
import {type Place, SlidingPage} from './pages/OwnPage'
import type {PageProps} from './pages/PostsPage'
import {TopicPage} from './pages/TopicPage'

const StaysBody = late(() => import('@/screens/stays/StaysBody'), 'StaysBody')
const EatBody = late(() => import('@/screens/food/explore/EatBody'), 'EatBody')
const BusinessTab = late(() => import('@/screens/business/explore/BusinessTab'), 'BusinessTab')

/** The pages of the fixed tabs. Every other tab is an interest. */
const PAGES: Record<ExploreTab, ComponentType<PageProps>> = {
  [SUGGESTED]: ForYouPage,
  [FOLLOWING]: FollowingPage,
  [EAT]: EatBody,
  [STAYS]: StaysBody,
  [DO]: DoPage,
  [BUSINESS]: BusinessTab,
}

const OWN: readonly ExploreTab[] = [EAT, STAYS, BUSINESS]

interface Props extends PageProps {
  tab: ExploreTab
  place: Place
}

/** What a tab of the explore page shows. */
export function TabPage({tab, place, ...page}: Props) {
  // The tabs that need code of their own have it by the time somebody turns to them.
  useEffect(() => {
    void idle()
      .then(() => Promise.all([StaysBody, EatBody, BusinessTab].map(body => body.preload())))
      .catch(() => {})
  }, [])
  const Page = PAGES[tab]
  const body = Page ? <Page {...page} /> : <TopicPage {...page} tab={tab} />
  return (
    <Suspense>
      {OWN.includes(tab) ? <SlidingPage {...place} isActive={page.isActive} body={body} /> : body}
    </Suspense>
  )
}
