import {useWorkplaces} from '@/state/projects/pill/workplaces'
import {useProjectsQuery} from '@/state/queries/projects/projects'

/** Whether there is another business to go to. */
export function useHasSeveral(): boolean {
  const {data: projects = []} = useProjectsQuery()
  return projects.length + useWorkplaces().places.length > 1
}
