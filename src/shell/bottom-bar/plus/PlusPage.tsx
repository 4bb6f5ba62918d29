/*
 * Finds the component for a route of the plus sheet and renders it with the props that all of its
 * pages share. The table is typed over every route name, so a new route does not compile until it
 * has a page here. Suspense has no fallback: the place stays empty while a page's code loads.
 */
import {type ComponentType, Suspense} from 'react'
import {late} from '@/components/late'
import type {PlusRoute} from '@/state/shell/plus-sheet/plus-store'

/** What every page of the plus sheet gets. */
export interface PlusPageProps {
  route: PlusRoute
  /**
   * False for a page that lies under another one, which stays mounted and keeps its state.
   */
  isTop: boolean
  back: () => void
  push: (route: PlusRoute) => void
  /**
   * Puts another page in this one's place, as IdeaPage does once its project is made, so that
   * going back does not lead to the finished form.
   */
  replace: (route: PlusRoute) => void
  /** Outside the sheet: leaves so many pages at once, when what they were about is no more. */
  onGone?: (pages: number) => void
}

/** The page of each route by its name. Each loads when it is first opened. */
const PAGES: {[Name in PlusRoute['name']]: ComponentType<PlusPageProps>} = {
  root: late(() => import('./RootPage'), 'RootPage'),
  projects: late(() => import('./ProjectsPage'), 'ProjectsPage'),
  project: late(() => import('@/shell/business/ProjectPage'), 'ProjectPage'),
  'project-rooms': late(() => import('@/shell/business/RoomsPage'), 'RoomsPage'),
  'project-room': late(() => import('@/shell/business/RoomPage'), 'RoomPage'),
  'project-page': late(() => import('@/shell/business/web/ProjectPagePage'), 'ProjectPagePage'),
  'project-page-settings': late(
    () => import('@/shell/business/web/ProjectPageSettingsPage'),
    'ProjectPageSettingsPage',
  ),
  shop: late(() => import('./ShopEditPage'), 'ShopEditPage'),
  history: late(() => import('./HistoryPage'), 'HistoryPage'),
  idea: late(() => import('./IdeaPage'), 'IdeaPage'),
  earn: late(() => import('@/screens/guides/EarnPage'), 'EarnPage'),
  guide: late(() => import('@/screens/guides/GuidePage'), 'GuidePage'),
  'new-project': late(
    () => import('@/screens/business/NewProject/NewProjectWizard'),
    'NewProjectWizard',
  ),
  vorn: late(() => import('@/shell/assistant/pages/VornPage'), 'VornPage'),
  'vorn-change': late(() => import('@/shell/assistant/pages/VornChangePage'), 'VornChangePage'),
  'vorn-memory': late(() => import('@/shell/assistant/pages/VornMemoryPage'), 'VornMemoryPage'),
  'vorn-remember': late(
    () => import('@/shell/assistant/pages/VornRememberPage'),
    'VornRememberPage',
  ),
}

export function PlusPage(props: PlusPageProps) {
  // The table stands outside the component, so one name gives the same component at each render.
  // Made in here, it would be a new one each time, and the page would lose its state.
  const Page = PAGES[props.route.name]
  return (
    <Suspense>
      <Page {...props} />
    </Suspense>
  )
}
