/*
 * Runs one online table and decides what is on screen. The ask made on mount goes to useTableTalk,
 * and the line that comes back feeds the hooks for news, seat, leaving and board. From table,
 * shown, ended and the board's open state follows one of four views: the match, the waiting room,
 * a loader or the closing card. The rail, the status and the sheets lie over these. Invites made
 * here all pass through one function, wherever they come from.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {KeepAwake} from '@/components/KeepAwake'
import {Loader} from '@/components/Loader/Loader'
import {useBursts} from '@/components/voz/bursts/useBursts'
import {AtyarPill} from '@/components/voz/pills/AtyarPill'
import {Backdrop} from '@/components/voz/scene/Backdrop'
import {backendNow} from '@/lib/api/mirvak/clock'
import {WEB_HOST} from '@/lib/links/hosts'
import {shareUrl} from '@/lib/links/share'
import {atyarMayStart} from '@/lib/voz/engine/atyar'
import {atyarOwnerHere} from '@/lib/voz/table/atyar'
import type {SigInvite} from '@/lib/voz/table/invite'
import {tableTitle} from '@/lib/voz/table/names'
import {offerFrom, type SeatOffer} from '@/lib/voz/table/offers'
import {askOf, lobbyTableRules, type TableParams} from '@/lib/voz/table/params'
import {isPlaying} from '@/lib/voz/table/record'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSigInvitesAt} from '@/state/voz/online/invites'
import {useGoOnline} from '@/state/voz/online/useGoOnline'
import {useInviteTo} from '@/state/voz/online/useInviteTo'
import {useKeptSeat} from '@/state/voz/online/useKeptSeat'
import {useTableNews} from '@/state/voz/online/useTableNews'
import {useTakeBackInvite} from '@/state/voz/online/useTakeBackInvite'
import {usePushAsk} from '@/state/voz/push'
import {getSigSettings} from '@/state/voz/settings'
import {useSigWorld} from '@/state/voz/world'
import {Ended} from './Ended'
import {OnlineMound} from './OnlineMound'
import {StatusPill} from './StatusPill'
import {type TableSheet, TableSheets} from './sheets/TableSheets'
import {TableRail} from './TableRail'
import {useAtyarCall} from './useAtyarCall'
import {useBoard} from './useBoard'
import {useLeave} from './useLeave'
import {useLineNews} from './useLineNews'
import {useProfiles} from './useProfiles'
import {useStatusWords} from './useStatusWords'
import {useTableTalk} from './useTableTalk'
import {TableWaiting} from './waiting/TableWaiting'

/** One online table, from the first ask to the last word. */
export function SigTable({params}: {params: TableParams}) {
  const {i18n} = useLingui()
  const haptics = useHaptics()
  const world = useSigWorld()
  // Built once, from the params and settings at mount. Later changes to either do not alter the
  // ask, so a running table is not asked for anew.
  const [ask] = useState(() => askOf(params, lobbyTableRules(getSigSettings())))
  const {line, me, voice, hasVoice, muted, micOf} = useTableTalk(ask)
  const {table, shown, ended, endCode, heard, serverCaps, invites, reconnect} = line
  const {notice, settling} = useLineNews(table, me)
  const status = useStatusWords(line, notice)
  // An ask need not carry a code; then there is none to pass on. The callback returned here goes
  // into useLeave, so this hook has to come first.
  const onSeatLeft = useKeptSeat(line, me, 'code' in ask ? ask.code : undefined)
  // There are two ways out: the rail uses askToLeave, while the board and the closing card call
  // leave directly.
  const {ask: askToLeave, go: leave, giveUp} = useLeave(line, me, onSeatLeft)
  const goOnline = useGoOnline()
  useTableNews(line)
  const askForPush = usePushAsk()
  /** Whoever waits for an answer wants to hear of it, also with the app away. */
  const invited = (made: SigInvite[]) => {
    // The line hears of the new invites first, even when the list is empty. Push is asked for only
    // if at least one was made, and nothing waits for the answer.
    line.invited(made)
    if (made.length) void askForPush()
  }
  useInviteTo(params.inviteTo, line, me, invited)
  const isFocused = useIsFocused()
  // Looked up only while this screen is in focus.
  const asked = useSigInvitesAt({code: table?.code, me: me ?? undefined, enabled: isFocused})
  const {openPerson, openHouse} = useProfiles(line, me)

  const [sheet, setSheet] = useState<TableSheet>()
  // An ended table closes its open sheet during the same render. The check on sheet keeps this
  // from repeating.
  if (ended && sheet) setSheet(undefined)
  const {takingBack, takeBack} = useTakeBackInvite()
  const flush = useRef<(() => void) | null>(null)
  // Its matches value is the key of OnlineMound, so a change there starts the board afresh with
  // none of its old state.
  const board = useBoard(line)
  // If the table ends while the board is open, this stays true and the closing card waits. When
  // the board closes, it turns false and the card takes over. With no board open, the card comes
  // at once.
  const isAtBoard = !!table && !!shown && board.isOpen
  // Who has just won hears that first.
  const isClosed = !!ended && !isAtBoard
  // The same messages are gathered twice: these for the board, the ones below, with 'person', for
  // the rows of the waiting room.
  const seatBursts = useBursts(heard, muted)
  const rowBursts = useBursts(heard, muted, 'person')
  const callAtyar = useAtyarCall(line)

  const share = () => {
    // Without a table there is no code to share.
    if (!table) return
    const title = tableTitle(table, i18n._.bind(i18n))
    // Who has the app open may as well type the code.
    void shareUrl(`https://${WEB_HOST}/games/sig/${table.code}`, `${title} · ${table.code}`)
  }

  // A missing team or seat becomes null, as an offer expects.
  const {invite, team = null, seat = null} = params
  // An invite in the params goes before any other. Otherwise the offer is looked for among the
  // invites fetched for this table and those that came over the line, in that order.
  const offer: SeatOffer | null = invite
    ? {invite, team, seat}
    : offerFrom([...asked, ...invites], table?.code, me, backendNow(), true)
  // The pill appears when all four hold: the table is playing, the call belongs to this person
  // here, a state is shown, and that state allows a start. The check for shown has to stand before
  // the last one, which reads its state.
  const mayAtyar =
    isPlaying(table) &&
    atyarOwnerHere(table, me, serverCaps) &&
    !!shown &&
    atyarMayStart(shown.state)

  /** Strangers part after a match: the next one finds others. */
  const playOthers = () => {
    // This table is given up before the next one is asked for. The new ask is for a quick table
    // and carries the first of this table's sides.
    giveUp()
    void goOnline({quick: true, side: table?.sides[0]})
  }
  // A watcher has null here. Without a shown state this is true, but goOn is used by the board
  // alone, which needs a shown state.
  const isSeated = shown?.view.me !== null
  // After an ordinary match, going on closes the board, which leads back to the waiting room if
  // the table has not ended. At a quick table a seated player goes on to others, and a watcher is
  // offered nothing.
  const goOn = !table?.quick ? board.close : isSeated ? playOthers : undefined
  return (
    <View testID="sigTable" style={StyleSheet.absoluteFill}>
      {isFocused && <KeepAwake />}
      {isAtBoard ? (
        <OnlineMound
          key={board.matches}
          t={line}
          table={table}
          shown={shown}
          me={me}
          muted={muted}
          micOf={micOf}
          settling={settling}
          offer={offer}
          bursts={seatBursts}
          onPerson={openPerson}
          onHouse={openHouse}
          onGoOn={goOn}
          onLeave={leave}
          atyar={mayAtyar ? stage => <AtyarPill stage={stage} onPress={callAtyar} /> : undefined}
        />
      ) : (
        <Backdrop holes={table?.rules.holes ?? 12} world={world} />
      )}
      {!isAtBoard && !ended && table && (
        <TableWaiting
          t={line}
          me={me}
          micOf={micOf}
          takingBack={takingBack}
          flush={flush}
          bursts={rowBursts}
          onPerson={openPerson}
          onInvite={() => setSheet('invite')}
          onShare={share}
          onTakeBack={id => {
            // The touch is felt at once, without waiting for the invite to be taken back.
            haptics('Light')
            void takeBack(id)
          }}
        />
      )}
      {!table && !ended && (
        <View style={styles.middle}>
          <Loader size="xl" />
        </View>
      )}
      {isClosed && <Ended reason={ended} code={endCode} onAgain={reconnect} onLeave={leave} />}
      {!isClosed && (
        <TableRail
          onLeave={() => void askToLeave()}
          onTalk={table && !ended ? () => setSheet('talk') : undefined}
          onMenu={shown && !ended ? () => setSheet('menu') : undefined}
          voice={hasVoice ? voice : undefined}
        />
      )}
      {!!status && !ended && <StatusPill text={status} />}
      <TableSheets
        sheet={sheet}
        onSheet={setSheet}
        line={line}
        me={me}
        voice={hasVoice ? voice : undefined}
        onPerson={openPerson}
        onInvited={invited}
        onShare={share}
      />
    </View>
  )
}

/**
 * Centres the loader over the backdrop until the table arrives or the line ends.
 */
const styles = StyleSheet.create({
  middle: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
})
