import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut, FadeOutUp, ZoomIn} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {Box} from '@/lib/voz/stage/types'
import {GLOW_RADIUS, LIP, SAND_BREATHS, SAND_INKS, sandGrid} from './sand-grid'

type Ink = (typeof SAND_INKS)[keyof typeof SAND_INKS]

interface Props {
  numbers: readonly number[]
  lost: readonly number[]
  box: Box
  corner?: 'left' | 'right'
  rtl?: boolean
  ink?: Ink
}

/** The numbers that may still be played, pressed into the sand; those that were lost are struck. */
export function SandNumbers({
  numbers,
  lost,
  box,
  corner = 'left',
  rtl = false,
  ink = SAND_INKS.pressed,
}: Props) {
  const items = [...numbers.map(n => ({n, lost: false})), ...lost.map(n => ({n, lost: true}))]
  const {font, line, cells} = sandGrid(box, items, rtl, corner)
  const set = {fontSize: font, lineHeight: line}
  return (
    <View style={[StyleSheet.absoluteFill, {pointerEvents: 'none'}]}>
      {cells.map(({n, lost: isLost, x, y, w, h}, at) => {
        const running = isLost ? at - numbers.length : at
        return (
          <Animated.View
            key={`${isLost ? 'l' : 'n'}${running}-${n}`}
            testID={isLost ? 'sigSandLost' : 'sigSandNumber'}
            entering={isLost ? FadeIn.duration(120) : ZoomIn.springify().damping(12)}
            exiting={isLost ? FadeOut.duration(300) : FadeOutUp.duration(220)}
            style={[
              styles.cell,
              {left: x, top: y, width: w - LIP.x, height: h - LIP.y},
              isLost && {opacity: 0.55},
            ]}
          >
            <Engraved
              text={String(n)}
              set={set}
              lip={{color: ink.lip}}
              face={{color: ink.face, textShadowColor: ink.glow, textShadowRadius: GLOW_RADIUS}}
            />
            {isLost && <View style={[styles.strike, {backgroundColor: ink.face}]} />}
          </Animated.View>
        )
      })}
    </View>
  )
}

interface EngravedProps {
  text: string
  set: {fontSize: number; lineHeight: number}
  lip: object
  face: object
}

/** One number: its lit edge, and over it the dark of the groove. */
export function Engraved({text, set, lip, face}: EngravedProps) {
  const layer = [styles.digit, a.tabular, set] as const
  const rest = {allowFontScaling: false, numberOfLines: 1}
  return (
    <>
      <Text {...rest} aria-hidden style={[...layer, styles.lip, lip]}>
        {text}
      </Text>
      {Array.from({length: SAND_BREATHS - 1}, (_, at) => (
        <Text
          key={at}
          {...rest}
          aria-hidden
          testID="sigSandBreath"
          style={[...layer, styles.breath, face]}
        >
          {text}
        </Text>
      ))}
      <Text {...rest} testID="sigSandDigit" style={[...layer, face]}>
        {text}
      </Text>
    </>
  )
}

const MARKS = /[;:،؛](?=\s)/g
const BAND = [0.3, 0.7]

/**
 * A long text in two lines, broken after the clause that ends nearest to its middle. For whole sentences on
 * the sand; the board writes none.
 */
export function clauseBreak(text: string): string | null {
  const [low, high] = BAND.map(part => part * text.length)
  let best: number | undefined
  for (const {index} of text.matchAll(MARKS)) {
    const at = index + 1
    if (at < low || at > high) continue
    const off = (place: number) => Math.abs(place - text.length / 2)
    if (best === undefined || off(at) < off(best)) best = at
  }
  return best === undefined ? null : `${text.slice(0, best)}\n${text.slice(best).trimStart()}`
}

const styles = StyleSheet.create({
  cell: {position: 'absolute', alignItems: 'center', justifyContent: 'center'},
  digit: {position: 'absolute', fontWeight: '700', textAlign: 'center'},
  lip: {transform: [{translateX: 1}, {translateY: 1.6}]},
  breath: {opacity: 0.6, transform: [{translateY: -0.6}]},
  strike: {
    position: 'absolute',
    left: 2,
    right: 2,
    height: 3,
    borderRadius: 2,
    transform: [{rotate: '-18deg'}],
  },
})
