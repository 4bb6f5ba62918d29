/*
 * Lays out one row over the table: the exit button, both scores with the target between them, and
 * the controls at the end. Scores, sound state and callbacks come from the parent, and nothing set
 * here is kept here. `TopBar` hands each score to a `Tally`, which formats it and animates it when
 * it changes. Optional props reshape the row: a microphone can push out the target, and `sides`
 * replaces the words with marks.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated from 'react-native-reanimated'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {cap, FONT, T} from '@/lib/games/look/table'
import {DoorMark, DotsMark, PartnersMark, SoundMark} from '../games/card-table/marks/marks'
import {useTallyPop} from '../games/card-table/marks/useTallyPop'

/**
 * These names are spoken, not drawn: `Tally` puts them into its accessibility label and shows a
 * mark on screen.
 */
export interface Sides {
  us: string
  them: string
}

interface Props {
  /**
   * The bar sits 6 below this value, so 47 puts its upper edge at 53.
   */
  top: number
  us: number
  them: number
  /** For somebody who only looks on: who plays together. */
  sides?: Sides
  target: number
  sound: boolean
  /**
   * Besides being drawn in the end group, its presence makes the bar check the window width before
   * it shows the target.
   */
  mic?: ReactNode
  /**
   * When it is left out, no exit button is drawn. The row then has two children, and
   * `space-between` puts the score where the exit would have been.
   */
  onLeave?: () => void
  onSound: () => void
  onMenu: () => void
}

/** The way out, the score, and what can be set. */
export function TopBar(props: Props) {
  const {top, us, them, sides, target, sound, mic, onLeave, onSound, onMenu} = props
  const {t, i18n} = useLingui()
  const {row, mirror} = useReading()
  // Formatted once, so that the visible target and its spoken label use the same digits.
  const goal = i18n.number(target)
  const {width} = useWindowDimensions()
  // The target is the part that gives way when space is short. Without a microphone it is shown at
  // any width; with one, a window of 375 hides it and one of 390 shows it, because the bound
  // itself counts.
  const hasRoom = !mic || width >= ROOMY
  return (
    <View style={[row, styles.bar, {top: top + 6}]}>
      {onLeave && (
        <BarButton testID="mariassExit" label={t`Leave the table`} onPress={onLeave}>
          <View style={mirror}>
            <DoorMark face="back" />
          </View>
        </BarButton>
      )}
      <View style={[row, styles.score]}>
        <Tally
          testID="mariassUs"
          value={us}
          color={T.us}
          label={t`Us`}
          side={sides?.us}
          sit="upright"
        />
        {hasRoom && (
          <Text accessibilityLabel={t`Played to ${goal}`} style={[styles.target, a.tabular]}>
            {goal}
          </Text>
        )}
        <Tally
          testID="mariassThem"
          value={them}
          color={T.them}
          label={t`Them`}
          side={sides?.them}
          sit="across"
        />
      </View>
      <View style={[row, styles.end]}>
        {mic}
        <BarButton
          testID="mariassSound"
          label={sound ? t`Turn the sounds off` : t`Turn the sounds on`}
          onPress={onSound}
        >
          <SoundMark on={sound} />
        </BarButton>
        <BarButton testID="mariassMenu" label={t`Menu`} onPress={onMenu}>
          <DotsMark />
        </BarButton>
      </View>
    </View>
  )
}

interface ButtonProps {
  testID: string
  label: string
  onPress: () => void
  children: ReactNode
}

/**
 * A button is 40 by 40, and the slop of 4 on each edge makes the area that takes a touch 48 by 48.
 */
const BarButton = ({testID, label, onPress, children}: ButtonProps) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    hitSlop={4}
    onPress={onPress}
    style={styles.button}
  >
    {children}
  </Press>
)

interface TallyProps {
  testID: string
  value: number
  color: string
  label: string
  /** In place of the label. There is no room for names: a mark tells where they sit. */
  side?: string
  /**
   * Goes to the mark, so it has no effect while `side` is missing and the word is shown.
   */
  sit: 'upright' | 'across'
}

/**
 * The outer View is a single accessible element, so a screen reader gets the side and the score
 * together instead of two loose pieces. The word carries the side's colour when there is one; with
 * a mark, the number takes that colour too.
 */
function Tally({testID, value, color, label, side, sit}: TallyProps) {
  const {i18n} = useLingui()
  const named = useNamed()
  const {row} = useReading()
  // Takes the raw number, not the formatted text. The resulting style goes on the wrapper of the
  // digits alone, so the label or mark beside them stays put.
  const pop = useTallyPop(value)
  const number = i18n.number(value)
  return (
    <View accessible accessibilityLabel={named(side ?? label, number)} style={[row, styles.tally]}>
      {side === undefined ? (
        <Text maxFontSizeMultiplier={1.3} style={[styles.label, {color}]}>
          {label}
        </Text>
      ) : (
        <PartnersMark sit={sit} color={color} />
      )}
      <Animated.View style={pop}>
        <Text
          testID={testID}
          allowFontScaling={false}
          style={[styles.value, a.tabular, side !== undefined && {color}]}
        >
          {number}
        </Text>
      </Animated.View>
    </View>
  )
}

/**
 * Shared by the buttons and the score pill to keep them equally high; the bar of 44 leaves 2 above
 * and below them.
 */
const SIDE = 40
/** On a phone as wide as this, the goal stands beside high scores and a microphone. */
const ROOMY = 390

/**
 * `box-none` on the bar lets touches between its groups through to the table. The score digits do
 * not scale with the system font, since their pill has a fixed height.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 10,
    right: 10,
    height: 44,
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
    zIndex: 70,
  },
  button: {
    width: SIDE,
    height: SIDE,
    borderRadius: cap(SIDE),
    backgroundColor: T.glass,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: T.glassLine,
  },
  end: {gap: 6},
  score: {
    height: SIDE,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 11,
    borderRadius: cap(SIDE),
    backgroundColor: T.glass,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: T.glassLine,
  },
  tally: {alignItems: 'center', gap: 6},
  label: {fontSize: FONT.small, fontWeight: '800'},
  value: {color: T.text, fontSize: FONT.large, lineHeight: 24, fontWeight: '900'},
  target: {color: T.textFaint, fontSize: FONT.micro, fontWeight: '700'},
})
