/*
 * Builds the lobby's card and hands it to LobbyFrame, which puts it in place. What is saved, who
 * is signed in and what goes on online are put to lobbyRows, which answers with the rows to show
 * and their order; rowOf then draws each one, mostly as a WayRow with its action from useWays. The
 * only state here is whether the choice of sides is open under the quick row.
 */
import {useIsFocused} from '@react-navigation/native'
import {type ComponentProps, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {AtRest} from '@/components/layer/Layer'
import type {VozHomeOnline} from '@/components/voz/online/useSigHomeOnline'
import {SIG_TABLES} from '@/lib/voz/screen/editions'
import {quickAsk} from '@/lib/voz/screen/lobby'
import {type LobbyRow, lobbyRows} from '@/lib/voz/screen/rows'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import {useTaught} from '@/state/voz/taught'
import {Doors} from './Doors'
import type {LobbyInk} from './ink'
import {LobbyFrame} from './LobbyFrame'
import {LobbyInvites} from './LobbyInvites'
import {LobbyStats} from './LobbyStats'
import {QuickSides} from './QuickSides'
import {useWays, type Way} from './useWays'
import {WayRow} from './WayRow'

/**
 * The card is left out because it is made here; the frame's other props come from the caller and
 * go through as they are.
 */
interface Props extends Omit<ComponentProps<typeof LobbyFrame>, 'card'> {
  ink: LobbyInk
  /** Null where the lobby is not the application's home. */
  online: VozHomeOnline | null
  canResume: boolean
}

/** From here one sits down: alone, with friends at this phone, or with people elsewhere. */
export function Lobby(props: Props) {
  // These three are for the card alone; the rest is the frame's.
  const {ink, online, canResume, ...frame} = props
  const {home, layout, actions} = frame
  const haptics = useHaptics()
  const {hasSession} = useSession()
  const taught = useTaught()
  const [picksSides, setPicksSides] = useState(false)
  const {compact} = layout
  const isFocused = useIsFocused()
  // While the sides are open, the back button closes them instead of leaving. Focus is asked for
  // too, so that a lobby under another screen doesn't take that screen's back button.
  useBackButton(() => setPicksSides(false), picksSides && isFocused)

  // Without online the values fall to null and an empty list, so lobbyRows gets the same shape in
  // either case.
  const liveTable = online?.liveTable ?? null
  const leftTable = online?.leftTable ?? null
  const waiting = online?.waiting ?? []
  const rows = lobbyRows({
    home,
    saved: canResume,
    hasSession,
    tables: SIG_TABLES,
    taught,
    liveTable: liveTable?.code ?? null,
    seatBack: leftTable,
    invites: waiting.length,
  })

  const ways = useWays({home, online, actions, onPickSides: () => setPicksSides(true)})
  const wayRow = (key: Way, lead = false, testID?: string) => {
    const way = ways[key]
    // Any way closes the sides first. The order matters for a way whose own press calls
    // onPickSides: both changes fall in one batch and the last wins, so the sides open. The other
    // way round they would stay shut.
    const press = () => {
      setPicksSides(false)
      way.onPress()
    }
    return (
      <WayRow
        key={key}
        ink={ink}
        testID={testID ?? `sigLobbyPlay-${key}`}
        lead={lead}
        compact={compact}
        bare={home}
        way={{...way, onPress: press}}
      />
    )
  }

  // The order and number of rows are settled in lobbyRows; this only draws. For invites, the first
  // `shown` are drawn and `more` is passed on beside them.
  const rowOf = (entry: LobbyRow) => {
    switch (entry.row) {
      case 'invites':
        return (
          online && (
            <LobbyInvites
              key="invites"
              ink={ink}
              invites={waiting.slice(0, entry.shown)}
              more={entry.more}
              onAccept={invite => void online.accept(invite)}
              onDecline={online.decline}
            />
          )
        )
      case 'resume':
        // One way serves a match on this phone and one online; only the testID tells them apart.
        return wayRow('resume', true, entry.online ? 'sigLobbyResumeOnline' : 'sigLobbyResume')
      case 'house':
        return wayRow('house', entry.lead)
      case 'lesson':
      case 'seat':
        return wayRow(entry.row, true)
      case 'quick':
        return (
          <View key="quick" style={styles.rows}>
            {wayRow('quick')}
            {picksSides && (
              <QuickSides
                ink={ink}
                onPick={side => {
                  haptics('Medium')
                  setPicksSides(false)
                  // The side is closed over before the asking starts, and nothing waits here for
                  // the answer.
                  void online?.goOnline(quickAsk(side))
                }}
              />
            )}
          </View>
        )
      default:
        return wayRow(entry.row)
    }
  }

  const card = (
    <>
      <AtRest
        of={[...rows.map(({row}) => row), ...waiting.map(({id}) => id)]}
        testID="sigLobbyRows"
        style={styles.rows}
      >
        {rows.map(rowOf)}
      </AtRest>
      {home && (
        <Doors ink={ink} compact={compact} onDoor={actions.door} onFriends={actions.friends} />
      )}
      <LobbyStats ink={ink} compact={compact || home} />
    </>
  )
  return <LobbyFrame {...frame} card={card} />
}

const styles = StyleSheet.create({rows: {gap: 8}})
