import {useIsFocused} from '@react-navigation/native'
import {Suspense, useEffect, useEffectEvent, useLayoutEffect, useRef, useState} from 'react'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {afterFrame} from '@/base/after-frame'
import {HomeHeaderLayout} from '@/components/home/HomeHeaderLayout'
import {HOME_HEADER_HEIGHT} from '@/components/home/handover'
import {MainScrollProvider} from '@/components/Layout/MainScrollProvider'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a, SCREEN_CORNER, ThemeProvider, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {cornersFor, homeCameraAt} from '@/state/home/camera'
import {
  followPager,
  useHomeDragProgress,
  useSetIsWatchPageActive,
} from '@/state/home/home-rooms/pager'
import {HOME_ROOMS, type HomeRoomKey, useHomeRooms} from '@/state/home/home-rooms/rooms'
import {towardsWatch, watchWeight} from '@/state/home/home-rooms/watch-look'
import {useSession} from '@/state/session'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'
import {PageShell} from './PageShell'
import {ROOM_PAGES} from './pages'
import {QuietPage} from './QuietPage'
import {RoomPager, type RoomPagerHandle} from './RoomPager'

/** The index of a room that is not pinned, and the pager's position while Home doesn't show. */
const NOT_PINNED = -2
const AWAY = -9

interface Props {
  /** The room that was asked for. It shows even where it is not pinned, and anew with every ask. */
  asked?: {room?: string}
}

/** Home's pinned rooms as pages. */
export function HomeScreenReady({asked}: Props) {
  const askedRoom = asked?.room
  const {currentAccount} = useSession()
  const [pinned] = useHomeRooms(currentAccount?.did)
  const rooms = HOME_ROOMS.map(({key}) => key).filter(
    key => pinned.includes(key) || key === askedRoom,
  )
  const [chosen, setChosen] = useState<string>(askedRoom ?? 'foryou')
  const page = Math.max(0, rooms.indexOf(chosen as HomeRoomKey))
  const room = rooms[page]!
  const [moved, setMoved] = useState(false)
  const pager = useRef<RoomPagerHandle>(null)
  const progress = useReportedPager(rooms)
  const watch = rooms.indexOf('watch')
  const {backgroundColor} = useTheme().atoms.bg
  const ground = useAnimatedStyle(() => ({
    backgroundColor: towardsWatch(
      backgroundColor,
      watch < 0 ? 0 : watchWeight(progress.get(), watch),
    ),
  }))

  const underCamera = useAnimatedStyle(() => {
    const {borderRadius, clips} = cornersFor(homeCameraAt.get(), SCREEN_CORNER)
    return {borderRadius, overflow: clips ? 'hidden' : 'visible'}
  })

  // The bar turns with the finger, so it is drawn before the rooms that come.
  const leave = () => {
    followPager()
    afterFrame(() => setMoved(true))
  }
  const show = (key: string, animated = true) => {
    leave()
    pager.current?.show(rooms.indexOf(key as HomeRoomKey), animated)
  }
  // The header may have slid away with the page before.
  const setMinimalShellMode = useSetMinimalShellMode()
  useEffect(() => {
    if (room) setMinimalShellMode(false)
  }, [room, setMinimalShellMode])

  const showAsked = useEffectEvent((key: string) => {
    setChosen(key)
    // Rooms come and go with it: a slide would end beside its page.
    show(key, false)
  })
  useEffect(() => {
    if (asked?.room) showAsked(asked.room)
  }, [asked])

  return (
    <Animated.View testID="HomeScreen" style={[a.flex_1, ground, underCamera]}>
      <HomeHeaderLayout
        ground={ground}
        rooms={rooms}
        current={room}
        progress={progress}
        onPick={key => show(key)}
      />
      <RoomPager
        ref={pager}
        page={page}
        progress={progress}
        onPage={index => setChosen(rooms[index]!)}
        onMove={leave}
        isHeld={room === 'explore'}
        pages={rooms.map(
          (key, index) =>
            (moved || key === room) && (
              <RoomSheet
                room={key}
                active={key === room}
                onNext={rooms[index + 1] && (() => show(rooms[index + 1]!))}
              />
            ),
        )}
      />
      <InFront progress={progress} page={page} onWatch={room === 'watch'} />
    </Animated.View>
  )
}

/** Where Home's pager stands, for the chrome around it, too. */
function useReportedPager(rooms: HomeRoomKey[]) {
  const {progress, setWatchPageIndex, setRoomPages} = useHomeDragProgress()
  const watch = rooms.indexOf('watch')
  const foryou = rooms.indexOf('foryou')
  const last = rooms.length - 1
  useEffect(() => {
    setWatchPageIndex(watch < 0 ? NOT_PINNED : watch)
    setRoomPages({foryou, last})
  }, [setWatchPageIndex, setRoomPages, watch, foryou, last])
  return progress
}

interface InFrontProps {
  progress: SharedValue<number>
  page: number
  onWatch: boolean
}

/** What the chrome learns only while Home shows. By itself, since Home isn't drawn anew to come back. */
function InFront({progress, page, onWatch}: InFrontProps) {
  const setWatchActive = useSetIsWatchPageActive()
  const focused = useIsFocused()
  // Before Home shows there: its header has no ink yet that could be seen on black.
  useLayoutEffect(() => {
    if (onWatch) followPager()
  }, [onWatch])
  useEffect(() => {
    setWatchActive(focused && onWatch)
    return () => setWatchActive(false)
  }, [setWatchActive, focused, onWatch])

  // The header is black there in every theme, and the clock stands on it.
  useEffect(() => {
    if (focused && onWatch) return pushStatusBarStyle('light')
  }, [focused, onWatch])

  const arrive = useEffectEvent(() => progress.set(page))
  useEffect(() => {
    if (!focused) return
    arrive()
    return () => progress.set(AWAY)
  }, [progress, focused])
  return null
}

/** Watch is dark in every theme, like the videos on it. */
function useRoomTheme(room: HomeRoomKey) {
  const {name} = useTheme()
  return room === 'watch' ? 'dark' : name
}

interface SheetProps {
  room: HomeRoomKey
  active: boolean
  onNext?: () => void
}

function RoomSheet({room, active, onNext}: SheetProps) {
  const {top} = useSafeAreaInsets()
  const Page = ROOM_PAGES[room]
  return (
    <ThemeProvider theme={useRoomTheme(room)}>
      <PageShell>
        {Page ? (
          <Suspense fallback={<Loader size="lg" style={[a.m_auto]} />}>
            <MainScrollProvider>
              <Page active={active} headerHeight={top + HOME_HEADER_HEIGHT} onNext={onNext} />
            </MainScrollProvider>
          </Suspense>
        ) : (
          <QuietPage room={room} />
        )}
      </PageShell>
    </ThemeProvider>
  )
}
