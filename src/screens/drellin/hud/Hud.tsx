/*
 * Lays titles, scores, choices and settings over the game and passes presses on to the driver.
 * State comes one way, from the store; the buttons call the driver and change nothing here
 * themselves. The phase and the fresh and paused flags decide which pieces are mounted. Containers
 * let touches through wherever no button lies, so that a tap on the rest of the screen can reach
 * the game beneath.
 */
import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {type Store, useStore} from '@/base/store'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {announce} from '@/platform/accessibility'
import {useSafeAreaInsets} from '@/platform/safe-area'
import type {DrellinDriver} from '../driver/DrellinDriver'
import type {DrellinHudState} from '../driver/hud-state'
import {Callouts} from './Callouts'
import {LateButton} from './LateButton'
import {useLatePress} from './late'
import {FONT, RADIUS, V} from './look'
import {Chip, Pill, Pulse, Score} from './parts'

/** Landings follow each other in up to 1.04 seconds: the next tap of that rhythm chooses nothing. */
const CHOICE_MS = 1100
/**
 * Goes to the revive button as its delay, about half of what the bank and ride buttons get.
 */
const REVIVE_MS = 600
const PILLS_MS = 600

/**
 * Most pieces below take both; those that show text without buttons pick hud alone.
 */
interface Props {
  hud: Store<DrellinHudState>
  driver: DrellinDriver
}

/** Everything that is written over the game. Each piece follows its own part of the state. */
export function Hud({hud, driver}: Props) {
  const phase = useStore(hud, state => state.phase)
  const isFresh = useStore(hud, state => state.fresh)
  const isPaused = useStore(hud, state => state.paused)
  const callout = useStore(hud, state => state.callout)
  const tier = useStore(hud, state => state.tier)
  // The insets are added to fixed gaps: with a top inset of 47 the head starts at 55.
  const {top, bottom} = useSafeAreaInsets()
  // Callouts stay mounted in every phase. The fallen screen brings its own score, so the head
  // makes way for it, and a pause takes the choice buttons away until play goes on.
  return (
    <View style={styles.page}>
      {phase !== 'fallen' && (
        <View style={[styles.head, {top: top + 8}]}>
          {isFresh ? <Title hud={hud} /> : <Points hud={hud} />}
        </View>
      )}
      <Callouts callout={callout} tier={tier} />
      <View style={[styles.foot, {bottom: bottom + 24}]}>
        {isFresh && <Fresh hud={hud} driver={driver} />}
        {phase === 'choice' && !isPaused && <Choice hud={hud} driver={driver} />}
      </View>
      {phase === 'fallen' && (
        <View style={[styles.over, {paddingTop: top + 56, paddingBottom: bottom + 24}]}>
          <Fallen hud={hud} driver={driver} />
        </View>
      )}
      {isPaused && <Paused />}
    </View>
  )
}

/**
 * The score line during a run: banked score, points at risk, multiplier and the distance to the
 * gate.
 */
function Points({hud}: Pick<Props, 'hud'>) {
  const {t, i18n} = useLingui()
  const {atEnd} = useReading()
  const score = useStore(hud, state => state.score)
  const pot = useStore(hud, state => state.pot)
  const multiplier = useStore(hud, state => state.multiplier)
  const tier = useStore(hud, state => state.tier)
  const toGate = useStore(hud, state => state.toGate)
  // Formatted first and given a plain name, because Lingui uses the variable's name as the
  // placeholder in the message. Renaming risk or left changes the message, and its translations no
  // longer match.
  const risk = i18n.number(pot)
  const left = i18n.number(toGate)
  // With an empty pot the risk line turns transparent instead of going away, so the chip below it
  // doesn't jump.
  return (
    <>
      <Score value={score} text={i18n.number(score)} />
      <Text allowFontScaling={false} style={[styles.risk, a.tabular, !pot && {opacity: 0}]}>
        {t`+${risk} at risk`}
      </Text>
      <Chip multiplier={multiplier} tier={tier} />
      <Text
        maxFontSizeMultiplier={1.2}
        style={[styles.gate, a.tabular, atEnd(16)]}
      >{t`${left} to the gate`}</Text>
    </>
  )
}

/** The pills come up in the middle of the game's rhythm. */
function LatePill({onPress, ...rest}: ComponentProps<typeof Pill>) {
  // isReady is taken out so that it isn't handed to Pill with the rest.
  const {isReady: _, ...press} = useLatePress(PILLS_MS, onPress)
  // The press props come last and so win over a prop of the same name in rest.
  return <Pill {...rest} {...press} />
}

/**
 * Used both before a run and after a fall. Daily and Practice act as a pair, where a press sets
 * that mode whatever it was; Sound and Ghost send the opposite of the value last rendered.
 */
