import type {Project} from '@/lib/business/api/projects'
import {kindOfProject, waitingFits} from '@/lib/business/kind'
import {keptBusinessProject} from '../business'
import type {WaitingDoor} from '../doors/waiting'
import type {Workplace} from './workplaces'

/** The project that the user most likely wants now. Those with work waiting come first. */
export function pickProject(
  projects: readonly Project[] | undefined,
  doors: readonly Pick<WaitingDoor, 'key'>[] = [],
): {project: Project; needy: boolean} | null {
  if (!projects?.length) return null
  const newest = projects.toSorted(
    (a, b) => Date.parse(b.updatedAt ?? '') - Date.parse(a.updatedAt ?? '') || 0,
  )
  const needy = newest.filter(project => {
    const kind = kindOfProject(project, project.store !== null)
    return doors.some(({key}) => waitingFits(kind, key))
  })
  const pool = needy.length ? needy : newest
  const kept = keptBusinessProject()
  const project = pool.find(({id}) => id === kept) ?? pool[0]!
  return {project, needy: needy.length > 0}
}

/** The workplace to show rather than the project, if there is one. */
export function pickWorkplace(
  places: readonly Workplace[],
  chosen: ReturnType<typeof pickProject>,
): Workplace | undefined {
  const busy = places.find(({jobs}) => jobs.length) ?? places.find(({pending}) => pending)
  if (busy && !chosen?.needy) return busy
  return chosen ? undefined : places[0]
}
