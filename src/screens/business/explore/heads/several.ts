import {useWorkplaces} from '@/state/business/pill/workplaces'
import {useProjectsQuery} from '@/state/business/queries/projects'

/** Whether there is another business to go to. */
export function useHasSeveral(): boolean {
  const {data: projects = []} = useProjectsQuery()
  return projects.length + useWorkplaces().places.length > 1
}
