import {type ComponentType, Suspense} from 'react'
import {late} from '@/components/late'
import type {PlusRoute} from '@/state/shell/plus-sheet/plus-store'

/** What every page of the plus sheet gets. */
export interface PlusPageProps {
  route: PlusRoute
  isTop: boolean
  back: () => void
  push: (route: PlusRoute) => void
  replace: (route: PlusRoute) => void
  /** Outside the sheet: leaves so many pages at once, when what they were about is no more. */
  onGone?: (pages: number) => void
}

/** The page of each route by its name. Each loads when it is first opened. */
const PAGES: {[Name in PlusRoute['name']]: ComponentType<PlusPageProps>} = {
  root: late(() => import('./RootPage'), 'RootPage'),
  projects: late(() => import('./ProjectsPage'), 'ProjectsPage'),
  project: late(() => import('./project/ProjectPage'), 'ProjectPage'),
  'project-rooms': late(() => import('./project/RoomsPage'), 'RoomsPage'),
  'project-room': late(() => import('./project/RoomPage'), 'RoomPage'),
  'project-page': late(() => import('./web/ProjectPagePage'), 'ProjectPagePage'),
  'project-page-settings': late(
    () => import('./web/ProjectPageSettingsPage'),
    'ProjectPageSettingsPage',
  ),
  shop: late(() => import('./ShopEditPage'), 'ShopEditPage'),
  history: late(() => import('./HistoryPage'), 'HistoryPage'),
  idea: late(() => import('./IdeaPage'), 'IdeaPage'),
  earn: late(() => import('@/screens/Guide/EarnPage'), 'EarnPage'),
  guide: late(() => import('@/screens/Guide/GuidePage'), 'GuidePage'),
  'new-project': late(() => import('@/screens/NewProject/NewProjectWizard'), 'NewProjectWizard'),
  vorn: late(() => import('./assistant/VornPage'), 'VornPage'),
  'vorn-change': late(() => import('./assistant/VornChangePage'), 'VornChangePage'),
  'vorn-memory': late(() => import('./assistant/VornMemoryPage'), 'VornMemoryPage'),
  'vorn-remember': late(() => import('./assistant/VornRememberPage'), 'VornRememberPage'),
}

export function PlusPage(props: PlusPageProps) {
  const Page = PAGES[props.route.name]
  return (
    <Suspense>
      <Page {...props} />
    </Suspense>
  )
}
