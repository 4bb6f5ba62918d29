import {useMutation, useQueryClient} from '@tanstack/react-query'
import {createOnceEach} from '@/base/once'
import {
  createProject,
  type NewProject,
  type Project,
  type ProjectChanges,
  updateProject,
} from '@/lib/business/api/projects'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {isKitchen} from '@/lib/business/kind'
import {newProjectOf, planOf} from '@/lib/business/setup/plan'
import {OF_A_PROJECT} from '@/state/business/queries/keys'
import {reopenKitchen} from '@/state/food/with-restaurant'
import {refresh} from '@/state/trade/queries/hooks'
import {runSetup, type SetupResult} from './setup'

/** A project that was made, and what became of its setup. */
export interface MadeProject extends SetupResult {
  project: Project
}

const told = ({title, description = '', vertical = null, capabilities = []}: ProjectChanges) =>
  JSON.stringify([title, description, vertical, capabilities.toSorted()])

/** After a lost answer the owner may have changed the draft: the backend then gives what it made before. */
export async function projectOf({requestKey, ...wanted}: NewProject): Promise<Project> {
  const project = await createProject({...wanted, requestKey})
  if (told(project) === told(wanted)) return project
  return updateProject(project.id, {description: '', ...wanted}).catch(() => project)
}

const inOneGo = createOnceEach<MadeProject>()

/** By their request keys. */
const madeDrafts = new Set<string>()

/** What still comes in for it, such as a photo, makes no new draft of it. */
export const isMade = ({requestKey}: ProjectDraft) => madeDrafts.has(requestKey)

const createFromDraft = (draft: ProjectDraft) =>
  inOneGo(draft.requestKey, async () => {
    const project = await projectOf(newProjectOf(draft))
    madeDrafts.add(draft.requestKey)
    if (isKitchen(project)) void reopenKitchen()
    return {project, ...(await runSetup(project, draft, planOf(draft)))}
  })

interface Retry {
  made: MadeProject
  draft: ProjectDraft
}

const retrySetup = ({made, draft}: Retry) =>
  inOneGo(made.project.id, async () => {
    const {project, failed} = made
    const again = await runSetup(project, draft, failed)
    // Only "setup" counts what the store has.
    const {rooms, services} = failed.includes('setup') ? again : made
    return {project, ...again, rooms, services}
  })

export function useRefreshMade() {
  const queryClient = useQueryClient()
  return () => void refresh(queryClient, OF_A_PROJECT)
}

/** Makes the business of a draft. Two presses, or a second try after a lost answer, make one. */
export function useCreateProjectFromDraft() {
  const onSuccess = useRefreshMade()
  return useMutation({mutationFn: createFromDraft, onSuccess, networkMode: 'always'})
}

/** Runs the steps again that did not go through. */
export function useRetryProjectSetup() {
  const onSuccess = useRefreshMade()
  return useMutation({mutationFn: retrySetup, onSuccess, networkMode: 'always'})
}
