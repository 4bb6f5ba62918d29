import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type ComponentProps, useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useFriendsSheet} from '@/components/games/friends/useFriendsSheet'
import {KeepAwake} from '@/components/KeepAwake'
import {Table} from '@/components/mariass/Table'
import {GAME_NAME} from '@/lib/games/hub'
import {T} from '@/lib/games/look/table'
import type {TableOpening} from '@/lib/mariass/match/opening'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {holdRoute} from '@/state/account/logged-out/gate'
import {useIsNewcomer} from '@/state/account/logged-out/newcomer'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {noteRecentGame} from '@/state/games/recent'
import type {Friend} from '@/state/games/start'
import {useLocalMatch} from '@/state/mariass/match/useLocalMatch'
import {keepAsk, takeAsk} from '@/state/mariass/online/held-ask'
import {useBackTo} from '@/state/mariass/online/tables'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSession} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import type {RouteParams} from '@/state/shell/routes/table'
import {NightScreen} from '../games/NightScreen'
import {Lobby} from './lobby/Lobby'
import {newTable, RoomsPage, type RoomsTab} from './lobby/Rooms'
import {OnlineTable} from './online/OnlineTable'
import {useWayTo} from './online/useWayTo'
import {type HouseMatch, useHouseMatches} from './useHouseMatches'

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

/** The page in front. */
type Place =
  | {is: 'lobby'}
  | {is: 'rooms'; tab: RoomsTab; wrongCode?: string}
  | {is: 'match'; match: HouseMatch}
  | {is: 'online'; table: OnlineGame}

const LOBBY: Place = {is: 'lobby'}

/** Mariass: the lobby, and the tables behind it. Each way in begins anew. */
export function MariassScreen({route: {params}, navigation}: ScreenProps<'Mariass'>) {
  const {code, at} = params ?? {}
  return (
    <MariassRoom
      key={`${code} ${at}`}
      params={params}
      onOther={code => navigation.setParams({code})}
    />
  )
}

/** The lobby, with the way back to a table that goes on. */
const CardRoom = (lobby: Omit<ComponentProps<typeof Lobby>, 'backTo'>) => (
  <Lobby {...lobby} backTo={useBackTo()} />
)

interface RoomProps {
  params: RouteParams['Mariass']
  /** The link led to another table than its own, and can be followed again. */
  onOther: (code: string) => void
}

function MariassRoom({params, onOther}: RoomProps) {
  const {t, i18n} = useLingui()
  const goBack = useGoBack()
  const isFocused = useIsFocused()
  const profile = useCurrentAccountProfile()
  const did = useSession().currentAccount?.did
  // They are asked for a name first, under which they sit down.
  const isNewcomer = useIsNewcomer(did)
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const friendsSheet = useFriendsSheet()
  const own = sanitizeDisplayName(profile?.displayName)
  const me = own || t`You`
  const first = isolated(own.split(' ')[0])
  // The others read it, too.
  const tableName = own ? t`Mariass with ${first}` : t(GAME_NAME.mariass)
  const [opened, show] = useState<Place>(LOBBY)
  const {leadTo, stop} = useWayTo()
  const setPlace = (next: Place) => {
    stop()
    show(next)
  }
  const place = opened.is === 'online' && opened.table.me !== did ? LOBBY : opened
  const toLobby = () => setPlace(LOBBY)
  const house = useHouseMatches(me, match => setPlace({is: 'match', match}))

  const leaveMatch = () => {
    toLobby()
    noteRecentGame('mariass', text => i18n._(text))
  }
  // An online table has a question of its own.
  const isInside = place.is === 'rooms' || place.is === 'match'
  useBackButton(() => (place.is === 'match' ? leaveMatch() : toLobby()), isFocused && isInside)

  /** The sign-in leads back here. */
  const askToSignIn = () => {
    holdRoute('Mariass', params)
    setShowLoggedOut(true)
  }
  const goOnline = (opening: TableOpening, more: Pick<OnlineGame, 'friends' | 'isTyped'> = {}) => {
    if (!did) {
      toLobby()
      keepAsk(opening)
      return askToSignIn()
    }
    const sitDown = (at: TableOpening, how = {}) =>
      setPlace({is: 'online', table: {key: Date.now(), me: did, opening: at, ...how}})
    if (opening.kind === 'watch') return sitDown(opening, more)
    const asked = opening.kind === 'join' ? opening.code : undefined
    void leadTo(asked, did, code => {
      if (!code || code === asked) sitDown(opening, more)
      else if (asked && asked === params?.code) onOther(code)
      else sitDown({kind: 'join', code})
    })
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
      // Their own name may still be to come: each friend then reads the game's in their language.
      return goOnline(newTable(true, own && tableName), {friends})
    }
    if (asked) goOnline(asked)
  })
  useEffect(() => begin(), [did])

  const openRooms = (tab: RoomsTab) => setPlace({is: 'rooms', tab})
  return (
    <NightScreen>
      <View style={styles.page}>
        {isFocused && (place.is === 'match' || place.is === 'online') && <KeepAwake />}
        {place.is === 'online' && !isNewcomer && (
          <OnlineTable
            key={place.table.key}
            opening={place.table.opening}
            me={place.table.me}
            avatar={profile?.avatar}
            friends={place.table.friends}
            onLeave={() => (params?.code ? goBack() : toLobby())}
            onTaken={toLobby}
            onHouse={() => {
              toLobby()
              void house.play()
            }}
            onAnew={opening => goOnline(opening)}
            onWrongCode={
              place.table.isTyped
                ? wrongCode => setPlace({is: 'rooms', tab: 'code', wrongCode})
                : undefined
            }
          />
        )}
        {place.is === 'match' && (
          <LocalTable
            key={place.match.key}
            match={place.match}
            me={me}
            avatar={profile?.avatar}
            onLeave={leaveMatch}
            onAgain={() => house.again(place.match)}
          />
        )}
        {place.is === 'rooms' && (
          <RoomsPage
            initialTab={place.tab}
            name={tableName}
            wrongCode={place.wrongCode}
            onBack={toLobby}
            onOpen={opening => goOnline(opening, {isTyped: opening.kind === 'join'})}
          />
        )}
        {place.is === 'lobby' && (
          <CardRoom
            saved={house.saved}
            onBackTo={({code}) => goOnline({kind: 'join', code})}
            onOpenTable={code => goOnline({kind: 'join', code})}
            onQuick={() => openRooms('quick')}
            onRooms={openRooms}
            onInvite={() => (did ? friendsSheet.open('mariass') : askToSignIn())}
            onResume={house.resume}
            onPlay={() => void house.play()}
            onHouseTable={table => void house.sit(table)}
            onClose={goBack}
          />
        )}
        {friendsSheet.sheet}
      </View>
    </NightScreen>
  )
}

interface TableProps {
  match: HouseMatch
  /** The player's name. */
  me: string
  avatar: string | undefined
  onLeave: () => void
  onAgain: () => void
}

function LocalTable({match: {initial, names, settings}, me, avatar, ...ways}: TableProps) {
  const seated = [me, ...names.slice(1)]
  const driver = useLocalMatch({initial, names: seated, settings})
  return <Table {...ways} isLocal driver={driver} names={seated} myAvatar={avatar} />
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: T.night}})
