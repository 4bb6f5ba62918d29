import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  useAnimatedReaction,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import type {VozHomeOnline} from '@/components/voz/online/useSigHomeOnline'
import type {WorldPage} from '@/components/voz/sheets/world/WorldSheet'
import {isolated} from '@/lib/strings/text'
import {S} from '@/lib/voz/look/look'
import {SIG_TABLES} from '@/lib/voz/screen/editions'
import {
  BAND_OVERLAP,
  CARD_PAD,
  CORNER_SIZE,
  CORNER_TOP,
  type LobbyLayout,
} from '@/lib/voz/screen/layout'
import {headerShade, type QuickSide, quickAsk} from '@/lib/voz/screen/lobby'
import {type LobbyRow, lobbyRows} from '@/lib/voz/screen/rows'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import {useTaught} from '@/state/voz/taught'
import {Doors} from './Doors'
import type {LobbyInk} from './ink'
import {LobbyHead} from './LobbyHead'
import {LobbyInvites} from './LobbyInvites'
import {LobbyStats} from './LobbyStats'
import {QuickSides} from './QuickSides'
import {ShadeTouch} from './ShadeTouch'
import {type LobbyWay, WayRow} from './WayRow'

export interface LobbyActions {
  resume: () => void
  lesson: () => void
  /** Against the house, with the settings as they are. */
  house: () => void
  /** Opens the sheet's page for a table with the house, or for people at this phone. */
  setUp: (page: 'house' | 'phone') => void
  door: (door: WorldPage) => void
  friends: () => void
  close: () => void
}

/** What the tables may take. */
export interface TablesRoom {
  width: number
  height: number
  /** Free under the last one, where the list ends at the window's edge. */
  foot: number
  stacked: boolean
}

interface Props {
  home: boolean
  layout: LobbyLayout
  ink: LobbyInk
  /** Null where the lobby is not the application's home. */
  online: VozHomeOnline | null
  canResume: boolean
  actions: LobbyActions
  /** The tables of others. `room` is what they may take. */
  tables: (room: TablesRoom) => React.ReactNode
  /** Whether they can be seen: upright, one scrolls to them. */
  onTablesInSight: (isSeen: boolean) => void
}

type Way = Exclude<LobbyRow['row'], 'invites'>

