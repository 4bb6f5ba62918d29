/*
 * Chooses between the host's table and the watcher's, and gives both the size of the live's box
 * through context. That way `useRondaLayout` measures by this box instead of the window, with no
 * insets at top and bottom.
 */
import {LiveBox} from '@/components/games/card-table/live/LiveBox'
import {ThemeProvider} from '@/components/theme'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {RondaBoxContext} from '../layout/useRondaLayout'
import {HostRonda} from './HostRonda'
import {WatchRonda} from './WatchRonda'

/**
 * Only these parts of a session are asked for, so anything that has them can serve as the line.
 */
export type RondaLine = Pick<
  LiveSession,
  'phase' | 'isReconnecting' | 'streamId' | 'hostDid' | 'sendGame' | 'sendGameTo' | 'onGame'
>

interface Props {
  role: 'host' | 'viewer'
  session: RondaLine
  box: {width: number; height: number}
  hostName: string
  myName: string
  onSeats: (seats: LiveSeats) => void
}

/** Ronda in a live: on its host's phone, and on all others. */
export const LiveRonda = ({role, session, box, hostName, myName, onSeats}: Props) => (
  <ThemeProvider theme="dark">
    <LiveBox testID="liveRonda" box={box} least={640}>
      {size => (
        <RondaBoxContext.Provider value={{...size, top: 0, bottom: 0}}>
          {role === 'host' ? (
            <HostRonda line={session} hostName={hostName || myName} onSeats={onSeats} />
          ) : (
            <WatchRonda line={session} />
          )}
        </RondaBoxContext.Provider>
      )}
    </LiveBox>
  </ThemeProvider>
)
