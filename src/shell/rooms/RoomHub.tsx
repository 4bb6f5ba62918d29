import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {TabbedHub} from '@/components/studio/tabbed-hub/TabbedHub'
import {useStudioTabs} from '@/screens/studio/StudioTabs/useStudioTabs'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {type RouteName, routeOf} from '@/state/shell/routes/table'
import {OwnStoreRoom} from '@/state/studio/rooms/OwnStoreRoom'
import type {TabOfRoom} from '@/state/studio/rooms/table'
import {roomSurvivesStore, studioRoomByRoute} from '@/state/studio/rooms/table'
import {ComingScreen} from '../navigators/ComingScreen'

/** A room of the studio, with all of its tabs. */
export function RoomHub(props: ScreenProps<RouteName>) {
  const {t} = useLingui()
  const {name} = props.route
  const [wanted] = useState(() =>
    studioRoomByRoute(name)!.tabs.map((tab): TabOfRoom => [name, tab]),
  )
  const tabs = useStudioTabs(wanted)
  if (!tabs.length) return <ComingScreen {...props} />
  const hub = <TabbedHub title={t(routeOf(name)!.title)} tabs={tabs} />
  // What staff can't open shows nobody else's store.
  return roomSurvivesStore(name, {isOwn: false}) ? hub : <OwnStoreRoom>{hub}</OwnStoreRoom>
}
