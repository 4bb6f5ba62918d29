import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type ComponentProps, useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useFriendsSheet} from '@/components/games/friends/useFriendsSheet'
import {KeepAwake} from '@/components/KeepAwake'
import {Table} from '@/components/mariass/Table'
import {showNotice} from '@/components/NoticeSheet'
import {GAME_NAME} from '@/lib/games/hub'
import {T} from '@/lib/games/look/table'
import {type HouseTable, housePlayers} from '@/lib/mariass/match/house-tables'
import type {TableOpening} from '@/lib/mariass/match/opening'
import type {MariassState} from '@/lib/mariass/types'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {holdRoute} from '@/state/account/logged-out/gate'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {noteRecentGame} from '@/state/games/recent'
import type {Friend} from '@/state/games/start'
import {startState, useLocalMatch} from '@/state/mariass/match/useLocalMatch'
import {keepAsk, takeAsk} from '@/state/mariass/online/held-ask'
import {useBackTo} from '@/state/mariass/online/tables'
import {saveMatch, useSavedMatch} from '@/state/mariass/saved'
import {getSettings, type MariassSettings} from '@/state/mariass/settings'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSession} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {RouteParams} from '@/state/shell/routes/table'
import {NightScreen} from '../games/NightScreen'
import {Lobby} from './lobby/Lobby'
import {newTable, RoomsPage, type RoomsTab} from './lobby/Rooms'
import {OnlineTable} from './online/OnlineTable'

/** An online table that is open. Another key is another one. */
interface OnlineGame {
  key: number
  /** Whose seat it is: another account doesn't take it over. */
  me: string
  opening: TableOpening
  friends?: readonly Friend[]
  /** Its code was typed, and may be wrong. */
  isTyped?: boolean
}

/** A match that is open on this phone. Another key is another one. */
interface LocalGame {
  key: number
  initial: MariassState
  names: string[]
  settings: MariassSettings
}

type Props = {route: {params?: RouteParams['Mariass']}}

/** Mariass: the lobby, and the tables behind it. Each way in begins anew. */
export function MariassScreen({route: {params}}: Props) {
  const {code, at} = params ?? {}
  return <MariassRoom key={`${code} ${at}`} params={params} />
}

/** The lobby, with the way back to a table that goes on. */
const CardRoom = (lobby: Omit<ComponentProps<typeof Lobby>, 'backTo'>) => (
  <Lobby {...lobby} backTo={useBackTo()} />
)

