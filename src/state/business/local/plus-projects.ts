import {useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {timeOf} from '@/base/time'
import type {Project, Vertical} from '@/lib/business/api/projects'
import {RQKEY_PROJECTS} from '@/state/business/queries/keys'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useSession} from '@/state/session'
import {refresh} from '@/state/trade/queries/hooks'
import {type LocalProject, useLocalProjects} from './local'
import {pushLocalProjects} from './push'

/** A project as the plus sheet lists it. */
export interface PlusProject extends LocalProject {
  /** Kept on this phone alone, for now. */
  local: boolean
  vertical: Vertical | null
  hasStore: boolean
  /** Of a stay. */
  placeKind?: string
}

const ofBackend = (project: Project): PlusProject => ({
  id: project.id,
  title: project.title,
  goal: project.description ?? '',
  updatedAt: project.updatedAt ?? '',
  local: false,
  vertical: project.vertical,
  hasStore: project.store !== null,
  placeKind: project.settings.placeKind,
})

const ofPhone = (project: LocalProject): PlusProject => ({
  ...project,
  local: true,
  vertical: null,
  hasStore: false,
})

/** What was noted without a network goes out as soon as the backend answers again. */
export function useLocalProjectsPushed() {
  const did = useSession().currentAccount?.did
  const queryClient = useQueryClient()
  const local = useLocalProjects()
  const {isSuccess} = useProjectsQuery(local.length > 0)
  useEffect(() => {
    if (did && isSuccess && local.length) {
      void pushLocalProjects(did, () => void refresh(queryClient, [RQKEY_PROJECTS]))
    }
  }, [did, isSuccess, local, queryClient])
}

/** The account's projects, the latest first, with those that still have to reach the backend. */
export function usePlusProjects() {
  const {data = [], isLoading, error, refetch} = useProjectsQuery()
  const local = useLocalProjects()
  useLocalProjectsPushed()
  const projects = [...data.map(ofBackend), ...local.map(ofPhone)].toSorted(
    (a, b) => timeOf(b.updatedAt) - timeOf(a.updatedAt),
  )
  return {projects, isLoading, error: data.length ? null : error, refetch}
}
