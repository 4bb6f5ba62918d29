import {useLingui} from '@lingui/react/macro'
import {useMemo} from 'react'
import type {HubTab} from '@/components/studio/tabbed-hub/TabSlot'
import {canOpenTab} from '@/state/shell/routes/v1'
import {studioRoomByRoute, type TabOfRoom} from '@/state/studio/rooms/table'
import {STUDIO_TABS} from './table'

/** A tab of a room, when the edition shows it and its screen is there. */
export function studioTab([route, tab]: TabOfRoom) {
  const room = studioRoomByRoute(route)
  return room && canOpenTab(room.key, tab) ? STUDIO_TABS[route]?.[tab] : undefined
}

/** Tabs of the studio's rooms, for a hub. Give the same list of them. */
export function useStudioTabs(wanted: readonly TabOfRoom[]): readonly HubTab[] {
  const {t} = useLingui()
  return useMemo(
    () =>
      wanted.flatMap(one => {
        const tab = studioTab(one)
        return tab ? {...tab, key: one[1], label: t(tab.label)} : []
      }),
    [wanted, t],
  )
}
