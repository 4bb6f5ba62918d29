/*
 * Chooses the body by the mode in the shared business state. BusinessHead switches on the same
 * modes, so a new mode needs a case in both.
 */
import {useBusiness} from '@/state/business/business'
import {CreateBody} from './create/CreateBody'
import {ProjectBody} from './ProjectBody'
import {SwitchBody} from './SwitchBody'
import {WorkBody} from './WorkBody'

/** What the business tab shows below its sentence. */
export function BusinessBody() {
  const {mode, projectId, workplace} = useBusiness()
  switch (mode) {
    case 'create':
      return <CreateBody />
    case 'switch':
      return <SwitchBody />
    case 'work':
      // Without a workplace, nothing is drawn.
      return workplace ? <WorkBody storeDid={workplace} /> : null
    default:
      return projectId ? <ProjectBody projectId={projectId} /> : null
  }
}
