import {createContext, type ReactNode, useContext} from 'react'
import type {Project} from '@/lib/business/api/projects'
import {isPaidFor, kindOfProject} from '@/lib/business/kind'
import {isOfProject} from '@/lib/business/shop-project'
import {useSurfaceHere} from '@/state/assistant/surface/surface'
import {useProjectQuery, useProjectsQuery} from '@/state/business/queries/projects'

/** The project that a screen of the studio is about. */
interface ProjectScope {
  projectId: string
  title?: string
}

/** What a route's parameter puts in scope. Links can hold anything. */
export const scopeOf = (id: unknown): ProjectScope | null =>
  typeof id === 'string' && id ? {projectId: id} : null

const ScopeContext = createContext<ProjectScope | null>(null)
ScopeContext.displayName = 'ProjectScopeContext'

/** Tells the assistant which project the user looks at. */
export function useProjectSurface(scope: ProjectScope | null) {
  const {projectId: id, title} = scope ?? {}
  useSurfaceHere(id ? {kind: 'project', ref: title ? {id, title} : {id}} : null)
}

interface Props {
  scope: ProjectScope | null
  /** Nobody looks at it now, though its screen is in front. */
  isHidden?: boolean
  children: ReactNode
}

export function ProjectScopeProvider({scope, isHidden = false, children}: Props) {
  useProjectSurface(isHidden ? null : scope)
  return <ScopeContext.Provider value={scope}>{children}</ScopeContext.Provider>
}

export const useProjectScope = () => useContext(ScopeContext)

/** The given project, else the one that the screen is about. */
export function useScopedProjectId(projectId?: string): string | undefined {
  const scope = useProjectScope()
  return projectId || scope?.projectId || undefined
}

/** Whether the screen also shows what names no project: that is of the shop's, or of the whole account. */
export function useShowsUnnamed(): boolean {
  const projectId = useScopedProjectId()
  const {data} = useProjectsQuery(!!projectId)
  return !projectId || (!!data && isOfProject(projectId, data))
}

/** The name of the business that something is of, on a screen that shows several under the name of the first. */
export function useOtherShop(projectId?: string | null): string | undefined {
  const isScoped = !!useScopedProjectId()
  // A list has many rows. Its screen asks for the businesses.
  const {data} = useProjectsQuery(false)
  if (isScoped || !projectId || isOfProject(projectId, data)) return
  return data?.find(({id}) => id === projectId)?.title
}

/** Whether the account's sums, which name no business, are those of the one that the screen is about. */
export function useOwnsSums(): boolean {
  const projectId = useScopedProjectId()
  const {data} = useProjectsQuery(!!projectId)
  const isPaid = (project: Project) => isPaidFor(kindOfProject(project, !!project.store), project)
  return !projectId || (!!data && !data.some(one => one.id !== projectId && isPaid(one)))
}

/** Under which key drafts of a store are kept: null for the account's first one. */
export function useDraftStoreKey(projectId?: string): string | null {
  const {data} = useProjectQuery(projectId)
  return projectId && data?.store?.kind !== 'first' ? projectId : null
}
