import {useProjectQuery} from '@/state/business/queries/projects'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {OwnStoreRoom} from '@/state/studio/rooms/OwnStoreRoom'
import {ProjectScopeProvider, scopeOf} from '@/state/studio/rooms/scope'
import {StudioWorkspaceBody} from './StudioWorkspaceBody'

/** The owner's desk: what waits, the answer to any question about the shop, and the pages behind both. */
export function StudioWorkspaceScreen(props: ScreenProps<'StudioWorkspace'>) {
  const scope = scopeOf(props.route.params?.projectId)
  const {data: project} = useProjectQuery(scope?.projectId)
  return (
    <ProjectScopeProvider scope={scope && {...scope, title: project?.title}}>
      <OwnStoreRoom>
        <StudioWorkspaceBody {...props} />
      </OwnStoreRoom>
    </ProjectScopeProvider>
  )
}
