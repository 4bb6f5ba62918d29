import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {MicButton} from '@/components/games/mic/MicButton'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {KeepAwake} from '@/components/KeepAwake'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {skinOf} from '@/components/people/InitialsFace/initial'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {useBursts} from '@/components/voz/bursts/useBursts'
import {Card, Plain} from '@/components/voz/kit/parts'
import {AtyarPill} from '@/components/voz/pills/AtyarPill'
import {askAtyar} from '@/components/voz/pills/ask-atyar'
import {Rail, RailButton} from '@/components/voz/rail/Rail'
import {Backdrop} from '@/components/voz/scene/Backdrop'
import {MenuButton} from '@/components/voz/sheets/rules/MenuButton'
import {type MoundPage, MoundSheet} from '@/components/voz/sheets/rules/MoundSheet'
import {backendNow} from '@/lib/api/mirvak/clock'
import {WEB_HOST} from '@/lib/links/hosts'
import {shareUrl} from '@/lib/links/share'
import {atyarMayStart} from '@/lib/voz/engine/atyar'
import {S, SFONT} from '@/lib/voz/look/look'
import {atyarOwnerHere, atyarSayLate, atyarSendIfStill} from '@/lib/voz/table/atyar'
import {endWords} from '@/lib/voz/table/end-words'
import type {SigInvite} from '@/lib/voz/table/invite'
import {tableTitle} from '@/lib/voz/table/names'
import {offerFrom, type SeatOffer} from '@/lib/voz/table/offers'
import {askOf, lobbyTableRules, type TableParams} from '@/lib/voz/table/params'
import {isPlaying, type SigPerson} from '@/lib/voz/table/record'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSigInvitesAt} from '@/state/voz/online/invites'
import {useGoOnline} from '@/state/voz/online/useGoOnline'
import {useInviteTo} from '@/state/voz/online/useInviteTo'
import {useKeptSeat} from '@/state/voz/online/useKeptSeat'
import {useTableNews} from '@/state/voz/online/useTableNews'
import {useTakeBackInvite} from '@/state/voz/online/useTakeBackInvite'
import {openSigProfile} from '@/state/voz/profile-target'
import {usePushAsk} from '@/state/voz/push'
import {getSigSettings} from '@/state/voz/settings'
import {useSigWorld} from '@/state/voz/world'
import {Watchers} from './faces/Watchers'
import {OnlineMound} from './OnlineMound'
import {StatusPill} from './StatusPill'
import {InviteSheet} from './sheets/InviteSheet'
import {TalkMark, TalkSheet} from './sheets/TalkSheet'
import {useLeave} from './useLeave'
import {useLineNews} from './useLineNews'
import {useStatusWords} from './useStatusWords'
import {useTableTalk} from './useTableTalk'
import {TableWaiting} from './waiting/TableWaiting'

type Sheet = 'talk' | 'invite'

/** At most one word a second goes out. */
const SAY_PAUSE_MS = 1000

