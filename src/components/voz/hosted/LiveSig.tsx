import {StyleSheet, View} from 'react-native'
import {ThemeProvider} from '@/components/theme'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {HostSig} from './HostSig'
import {WatchSig} from './WatchSig'

export interface LiveTable {
  session: LiveSession
  box: {width: number; height: number}
  /** Whoever plays across is painted. */
  scene: boolean
}

interface Props extends LiveTable {
  role: 'host' | 'viewer'
  hostName: string
  onSeats: (seats: LiveSeats) => void
}

/** The board game in a live: on its host's phone, and on all others. */
export const LiveSig = ({role, hostName, onSeats, ...table}: Props) => (
  <ThemeProvider theme="dark">
    <View testID="liveSig" style={[styles.box, table.box]}>
      {role === 'host' ? (
        <HostSig {...table} hostName={hostName} onSeats={onSeats} />
      ) : (
        <WatchSig {...table} />
      )}
    </View>
  </ThemeProvider>
)

const styles = StyleSheet.create({box: {overflow: 'hidden'}})
