import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import {type Store, useStore} from '@/base/store'
import {FriendsSheet} from '@/components/voz/people/FriendsSheet'
import {type WorldPage, WorldSheet} from '@/components/voz/sheets/world/WorldSheet'
import {type SetupPage, TableSheet} from './setup/TableSheet'

/** What lies over the lobby: a table that is set up, a door, or one's friends. */
export type OpenSheet = {setup: SetupPage} | {door: WorldPage} | 'friends' | null

interface Props {
  /** Kept apart from the lobby, which stays as it is when a sheet comes. */
  sheet: Store<OpenSheet>
  onSit: (way: SetupPage) => Promise<void>
}

export function VozSheets({sheet, onSit}: Props) {
  const now = useStore(sheet)
  const close = () => sheet.set(null)
  // What leads to a table, a friend or a banner, leaves nothing over it.
  const isFocused = useIsFocused()
  useEffect(() => {
    if (!isFocused) sheet.set(null)
  }, [isFocused, sheet])
  const setup = now && typeof now === 'object' && 'setup' in now ? now.setup : null
  const door = now && typeof now === 'object' && 'door' in now ? now.door : null
  return (
    <>
      <TableSheet page={setup} onClose={close} onSit={() => setup && void onSit(setup)} />
      <WorldSheet page={door} onClose={close} />
      <FriendsSheet open={now === 'friends'} onClose={close} />
    </>
  )
}
