import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import type {Project} from '@/lib/business/api/projects'
import {type ProjectKind, waitingIn} from '@/lib/business/kind'
import {isolated} from '@/lib/strings/text'
import type {BusinessKind} from '@/state/business/business-intent/guess'
import {
  markBusinessPillSeen,
  markBusinessPillTapped,
  useBusinessIntent,
} from '@/state/business/business-intent/intent'
import {useProjectQuery, useProjectsQuery} from '@/state/business/queries/projects'
import {openExplore} from '@/state/home/explore/open'
import {useExploreTab} from '@/state/home/explore/tab'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useSession} from '@/state/session'
import {isStageTaken, useStage} from '@/state/shell/spine/stage'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {
  openBusinessCreate,
  openBusinessStatus,
  openBusinessSwitch,
  openBusinessWork,
  useBusiness,
} from '../business'
import {useWaiting} from '../doors/waiting'
import {useWaitingIn} from '../doors/waiting-here'
import {useKeptDrafts} from '../drafts/kept'
import {kindSeed, openNewProject} from '../open'
import {pickProject, pickWorkplace} from './choose'
import {useWorkplaces, type Workplace, waitingAt} from './workplaces'

interface Waiting {
  /** What waits on the page that it opens. */
  count: number
  /** There is more than one business to choose from. */
  several: boolean
}

/** The way into the business tab: the one business that the user most likely wants now. */
type BusinessPill = {label: string} & (
  | ({kind: 'project'; project: Project} & Waiting)
  | ({kind: 'work'; place: Workplace} & Waiting)
  | {kind: 'draft'; of: ProjectKind}
  | {kind: 'start'; intent: BusinessKind | null}
)

export const useBusinessPill = (): BusinessPill | null => useDecidedPill().pill

/** With it, whether some of what decides it is still on its way. */
export function useDecidedPill(): {pill: BusinessPill | null; isPending: boolean} {
  const {t} = useLingui()
  const {hasSession} = useSession()
  // What the tab showed last decides among equals.
  useBusiness()
  const projects = useProjectsQuery()
  const waiting = useWaiting()
  const {places, isLoading} = useWorkplaces()
  const [draft] = useKeptDrafts()
  const intent = useBusinessIntent()
  // What is sold out counts nowhere, and hides no work elsewhere.
  const doors = waiting.doors.filter(({key}) => key !== 'stock')
  const waitingAtProject = useWaitingIn(waiting.needs)
  // A second shop has doors of the same kind, and none of the work behind them.
  const busy = projects.data?.filter(({id}) => {
    const {sales, disputes} = waitingAtProject(id)
    return sales.length + disputes.length > 0
  })
  const chosen = hasSession ? pickProject(busy?.length ? busy : projects.data, doors) : null
  const here = waitingAtProject(chosen?.project.id)

  const pill = ((): BusinessPill | null => {
    if (!hasSession || !projects.isSuccess) return null
    const place = pickWorkplace(places, chosen)
    const several = projects.data.length + places.length > 1
    if (place) {
      const count = waitingAt(place)
      return {kind: 'work', label: place.name || t`Your work`, place, count, several}
    }
    if (chosen) {
      const {project} = chosen
      const count = waitingIn(project, project.store !== null, [
        {key: 'orders', count: here.orders.length},
        {key: 'bookings', count: here.bookings.length},
        {key: 'disputes', count: here.disputes.length},
      ])
      const label = project.title.trim() || t`Your business`
      return {kind: 'project', label, project, count, several}
    }
    if (draft?.draft.kind) {
      const typed = draft.draft.name.trim()
      const name = isolated(typed)
      const label = typed ? t`Continue with ${name}` : t`Continue with your business`
      return {kind: 'draft', label, of: draft.draft.kind}
    }
    if (!intent) return null
    return {kind: 'start', label: t`Start your business`, intent: intent.kind ?? null}
  })()

  const isStart = pill?.kind === 'start'
  useEffect(() => {
    if (isStart) markBusinessPillSeen()
  }, [isStart])
  return {pill, isPending: waiting.isPending || isLoading}
}

/** Everything that waits for the user as a business person, in all businesses. */
export function useBusinessCount(): number {
  const {hasSession} = useSession()
  const {count} = useWaiting()
  const {places} = useWorkplaces()
  return hasSession ? count + waitingAt(...places) : 0
}

/** What the business tab is called while it is in front and nothing lies over it. */
export function useBusinessDoorName(): string | null {
  const {t} = useLingui()
  const isTaken = useStage(isStageTaken)
  const isHere = useExploreTab() === BUSINESS && !isTaken
  const {mode, projectId, workplace} = useBusiness()
  const isAtWork = isHere && mode === 'work'
  const showsProject = isHere && (mode === 'status' || mode === 'switch')
  const {data: store} = useStoreProfileQuery(workplace ?? '', isAtWork)
  const {data: project} = useProjectQuery(showsProject && projectId ? projectId : '')
  if (isAtWork) return store?.storeName?.trim() || null
  if (showsProject) return project?.title.trim() || null
  return isHere ? t`New business` : null
}

function openIts(pill: Extract<BusinessPill, {kind: 'project' | 'work'}>) {
  if (pill.kind === 'project') openBusinessStatus(pill.project.id)
  else openBusinessWork(pill.place.storeDid)
}

export function openBusinessFromPill(pill: BusinessPill) {
  markBusinessPillTapped()
  if (pill.kind === 'draft' || pill.kind === 'start') {
    const kind = pill.kind === 'draft' ? pill.of : pill.intent
    if (openNewProject(kindSeed(kind))) return
    if (pill.kind === 'draft') openBusinessCreate()
    else openBusinessCreate(kind)
  } else openIts(pill)
  openExplore(BUSINESS)
}

/** The same, with all businesses to choose from where there are several. */
export function openBusinessChoiceFromPill(pill: BusinessPill) {
  if (!('several' in pill && pill.several)) return openBusinessFromPill(pill)
  markBusinessPillTapped()
  openIts(pill)
  openBusinessSwitch()
  openExplore(BUSINESS)
}
