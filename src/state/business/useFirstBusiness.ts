import {useEffect, useEffectEvent, useState} from 'react'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {
  forgetBusinessWork,
  openBusinessCreate,
  openBusinessStatus,
  openBusinessWork,
  useBusiness,
} from '@/state/business/business'
import {useBusinessPill} from '@/state/business/pill/pill'
import {useWorkplaces} from '@/state/business/pill/workplaces'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useSession} from '@/state/session'

/**
 * While nothing is chosen yet, the tab shows what the way into it would: a project, else a store where
 * the user helps out, else the questions to a new business. `isActive`: the tab is in front.
 */
export function useFirstBusiness(isActive: boolean) {
  const {mode, projectId, workplace} = useBusiness()
  const {hasSession} = useSession()
  const projects = useProjectsQuery()
  const memberships = useMyStaffMembershipsQuery({enabled: hasSession})
  const {places, loaded} = useWorkplaces()
  const pill = useBusinessPill()

  const isWorkOver = mode === 'work' && loaded && !places.some(one => one.storeDid === workplace)
  useEffect(() => {
    if (isWorkOver) forgetBusinessWork()
  }, [isWorkOver])

  // The page that a finger pulls in is chosen before it can be seen. One that was left stays as it is.
  const [wasLeft, setLeft] = useState(false)
  useEffect(() => (isActive ? () => setLeft(true) : undefined), [isActive])

  const isNew = mode === 'status' && !projectId
  const isKnown = !hasSession || (projects.isSuccess && !memberships.isPending)
  const choose = useEffectEvent(() => {
    if (pill?.kind === 'project') openBusinessStatus(pill.project.id)
    else if (pill?.kind === 'work') openBusinessWork(pill.place.storeDid)
    else openBusinessCreate(pill?.kind === 'start' ? pill.intent : null)
  })
  const isDue = isNew && isKnown && (isActive || !wasLeft)
  useEffect(() => {
    if (isDue) choose()
  }, [isDue])
  return {isNew, isError: isNew && projects.isError, retry: () => void projects.refetch()}
}
