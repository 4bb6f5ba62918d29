import type {Project} from '@/lib/api/mirvak/projects'
import type {ProjectKind} from '@/lib/projects/kind'

/** What tells how a project that stands is called. */
export const whatOf = ({vertical, settings}: Project, kind: ProjectKind) => ({
  kind,
  playbook: vertical,
  placeKind: settings.placeKind,
})
