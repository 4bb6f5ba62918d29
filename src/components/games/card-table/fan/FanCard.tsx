import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {FLYING} from '@/components/games/cards/motion'
import {INK, T} from '@/lib/games/look/table'
import {keyPress} from '@/platform/key-press'
import {type Slot, useFanMotion} from './useFanMotion'
import {type CardPlace, RISE, useFanTouch} from './useFanTouch'

interface Props {
  testID: string
  label: string
  hint?: string
  slot: Slot
  width: number
  height: number
  index: number
  /** Where the deal comes from, while there is one, and this card's turn in it. */
  from?: {x: number; y: number}
  dealAt?: number
  lifted: boolean
  dim?: boolean
  hinted?: boolean
  /** Each refusal is another number. */
  refused?: number
  face: ReactNode
  back: ReactNode
  /** By finger, both tell where the card was when it left the hand. */
  onTap: (at?: CardPlace) => void
  onFling: (at?: CardPlace) => void
  onHold?: () => void
  /** For who can't see the card: lifts it, and never plays it. */
  onLook?: () => void
  lookLabel?: string
}

/** A card in the player's hand. It follows the finger, and knows nothing of the rules. */
export function FanCard(props: Props) {
  const {testID, label, hint, slot, width, height, index, from, dealAt = 0} = props
  const {lifted, dim = false, hinted = false, refused = 0, face, back} = props
  const {onTap, onFling, onHold, onLook, lookLabel} = props
  const motion = useFanMotion({slot, from, dealAt, lifted, dim, hinted, refused})
  const {x, y, rot, scale, flip, lift, shake, glow, veil} = motion
  const {gesture, drag, held} = useFanTouch({motion, height, onTap, onFling, onHold})

  const place = useAnimatedStyle(() => {
    const up = lift.get()
    const turn = Math.max(0.02, Math.abs(Math.cos((1 - flip.get()) * Math.PI)))
    const size = scale.get() * (1 + 0.06 * up + 0.03 * held.get())
    return {
      zIndex: index + (up > 0.5 ? 50 : 0),
      transform: [
        {translateX: x.get() - width / 2 + shake.get()},
        {translateY: y.get() - height / 2 - RISE * up + drag.get()},
        {rotate: `${rot.get() * (1 - 0.5 * up)}deg`},
        {scale: size},
        {scaleX: turn},
      ],
    }
  })
  const faceUp = useAnimatedStyle(() => ({opacity: flip.get() >= 0.5 ? 1 : 0}))
  const shade = useAnimatedStyle(() => ({opacity: 0.5 * veil.get()}))
  const light = useAnimatedStyle(() => ({opacity: Math.max(glow.get(), 0.9 * lift.get())}))
  const box = {width, height}
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View
        testID={testID}
        accessible
        role="button"
        accessibilityLabel={label}
        accessibilityHint={hint}
        aria-selected={lifted}
        accessibilityActions={[
          {name: 'activate'},
          ...(onLook ? [{name: LOOK, label: lookLabel}] : []),
        ]}
        onAccessibilityAction={({nativeEvent}) =>
          nativeEvent.actionName === LOOK ? onLook?.() : onTap()
        }
        {...keyPress(() => onTap())}
        style={[FLYING, styles.card, box, place]}
      >
        <View style={StyleSheet.absoluteFill}>{back}</View>
        <Animated.View style={[StyleSheet.absoluteFill, faceUp]}>
          {face}
          <Animated.View
            style={[StyleSheet.absoluteFill, styles.veil, {borderRadius: width * 0.08}, shade]}
          />
        </Animated.View>
        <Animated.View style={[styles.glow, {borderRadius: width * 0.08 + GLOW}, light]} />
      </Animated.View>
    </GestureDetector>
  )
}

const LOOK = 'look'
const GLOW = 4

const styles = StyleSheet.create({
  card: {left: 0, top: 0, boxShadow: '0 3px 8px rgba(0,0,0,0.35)'},
  veil: {backgroundColor: INK.veil},
  glow: {
    position: 'absolute',
    left: -GLOW,
    right: -GLOW,
    top: -GLOW,
    bottom: -GLOW,
    borderWidth: 2,
    borderColor: T.goldBright,
    boxShadow: `0 0 12px ${T.gold}`,
    pointerEvents: 'none',
  },
})
