import type {Project} from '@/lib/business/api/projects'
import type {ProjectKind} from '@/lib/business/kind'

/** What tells how a project that stands is called. */
export const whatOf = ({vertical, settings}: Project, kind: ProjectKind) => ({
  kind,
  playbook: vertical,
  placeKind: settings.placeKind,
})
