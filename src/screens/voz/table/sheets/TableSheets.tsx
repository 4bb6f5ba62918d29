/*
 * Draws the panels of an online table from the one `sheet` value that the caller holds, so opening
 * a panel replaces whichever was open before. Closing goes back the same way, as
 * `onSheet(undefined)`. The talk and invite panels stay mounted and are told whether they are
 * open, while the mound sheet needs `shown` for its rules and is left out until that exists. Words
 * chosen in the talk panel pass through a pause here before they reach `line.say`.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {VoicesSwitch} from '@/components/games/mic/VoicesSwitch'
import {type MoundPage, MoundSheet} from '@/components/voz/sheets/rules/MoundSheet'
import type {SigInvite} from '@/lib/voz/table/invite'
import {tableTitle} from '@/lib/voz/table/names'
import type {SigPerson} from '@/lib/voz/table/record'
import type {TableVoice} from '@/state/games/voice/voice'
import type {VozTableHook} from '@/state/voz/online/useSigTable'
import {Watchers} from '../faces/Watchers'
import {InviteSheet} from './InviteSheet'
import {TalkSheet} from './TalkSheet'

/** At most one word a second goes out. */
const SAY_PAUSE_MS = 1000

export type TableSheet = 'talk' | 'invite' | MoundPage

interface Props {
  sheet: TableSheet | undefined
  onSheet: (sheet: TableSheet | undefined) => void
  line: VozTableHook
  me: string | null
  /** Nothing where the table has no voices. */
  voice: TableVoice | undefined
  onPerson: (person: SigPerson) => void
  onInvited: (invites: SigInvite[]) => void
  onShare: () => void
}

/** The panels that open over an online table, one at a time. */
export function TableSheets(props: Props) {
  const {sheet, onSheet, line, me, voice, onPerson, onInvited, onShare} = props
  const {i18n} = useLingui()
  const {table, shown, serverCaps, invites} = line
  const saidAt = useRef(0)
  const close = () => onSheet(undefined)
  // The double negation turns a count of 0 into false. A bare 0 would be rendered as text outside
  // a `Text`, which React Native does not accept.
  const watchers = !!table?.spectators.length && (
    <View style={styles.watchers}>
      <Watchers
        people={table.spectators}
        onPerson={person => {
          close()
          onPerson(person)
        }}
      />
    </View>
  )
  return (
    <>
      <TalkSheet
        open={sheet === 'talk'}
        caps={serverCaps}
        onSay={said => {
          const now = Date.now()
          // A word that comes too soon is dropped, not queued, and doesn't move `saidAt`. After
          // one sent at 5000, a tap at 5900 is lost (900 < 1000) and one at 6000 goes out.
          if (now - saidAt.current < SAY_PAUSE_MS) return
          saidAt.current = now
          line.say(said)
        }}
        onClose={close}
      />
      {shown && (
        <MoundSheet
          online
          name={table ? tableTitle(table, i18n._.bind(i18n)) : undefined}
          page={sheet === 'menu' || sheet === 'rules' ? sheet : null}
          more={
            <>
              {voice && <VoicesSwitch voice={voice} />}
              {watchers}
            </>
          }
          rules={shown.state.rules}
          onPage={onSheet}
          onClose={close}
        />
      )}
      <InviteSheet
        open={sheet === 'invite'}
        table={table}
        me={me}
        invites={invites}
        onSent={onInvited}
        onShare={onShare}
        onClose={close}
      />
    </>
  )
}

const styles = StyleSheet.create({watchers: {alignItems: 'center', paddingBottom: 12}})