/** From here one sits down: alone, with friends at this phone, or with people elsewhere. */
export function Lobby(props: Props) {
  const {home, layout, ink, online, canResume, actions} = props
  const {t} = useLingui()
  const haptics = useHaptics()
  const {hasSession} = useSession()
  const taught = useTaught()
  const [picksSides, setPicksSides] = useState(false)
  const {compact} = layout
  const isFocused = useIsFocused()
  useBackButton(() => setPicksSides(false), picksSides && isFocused)

  const liveTable = online?.liveTable ?? null
  const leftTable = online?.leftTable ?? null
  const rows = lobbyRows({
    home,
    saved: canResume,
    hasSession,
    tables: SIG_TABLES,
    taught,
    liveTable: liveTable?.code ?? null,
    seatBack: leftTable,
    invites: online?.waiting.length ?? 0,
  })

  const quick = (side?: QuickSide) => void online?.goOnline(quickAsk(side))
  const left = leftTable?.name && isolated(leftTable.name)
  const ways: Record<Way, LobbyWay> = {
    resume: {
      sign: 'resume',
      title: liveTable ? t`Back to your table` : t`Keep playing`,
      line: liveTable?.line || t`Your match is just as you left it`,
      onPress: () => (liveTable ? void online?.goOnline({code: liveTable.code}) : actions.resume()),
    },
    seat: {
      sign: 'seat',
      title: left ? t`Back to ${left}` : t`Back to your seat`,
      line: t`The table that you left is still playing`,
      onPress: () => leftTable && void online?.goOnline({code: leftTable.code}),
    },
    lesson: {
      sign: 'lesson',
      title: t`Learn to play`,
      line: t`A first match, with somebody who explains`,
      onPress: actions.lesson,
    },
    quick: {
      sign: 'quick',
      title: t`Quick game`,
      line: t`Against whoever comes next`,
      hint: t`Against whoever comes next. Hold to choose how many play`,
      onPress: () => quick(),
      onLongPress: () => {
        haptics('Medium')
        setPicksSides(true)
      },
      holdSaid: t`Choose how many play`,
    },
    house: {
      sign: 'house',
      title: t`Play the house`,
      line: t`Sit down, and the sticks are yours`,
      onPress: actions.house,
    },
    teams: {
      sign: home ? 'house' : 'teams',
      title: home ? t`Against the house` : t`In teams`,
      line: t`The house with you and against you`,
      onPress: () => actions.setUp('house'),
    },
    here: {
      sign: 'here',
      title: t`On this phone`,
      line: t`Friends around one phone`,
      onPress: () => actions.setUp('phone'),
    },
  }

  const wayRow = (key: Way, lead = false, testID?: string) => {
    const way = ways[key]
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

  const rowOf = (entry: LobbyRow) => {
    switch (entry.row) {
      case 'invites':
        return (
          online && (
            <LobbyInvites
              key="invites"
              ink={ink}
              invites={online.waiting.slice(0, entry.shown)}
              more={entry.more}
              onAccept={invite => void online.accept(invite)}
              onDecline={online.decline}
            />
          )
        )
      case 'resume':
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
                  quick(side)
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
      <View testID="sigLobbyRows" style={styles.rows}>
        {rows.map(rowOf)}
      </View>
      {home && (
        <Doors ink={ink} compact={compact} onDoor={actions.door} onFriends={actions.friends} />
      )}
      <LobbyStats ink={ink} compact={compact || home} />
    </>
  )
  return layout.mode === 'side' ? (
    <Beside {...props} card={card} />
  ) : (
    <Stacked {...props} card={card} />
  )
}

type PartProps = Props & {card: React.ReactNode}

/** The card where reading begins, the tables at the foot of the scene. */
function Beside({home, layout, actions, card, tables}: PartProps) {
  const {width, height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const {atStart, atEnd} = useReading()
  const {gutter, cardW} = layout
  const room = width - 2 * gutter - cardW - SCENE_GAP
  return (
    <View style={StyleSheet.absoluteFill}>
      <Animated.ScrollView
        testID="sigLobby"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        alwaysBounceVertical={false}
        style={[styles.column, atStart(gutter - BLEED), {width: cardW + 2 * BLEED}]}
        contentContainerStyle={[
          styles.card,
          {paddingTop: top + CARD_PAD, paddingBottom: bottom + CARD_PAD},
        ]}
      >
        <LobbyHead home={home} actions={actions} />
        {card}
      </Animated.ScrollView>
      <View style={[styles.tables, atEnd(gutter), {width: room}]}>
        {tables({
          width: room,
          height: Math.round((height - top) * TABLES_SHARE),
          foot: bottom + CARD_PAD,
          stacked: false,
        })}
      </View>
    </View>
  )
}

/** One column under a band of the scene, which the head stays on. */
function Stacked({home, layout, actions, card, tables, onTablesInSight}: PartProps) {
  const {height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const {band, cardW} = layout
  const y = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler(event => y.set(event.contentOffset.y))
  const headH = top + CORNER_TOP + CORNER_SIZE + CORNER_TOP
  const first = band - BAND_OVERLAP
  const reach = Math.max(1, first - headH)
  const shading = useAnimatedStyle(() => ({opacity: Math.min(1, headerShade(y.get(), reach))}))

  const tablesTop = useSharedValue(Number.POSITIVE_INFINITY)
  useAnimatedReaction(
    () => tablesTop.get() < y.get() + height,
    (now, before) => {
      if (now !== (before ?? false)) scheduleOnRN(onTablesInSight, now)
    },
  )
  return (
    <View style={StyleSheet.absoluteFill}>
      {/* The picture grows dark behind what moves over it, which stays easy to read. */}
      <Animated.View style={[styles.shade, {height: band}, shading]} />
      <Animated.ScrollView
        testID="sigLobby"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        contentContainerStyle={[
          styles.stack,
          {paddingTop: first, paddingBottom: bottom + 2 * CARD_PAD},
        ]}
      >
        <View style={[styles.card, {width: cardW, paddingHorizontal: 0}]}>{card}</View>
        <View
          onLayout={({nativeEvent}) => tablesTop.set(nativeEvent.layout.y)}
          style={{width: cardW}}
        >
          {tables({width: cardW, height: STACK_TABLES, foot: 0, stacked: true})}
        </View>
      </Animated.ScrollView>
      <Animated.View style={[styles.shade, {height: headH}, shading]} />
      <ShadeTouch y={y} reach={reach} height={headH} />
      <View style={[styles.head, {paddingTop: top + CORNER_TOP}]}>
        <View style={{width: cardW}}>
          <LobbyHead home={home} actions={actions} />
        </View>
      </View>
    </View>
  )
}

const SCENE_GAP = 20
/** Room for what a pressed or a lit row draws beyond its edge. */
const BLEED = 6
/** The board stays in sight above the tables. */
const TABLES_SHARE = 0.39
const STACK_TABLES = 330
const GAP = 8

const styles = StyleSheet.create({
  column: {position: 'absolute', top: 0, bottom: 0, flexGrow: 0},
  card: {flexGrow: 1, justifyContent: 'center', gap: 12, paddingHorizontal: BLEED},
  rows: {gap: GAP},
  tables: {position: 'absolute', bottom: 0},
  stack: {alignItems: 'center', gap: 16},
  shade: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    pointerEvents: 'none',
    backgroundColor: S.duskDeep,
  },
  head: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
})
