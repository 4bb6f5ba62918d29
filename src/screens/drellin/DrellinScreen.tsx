/*
 * Keeps one driver for as long as the screen is mounted, and shows its picture, its hud and the
 * way back. The driver's states go into a store, from which the components pick the fields they
 * draw; fingers, the space bar and the back button act on the driver directly. The GL view hands
 * its context to the driver, and the hud and the play area appear once a state says ready. Focus,
 * the app's own state and whatever lies over the screen decide together when the driver is paused
 * and woken.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {ActivityIndicator, StyleSheet, useWindowDimensions, View} from 'react-native'
import {createStore, type Store, useStore} from '@/base/store'
import {BackDoor} from '@/components/games/card-table/marks/BackDoor'
import {KeepAwake} from '@/components/KeepAwake'
import {Text} from '@/components/Text/Text'
import {ticksToCentre} from '@/lib/drellin/run'
import {useAppState} from '@/platform/app-state'
import {onFingerDown, watchSpaceBar} from '@/platform/finger-down'
import {PictureView} from '@/platform/gl-view'
import {playImpact, playNotice} from '@/platform/haptics'
import {showOpenGame} from '@/platform/open-game'
import {useHapticsDisabled} from '@/state/preferences'
import {useBackButton, useIsBehind} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {NightScreen} from '../games/NightScreen'
import {DrellinDriver} from './driver/DrellinDriver'
import type {Felt} from './driver/events'
import type {DrellinHudState} from './driver/hud-state'
import {Hud} from './hud/Hud'
import {FONT, V} from './hud/look'

const loadPicture = () => import('./driver/scene/picture')

const FEEL: Record<Felt, () => void> = {
  light: () => playImpact('Light'),
  medium: () => playImpact('Medium'),
  heavy: () => playImpact('Heavy'),
  success: () => playNotice('Success'),
  error: () => playNotice('Error'),
}

interface Game {
  driver: DrellinDriver
  hud: Store<DrellinHudState>
}

/** One finger, two lights, and a row of pillars in the night. */
export function DrellinScreen() {
  const [game, setGame] = useState<Game>()
  const isQuiet = useHapticsDisabled()
  // The driver is made once and outlives many renders. As an effect event this reads the setting
  // of the latest render, so a change of it needs no new driver.
  const feel = useEffectEvent((felt: Felt) => {
    if (!isQuiet) FEEL[felt]()
  })
  useEffect(() => {
    // The picture is on its way while the screen comes in.
    const picture = loadPicture()
    // The driver tells its first state before its constructor returns, so the callback has filled
    // this by the time setGame reads it. Later states go into the same store, and the components
    // stay subscribed.
    let hud: Store<DrellinHudState> | undefined
    const driver = new DrellinDriver(
      state => {
        if (hud) hud.set(state)
        else hud = createStore(state)
      },
      {feel: felt => feel(felt), loadPicture: () => picture},
    )
    setGame({driver, hud: hud!})
    showOpenGame({driver, ticksToCentre})
    return () => {
      showOpenGame(undefined)
      driver.dispose()
    }
  }, [])
  return (
    <NightScreen>
      <View testID="drellin" style={styles.page}>
        {game && <OpenGame {...game} />}
      </View>
    </NightScreen>
  )
}

function OpenGame({driver, hud}: Game) {
  const {t} = useLingui()
  const {width, height} = useWindowDimensions()
  const goBack = useGoBack()
  const isReady = useStore(hud, state => state.ready)
  const hasFailed = useStore(hud, state => state.failed)

  const isFocused = useIsFocused()
  const inFront = useAppState() === 'active'
  const isCovered = useIsBehind()
  const isSeen = isFocused && inFront && !isCovered
  // Begins as true because a new driver starts by itself when its picture arrives; wake and pause
  // are called on a change only. A screen that opens already covered is paused at once, and attach
  // then draws a single still frame.
  const wasSeen = useRef(true)
  useEffect(() => {
    if (isSeen === wasSeen.current) return
    wasSeen.current = isSeen
    if (isSeen) driver.wake()
    else driver.pause()
  }, [isSeen, driver])
  // What watchSpaceBar returns is the cleanup, so the space bar is let go as soon as the game is
  // out of sight.
  useEffect(() => (isSeen ? watchSpaceBar(() => driver.tap()) : undefined), [isSeen, driver])

  /** In the middle of a run the first step back only stops it. */
  const leave = () => {
    // Read at the press, not at the last render. With 5 pillars landed and the light in orbit, the
    // first press pauses and the second goes back. A fresh, fallen, paused or failed game is left
    // at the first press.
    const {fresh, phase, paused, failed} = hud.get()
    if (!fresh && phase !== 'fallen' && !paused && !failed) driver.pause()
    else goBack()
  }
  useBackButton(leave, isFocused)

  return (
    <>
      {isSeen && <KeepAwake />}
      {!hasFailed && (
        <PictureView
          width={width}
          height={height}
          onContext={context => void driver.attach(context)}
        />
      )}
      {isReady && (
        <>
          <PlayArea hud={hud} driver={driver} />
          <Hud hud={hud} driver={driver} />
        </>
      )}
      {!isReady && (
        <View style={styles.middle}>
          <Text accessibilityRole="header" style={styles.name}>
            Drellin
          </Text>
          {hasFailed ? (
            <Text style={styles.line}>{t`This phone can’t show the game`}</Text>
          ) : (
            <ActivityIndicator color={V.gold} />
          )}
        </View>
      )}
      <BackDoor testID="drellinBack" glass={V.glass} onPress={leave} />
    </>
  )
}

/** The whole window is one button, under the others. */
function PlayArea({driver, hud}: Game) {
  const {t} = useLingui()
  const isPaused = useStore(hud, state => state.paused)
  const canRestart = useStore(hud, state => state.canRestart)
  const aim = canRestart ? t`Tap for a new run` : t`Tap when the light is over the next pillar`
  return (
    <View
      testID="drellinArea"
      accessible
      accessibilityRole="button"
      accessibilityLabel={isPaused ? t`Tap to go on` : aim}
      style={StyleSheet.absoluteFill}
      {...onFingerDown(() => driver.tap())}
    />
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: V.night},
  middle: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 20},
  name: {color: V.text, fontSize: 44, lineHeight: 52, fontWeight: '900'},
  line: {color: V.textSoft, fontSize: FONT.lead},
})