function Settings({hud, driver}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const mode = useStore(hud, state => state.mode)
  const {sound, ghost} = useStore(hud, state => state.settings)
  return (
    <View style={[row, styles.pills]}>
      <LatePill
        testID="drellinDaily"
        on={mode === 'daily'}
        label={t`Daily`}
        hint={t`The same course for everybody, until midnight`}
        tint={V.gold}
        onPress={() => driver.setMode('daily')}
      />
      <LatePill
        testID="drellinPractice"
        on={mode === 'practice'}
        label={t`Practice`}
        hint={t`A different course each time`}
        tint={V.gold}
        onPress={() => driver.setMode('practice')}
      />
      <LatePill
        testID="drellinSound"
        on={sound}
        label={t`Sound`}
        hint={t`Turns music and tones on or off`}
        onPress={() => driver.setSound(!sound)}
      />
      <LatePill
        testID="drellinGhost"
        on={ghost}
        label={t`Ghost`}
        hint={t`Your best run of the day flies along`}
        tint={V.ghost}
        onPress={() => driver.setGhost(!ghost)}
      />
    </View>
  )
}

/** The title stands in the sky, where it hides nothing of the play. */
function Title({hud}: Pick<Props, 'hud'>) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const mode = useStore(hud, state => state.mode)
  const day = useStore(hud, state => state.day)
  const best = useStore(hud, state => state.best)
  // The day has to be in the form YYYY-MM-DD for this to parse. Building and formatting it in UTC
  // keeps the device's time zone from moving it to the day before or after.
  const date = i18n.date(new Date(`${day}T12:00:00Z`), {
    day: 'numeric',
    month: 'long',
    timeZone: 'UTC',
  })
  // Used just when best is above 0; otherwise the line gets false in place of the text.
  const points = i18n.number(best)
  return (
    <Animated.View entering={FadeIn.duration(240)} style={styles.title}>
      <Text accessibilityRole="header" allowFontScaling={false} style={styles.name}>
        {t`Drellin`}
      </Text>
      <Text maxFontSizeMultiplier={1.4} style={styles.fact}>
        {inLine(mode === 'daily' ? date : t`Practice`, best > 0 && t`Best: ${points}`)}
      </Text>
    </Animated.View>
  )
}

/**
 * The hint and the settings before a run. With box-none the wrapper itself takes no touches, but
 * the pills in it still do.
 */
function Fresh({hud, driver}: Props) {
  const {t} = useLingui()
  return (
    <Animated.View pointerEvents="box-none" entering={FadeIn.duration(240)} style={styles.fresh}>
      <Pulse>
        <Text style={styles.teach}>{t`Tap when the light is over the next pillar`}</Text>
      </Pulse>
      <Settings hud={hud} driver={driver} />
    </Animated.View>
  )
}

/**
 * Offers the two ways on at a gate. The pot and the multiplier are formatted for the language
 * before they go into the labels.
 */
function Choice({hud, driver}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const pot = i18n.number(useStore(hud, state => state.pot))
  const multiplier = i18n.number(useStore(hud, state => state.multiplier))
  // Label and announcement share these strings, so what is read out matches what is on the
  // buttons.
  const bank = t`Bank +${pot}`
  const ride = t`Ride ×${multiplier}`
  // Reads both options in one go, such as "Bank +120. Ride ×3", when the buttons appear and again
  // if either text changes.
  useEffect(() => announce(`${bank}. ${ride}`), [bank, ride])
  // driver.bank and driver.ride are handed over without a wrapper, so they must work when called
  // without the driver as their this.
  return (
    <Animated.View
      pointerEvents="box-none"
      entering={FadeIn.duration(160)}
      style={[row, styles.choice]}
    >
      <LateButton
        testID="drellinBank"
        label={bank}
        line={t`Safe. Back to ×1`}
        color={V.gold}
        after={CHOICE_MS}
        onPress={driver.bank}
      />
      <LateButton
        testID="drellinRide"
        label={ride}
        line={t`Keep the multiplier, risk the points`}
        color={V.ember}
        after={CHOICE_MS}
        onPress={driver.ride}
      />
    </Animated.View>
  )
}

/**
 * The end of a run: result, an optional way back to a gate, the hint for a new run and the
 * settings.
 */