/** One online table, from the first ask to the last word. */
export function SigTable({params}: {params: TableParams}) {
  const {t, i18n} = useLingui()
  const {mirror} = useReading()
  const haptics = useHaptics()
  const world = useSigWorld()
  const [ask] = useState(() => askOf(params, lobbyTableRules(getSigSettings())))
  const {line, me, voice, hasVoice, muted, micOf} = useTableTalk(ask)
  const {table, shown, ended, endCode, heard, serverCaps, invites, reconnect} = line
  const {notice, settling} = useLineNews(table, me)
  const status = useStatusWords(line, notice)
  const onLeave = useKeptSeat(line, me)
  const {ask: askToLeave, go: leave, giveUp} = useLeave(line, me, onLeave)
  const goOnline = useGoOnline()
  useTableNews(line)
  const askForPush = usePushAsk()
  /** Whoever waits for an answer wants to hear of it, also with the app away. */
  const sent = (made: SigInvite[]) => {
    line.invited(made)
    if (made.length) void askForPush()
  }
  useInviteTo(params.inviteTo, line, me, sent)
  const isFocused = useIsFocused()
  const asked = useSigInvitesAt({code: table?.code, me: me ?? undefined, enabled: isFocused})
  const latestHeard = useRef(heard)
  useEffect(() => {
    latestHeard.current = heard
  }, [heard])

  const [sheet, setSheet] = useState<Sheet>()
  const [menu, setMenu] = useState<MoundPage | null>(null)
  const {takingBack, takeBack} = useTakeBackInvite()
  if (ended && (sheet || menu)) {
    setSheet(undefined)
    setMenu(null)
  }
  const flush = useRef<(() => void) | null>(null)
  const saidAt = useRef(0)
  const isAskingAtyar = useRef(false)

  // The board stays until the player goes on from it, though the table waits for the next match by then.
  const [board, setBoard] = useState<'none' | 'match' | 'end'>('none')
  const [matches, setMatches] = useState(0)
  const plays = isPlaying(table)
  if (plays && board !== 'match') {
    setBoard('match')
    setMatches(matches + 1)
  }
  if (!plays && board === 'match') setBoard(line.newest()?.phase === 'over' ? 'end' : 'none')
  const isAtBoard = !!table && !!shown && !ended && board !== 'none'
  const seatBursts = useBursts(heard, muted)
  const rowBursts = useBursts(heard, muted, 'person')

  const openPerson = (person: SigPerson, departed = false) => {
    if (person.did === me) return openSigProfile({kind: 'me', atGame: 'table', table: table?.code})
    if (!table) return
    const {code, owner, quick} = table
    const mayKick = owner === me && !quick && !departed
    openSigProfile({
      kind: 'person',
      did: person.did,
      name: person.name,
      avatar: person.avatar ?? null,
      at: {
        code,
        owner: owner ?? null,
        departed,
        heard: () => latestHeard.current,
        ...(mayKick && {kick: line.kick}),
      },
    })
  }
  const openHouse = (name: string) =>
    openSigProfile({kind: 'house', table: table?.code, house: {name, level: 1, skin: skinOf(name)}})

  const share = () => {
    if (!table) return
    const title = tableTitle(table, i18n._.bind(i18n))
    // Who has the app open may as well type the code.
    void shareUrl(`https://${WEB_HOST}/games/sig/${table.code}`, `${title} · ${table.code}`)
  }
  const callAtyar = async () => {
    if (isAskingAtyar.current) return
    isAskingAtyar.current = true
    const translate = i18n._.bind(i18n)
    const yes = await askAtyar(translate)
    isAskingAtyar.current = false
    if (!yes || atyarSendIfStill(line.newest, line.atyarNow)()) return
    const state = line.newest()
    if (state) atyarSayLate(translate, state, words => Toast.show(words, {type: 'info'}))
  }

  const {invite, team = null, seat = null} = params
  const offer: SeatOffer | null = invite
    ? {invite, team, seat}
    : offerFrom([...asked, ...invites], table?.code, me, backendNow(), true)
  const mayAtyar =
    plays && atyarOwnerHere(table, me, serverCaps) && !!shown && atyarMayStart(shown.state)

  /** Strangers part after a match: the next one finds others. */
  const playOthers = () => {
    giveUp()
    void goOnline({quick: true, side: table?.sides[0]})
  }
  const isSeated = shown?.view.me !== null
  const goOn = !table?.quick ? () => setBoard('none') : isSeated ? playOthers : undefined

  const leaveButton = (
    <RailButton
      testID="sigLeaveTable"
      label={t`Leave the table`}
      icon={<ArrowLeft size="md" style={{color: S.text}} />}
      onPress={() => void askToLeave()}
    />
  )
  return (
    <View testID="sigTable" style={StyleSheet.absoluteFill}>
      {isFocused && <KeepAwake />}
      {isAtBoard ? (
        <OnlineMound
          key={matches}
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
      {ended && <Ended reason={ended} code={endCode} onAgain={reconnect} onLeave={leave} />}
      {!ended && (
        <Rail
          items={[
            {name: 'leave', button: <View style={mirror}>{leaveButton}</View>},
            ...(table
              ? [
                  {
                    name: 'talk',
                    button: (
                      <RailButton
                        testID="sigTalkButton"
                        label={t`Say something`}
                        icon={<TalkMark />}
                        onPress={() => setSheet('talk')}
                      />
                    ),
                  },
                ]
              : []),
            ...(shown
              ? [{name: 'menu', button: <MenuButton onPress={() => setMenu('menu')} />}]
              : []),
            ...(hasVoice ? [{name: 'mic', button: <MicButton voice={voice} />}] : []),
          ]}
        />
      )}
      {!!status && !ended && <StatusPill text={status} />}
      <TalkSheet
        open={sheet === 'talk'}
        caps={serverCaps}
        onSay={said => {
          const now = Date.now()
          if (now - saidAt.current < SAY_PAUSE_MS) return
          saidAt.current = now
          line.say(said)
        }}
        onClose={() => setSheet(undefined)}
      />
      {shown && (
        <MoundSheet
          online
          name={table ? tableTitle(table, i18n._.bind(i18n)) : undefined}
          page={menu}
          watchers={
            !!table?.spectators.length && (
              <View style={styles.watchers}>
                <Watchers
                  people={table.spectators}
                  onPerson={person => {
                    setMenu(null)
                    openPerson(person)
                  }}
                />
              </View>
            )
          }
          rules={shown.state.rules}
          onPage={setMenu}
          onClose={() => setMenu(null)}
        />
      )}
      <InviteSheet
        open={sheet === 'invite'}
        table={table}
        me={me}
        invites={invites}
        onSent={sent}
        onShare={share}
        onClose={() => setSheet(undefined)}
      />
    </View>
  )
}

interface EndedProps {
  reason: string
  code: string | null
  onAgain: () => void
  onLeave: () => void
}

/** Why there is nothing more to do here. */
function Ended({reason, code, onAgain, onLeave}: EndedProps) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const words = endWords(reason, code, i18n._.bind(i18n)) ?? {
    title: t`This table is closed`,
    line: null,
  }
  return (
    <View style={styles.middle}>
      <Card testID="sigTableEnded">
        <Text accessibilityRole="header" style={styles.title}>
          {words.title}
        </Text>
        {!!words.line && <Text style={styles.line}>{words.line}</Text>}
        <View style={[row, styles.actions]}>
          <Plain label={t`Leave`} strong={reason !== 'replaced'} onPress={onLeave} />
          {reason === 'replaced' && <Plain strong label={t`Play here`} onPress={onAgain} />}
        </View>
      </Card>
    </View>
  )
}

const styles = StyleSheet.create({
  watchers: {alignItems: 'center', paddingBottom: 12},
  middle: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
  title: {color: S.text, fontSize: SFONT.title, fontWeight: '800', textAlign: 'center'},
  line: {color: S.textSoft, fontSize: SFONT.base, textAlign: 'center'},
  actions: {gap: 10, marginTop: 6},
})
