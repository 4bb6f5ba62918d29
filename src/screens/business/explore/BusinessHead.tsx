/*
 * Chooses the head by mode, case for case like BusinessBody, so that the sentence and what stands
 * below it speak of the same business.
 */
import {useBusiness} from '@/state/business/business'
import {CreateHead} from './create/CreateHead'
import {StatusHead} from './heads/StatusHead'
import {SwitchHead} from './heads/SwitchHead'
import {WorkHead} from './heads/WorkHead'

/** The sentence that the business tab begins with. */
export function BusinessHead() {
  const business = useBusiness()
  const {mode, projectId, workplace} = business
  switch (mode) {
    case 'create':
      return <CreateHead {...business} />
    case 'switch':
      return <SwitchHead />
    case 'work':
      return workplace ? <WorkHead storeDid={workplace} /> : null
    // A mode without its own case lands here and needs a projectId.
    default:
      return projectId ? <StatusHead projectId={projectId} /> : null
  }
}