function Fallen({hud, driver}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  // Reads the state without a selector, as nearly all it shows comes from there.
  const {final, best, isBest, lost, canRevive, canRestart, reviveGate} = useStore(hud)
  const points = i18n.number(best)
  const gone = i18n.number(lost)
  const gate = i18n.number(reviveGate)
  // Without an earlier best the text is empty, and the filter below drops it.
  const before = best > 0 ? t`Best: ${points}` : ''
  // A new best takes the place of the old figure, so the two don't appear together.
  const record = isBest ? t`Best!` : before
  const loss = lost > 0 ? t`Lost ${gone}` : ''
  // A final score of 120 with a best of 300 and 40 lost reads "120. Best: 300. Lost 40"; without
  // best and loss it is just "120".
  const result = [i18n.number(final), record, loss].filter(Boolean).join('. ')
  useEffect(() => announce(result), [result])
  // The result is one accessible element, so a screen reader doesn't stop at each number. The
  // stretching space pushes the buttons to the bottom. The hint for a new run keeps its room while
  // it is invisible, so the settings don't move when it appears.
  return (
    <Animated.View pointerEvents="box-none" entering={FadeIn.duration(260)} style={styles.fallen}>
      <View accessible style={styles.result}>
        <Score value={final} text={i18n.number(final)} />
        <Text style={[styles.best, isBest && {color: V.goldHigh}]}>{record}</Text>
        {!!loss && <Text style={styles.lost}>{loss}</Text>}
      </View>
      <View style={styles.space} />
      {canRevive && (
        <View style={[row, styles.choice]}>
          <LateButton
            testID="drellinRevive"
            label={t`Back to gate ${gate}`}
            line={t`Once in each run`}
            color={V.ghost}
            after={REVIVE_MS}
            onPress={() => driver.revive()}
          />
        </View>
      )}
      <View style={{opacity: canRestart ? 1 : 0, pointerEvents: 'none'}}>
        <Pulse>
          <Text style={styles.teach}>{t`Tap for a new run`}</Text>
        </Pulse>
      </View>
      <Settings hud={hud} driver={driver} />
    </Animated.View>
  )
}

/**
 * Covers the whole screen but takes no touches: the tap it asks for goes through to what lies
 * below.
 */
function Paused() {
  const {t} = useLingui()
  return (
    <View testID="drellinPaused" style={styles.paused}>
      <Text style={styles.teach}>{t`Tap to go on`}</Text>
    </View>
  )
}

/**
 * Touch handling is part of the layout here. Containers that hold buttons use box-none, while
 * plain texts and the scrim use none; without that they would swallow taps meant for the game. The
 * margins of -60 on gate take back the insets of 60 that head has at its sides.
 */
const styles = StyleSheet.create({
  page: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
  head: {position: 'absolute', left: 60, right: 60, alignItems: 'center', pointerEvents: 'none'},
  risk: {
    color: V.goldHigh,
    fontSize: FONT.lead,
    lineHeight: 24,
    fontWeight: '700',
    marginBottom: 8,
    textShadowColor: V.shadow,
    textShadowRadius: 8,
  },
  // Beside the chip: what is called out stands below.
  gate: {
    position: 'absolute',
    top: 112,
    color: V.text,
    fontSize: FONT.small,
    marginHorizontal: -60,
    fontWeight: '600',
    textShadowColor: V.shadow,
    textShadowRadius: 8,
  },
  foot: {position: 'absolute', left: 16, right: 16, pointerEvents: 'box-none'},
  title: {alignItems: 'center', gap: 4},
  fresh: {alignItems: 'center', gap: 12},
  name: {
    color: V.text,
    fontSize: 44,
    lineHeight: 52,
    fontWeight: '900',
    letterSpacing: 1,
    textShadowColor: V.shadow,
    textShadowRadius: 16,
    pointerEvents: 'none',
  },
  fact: {color: V.textSoft, fontSize: FONT.body, fontWeight: '600', pointerEvents: 'none'},
  teach: {
    color: V.text,
    fontSize: FONT.lead,
    fontWeight: '700',
    textAlign: 'center',
    textShadowColor: V.shadow,
    textShadowRadius: 10,
    pointerEvents: 'none',
  },
  pills: {flexWrap: 'wrap', justifyContent: 'center', gap: 8, pointerEvents: 'box-none'},
  choice: {alignSelf: 'stretch', gap: 12},
  over: {...StyleSheet.absoluteFill, paddingHorizontal: 16, pointerEvents: 'box-none'},
  fallen: {flex: 1, alignItems: 'center', gap: 16},
  result: {alignItems: 'center', pointerEvents: 'none'},
  best: {
    color: V.text,
    fontSize: FONT.title,
    fontWeight: '800',
    textShadowColor: V.shadow,
    textShadowRadius: 10,
  },
  // The sky behind it can be as red as it is.
  lost: {
    color: V.bad,
    fontSize: FONT.lead,
    fontWeight: '700',
    marginTop: 6,
    overflow: 'hidden',
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: RADIUS.surface,
    backgroundColor: V.scrim,
  },
  space: {flex: 1, pointerEvents: 'none'},
  paused: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: V.scrim,
    pointerEvents: 'none',
  },
})