function MariassRoom({params}: {params: RouteParams['Mariass']}) {
  const {t, i18n} = useLingui()
  const goBack = useGoBack()
  const isFocused = useIsFocused()
  const saved = useSavedMatch()
  const profile = useCurrentAccountProfile()
  const did = useSession().currentAccount?.did
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const friendsSheet = useFriendsSheet()
  const me = sanitizeDisplayName(profile?.displayName) || t`You`
  const first = isolated(me.split(' ')[0])
  const tableName = profile ? t`Mariass with ${first}` : t(GAME_NAME.mariass)
  const [game, setGame] = useState<LocalGame>()
  const [rooms, setRooms] = useState<RoomsTab>()
  const [wrongCode, setWrongCode] = useState<string>()
  const [online, setOnline] = useState<OnlineGame>()
  const isOpen = !!game
  const isAwake = isFocused && (isOpen || !!online)

  const leave = () => {
    setGame(undefined)
    noteRecentGame('mariass', text => i18n._(text))
  }
  // An online table has a question of its own.
  const isInside = (isOpen || !!rooms) && !online
  useBackButton(() => (rooms ? setRooms(undefined) : leave()), isFocused && isInside)

  /** The sign-in leads back here. */
  const askToSignIn = () => {
    holdRoute('Mariass', params)
    setShowLoggedOut(true)
  }
  const goOnline = (opening: TableOpening, more: Pick<OnlineGame, 'friends' | 'isTyped'> = {}) => {
    if (did) return setOnline({key: Date.now(), me: did, opening, ...more})
    keepAsk(opening)
    askToSignIn()
  }
  /** What the way in asked for, or what a guest wanted before they signed in. */
  const hasBegun = useRef(false)
  const begin = useEffectEvent(() => {
    const asked = did ? takeAsk() : undefined
    const isFirst = !hasBegun.current
    hasBegun.current = !!did || !isFirst
    if (!isFirst) return asked && goOnline(asked)
    if (params?.code) return goOnline({kind: 'join', code: params.code})
    // A link says everything in text, and opens no table in the name of who follows it.
    if (params?.invite === true) {
      const friends = params.inviteTo?.filter(friend => typeof friend.did === 'string')
      return goOnline(newTable(true, tableName), {friends})
    }
    if (asked) goOnline(asked)
  })
  useEffect(() => begin(), [did])

  const openRooms = (tab: RoomsTab) => {
    setWrongCode(undefined)
    setRooms(tab)
  }
  const start = (others: readonly string[], settings: MariassSettings) => {
    const names = [me, ...others]
    const initial = startState(settings)
    saveMatch({state: initial, names, settings, savedAt: Date.now()})
    setGame({key: Date.now(), initial, names, settings})
  }
  const isAsking = useRef(false)
  /** A match that is kept is dropped for a new one only when its player says so. */
  const mayReplace = async () => {
    if (!saved) return true
    // A second tap asks nothing more.
    if (isAsking.current) return false
    isAsking.current = true
    const [ours, theirs] = saved.state.scores.map(score => i18n.number(score))
    const answer = await showNotice({
      title: t`A match is still waiting for you`,
      body: t`Us ${ours}, them ${theirs}`,
      actions: [
        {key: 'keep', label: t`Keep playing`, tone: 'strong'},
        {key: 'new', label: t`New match`},
      ],
    })
    isAsking.current = false
    if (answer === 'keep') resume()
    return answer === 'new'
  }
  const play = async () => {
    if (!(await mayReplace())) return
    const [first, second, third] = housePlayers()
    start([second, first, third], getSettings())
  }
  const sit = async ({host, seated, mode, target}: HouseTable) => {
    if (!(await mayReplace())) return
    const [partner, first, second] = housePlayers([host, ...seated])
    start([first, partner, second], {...getSettings(), mode, target})
  }
  const resume = () => {
    if (!saved) return
    const {state, names, settings} = saved
    setGame({key: Date.now(), initial: state, names: [me, ...names.slice(1)], settings})
  }
  return (
    <NightScreen>
      <View style={styles.page}>
        {isAwake && <KeepAwake />}
        {online && online.me === did ? (
          <OnlineTable
            key={online.key}
            opening={online.opening}
            me={online.me}
            avatar={profile?.avatar}
            friends={online.friends}
            onLeave={() => (params?.code ? goBack() : setOnline(undefined))}
            onHouse={() => {
              setOnline(undefined)
              void play()
            }}
            onAnew={opening => goOnline(opening)}
            onWrongCode={
              online.isTyped
                ? code => {
                    setOnline(undefined)
                    setWrongCode(code)
                    setRooms('code')
                  }
                : undefined
            }
          />
        ) : game ? (
          <LocalTable
            key={game.key}
            initial={game.initial}
            names={[me, ...game.names.slice(1)]}
            settings={game.settings}
            avatar={profile?.avatar}
            onLeave={leave}
            onAgain={() => start(game.names.slice(1), game.settings)}
          />
        ) : rooms ? (
          <RoomsPage
            tab={rooms}
            name={tableName}
            wrongCode={wrongCode}
            onBack={() => setRooms(undefined)}
            onOpen={opening => {
              setRooms(undefined)
              goOnline(opening, {isTyped: opening.kind === 'join'})
            }}
          />
        ) : (
          <CardRoom
            saved={saved}
            onBackTo={({code}) => goOnline({kind: 'join', code})}
            onOpenTable={code => goOnline({kind: 'join', code})}
            onQuick={() => openRooms('quick')}
            onRooms={openRooms}
            onInvite={() => (did ? friendsSheet.open('mariass') : askToSignIn())}
            onResume={resume}
            onPlay={() => void play()}
            onHouseTable={table => void sit(table)}
            onClose={goBack}
          />
        )}
        {friendsSheet.sheet}
      </View>
    </NightScreen>
  )
}

interface TableProps extends Omit<LocalGame, 'key'> {
  avatar: string | undefined
  onLeave: () => void
  onAgain: () => void
}

function LocalTable({initial, names, settings, avatar, onLeave, onAgain}: TableProps) {
  const driver = useLocalMatch({initial, names, settings})
  return (
    <Table
      isLocal
      driver={driver}
      names={names}
      myAvatar={avatar}
      onLeave={onLeave}
      onAgain={onAgain}
    />
  )
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: T.night}})
