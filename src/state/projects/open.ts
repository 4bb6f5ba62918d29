import {createSlot} from '@/base/slot'

/** What a new project begins with. */
export interface ProjectSeed {
  kind: string
}

export const kindSeed = (kind: string): ProjectSeed => ({kind})

/** Opens the wizard that sets a project up. Gives false when it can't. */
export const openNewProject = createSlot<[seed?: ProjectSeed], boolean>(
  'openNewProject',
  false,
  'the projects',
)

/** Shows how a project does, on the business tab. */
export const openBusinessStatus = createSlot<[projectId: string], void>(
  'openBusinessStatus',
  undefined,
  'the projects',
)
