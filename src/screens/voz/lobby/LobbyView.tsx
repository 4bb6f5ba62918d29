/*
 * Puts the lobby together: the scene at the back, the lobby over it, and a sheet for the table
 * that was picked. One layout, worked out from the window and its insets, serves both scene and
 * lobby. The rows of tables depend on whether the lobby is shown and its list is in sight, which
 * the lobby reports back. Opening a row sets the state behind the sheet, and its buttons lead to a
 * house table or, by its code, to an online one.
 */
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import type {VozHomeOnline} from '@/components/voz/online/useSigHomeOnline'
import {newSigGame} from '@/lib/voz/engine/engine'
import type {SigHouseTable} from '@/lib/voz/house-tables/tables'
import {lobbyLayout} from '@/lib/voz/screen/layout'
import {theirPieces} from '@/lib/voz/seats/table'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {getSavedSig} from '@/state/voz/saved'
import {useSigSettings} from '@/state/voz/settings'
import {useSigWorld} from '@/state/voz/world'
import type {LobbyActions} from './actions'
import {LOBBY_INK as ink} from './ink'
import {Lobby} from './Lobby'
import {LobbyScene} from './LobbyScene'
import {OpenTableSheet} from './tables/OpenTableSheet'
import {OpenTables} from './tables/OpenTables'
import {useShownTable, useTableRows} from './tables/useTableRows'

interface Props {
  home: boolean
  /**
   * While this is null the calls to go online are skipped, and playing or watching an online table
   * does no more than close the sheet.
   */
  online: VozHomeOnline | null
  canResume: boolean
  lobbyShown: boolean
  actions: LobbyActions
  /** It may take a while until the table stands. */
  onSitDown: (table: SigHouseTable, isWanted: () => boolean) => Promise<void>
  /** The scene's picture stands. */
  onShown: () => void
}

/** The lobby over its scene, with the tables of others. */
export function LobbyView({
  home,
  online,
  canResume,
  lobbyShown,
  actions,
  onSitDown,
  onShown,
}: Props) {
  const {width, height} = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const {rtl} = useReading()
  const world = useSigWorld()
  const layout = lobbyLayout({width, height, insets})
  const match = useShownMatch(canResume)
  // In the side mode the list counts as seen from the start; else it waits for the lobby's report.
  // The mode is read on the first render alone, so a later change of layout does not reset this.
  const [inSight, setInSight] = useState(layout.mode === 'side')
  const {rows, online: state, retry} = useTableRows({lobbyShown, inSight})
  // While the online rows load or after they failed, a row that is missing does not prove that its
  // table is gone, hence `isSure`.
  const table = useShownTable(rows, {
    isSure: state !== 'loading' && state !== 'failed',
    lobbyShown,
  })
  return (
    <View style={StyleSheet.absoluteFill}>
      <LobbyScene {...match} layout={layout} world={world} onShown={onShown} />
      <Lobby
        home={home}
        layout={layout}
        ink={ink}
        online={online}
        canResume={canResume}
        actions={actions}
        onTablesInSight={setInSight}
        tables={room => (
          <OpenTables
            rows={rows}
            ink={ink}
            rtl={rtl}
            {...room}
            online={state}
            onOpen={table.open}
            onRetry={retry}
            onCreate={() => void online?.goOnline({create: true})}
          />
        )}
      />
      <OpenTableSheet
        shown={table.shown}
        open={table.isOpen}
        onClose={table.close}
        fill={ink.accentBright}
        onPlay={async shown => {
          // The sheet is not closed here, since the table may take a while. `isStillOpen` goes
          // along so that the one who sets it up can ask whether it is still wanted.
          if (shown.kind === 'house') {
            await onSitDown(shown.table, table.isStillOpen)
            return
          }
          table.close()
          await online?.goOnline({code: shown.id})
        }}
        onWatch={shown => {
          table.close()
          void online?.goOnline({code: shown.id, watch: true})
        }}
      />
    </View>
  )
}

/**
 * One seat for the player against one for the house, used for the board that shows when no match
 * is saved.
 */
const SEATS = [
  {team: 0, house: false},
  {team: 1, house: true},
] as const

/** The match that waits lies on the sand; else the board as one finds it. */
function useShownMatch(canResume: boolean) {
  const {pieces, board} = useSigSettings()
  const [first] = useState(() => newSigGame({seats: [...SEATS]}))
  // Read once at mount, like the fresh game above, so the board does not change under the lobby
  // when `canResume` does.
  const [saved] = useState(() => (canResume ? getSavedSig() : null))
  // A saved match keeps the pieces it was played with, even if the settings have changed since.
  const own = saved?.settings.pieces ?? pieces
  return {
    state: saved?.state ?? first,
    board: saved?.settings.board ?? board,
    kinds: [own, theirPieces(own)] as const,
  }
}
