import {type ReactNode, useState} from 'react'
import {StyleSheet, View, type ViewProps} from 'react-native'
import {atoms as a} from '@/components/theme'
import {pageProps} from '@/platform/page-props'
import {
  LayerProvider,
  type Leave,
  type Spot,
  TOPMOST,
  useCatchesTap,
  useInFront,
  useIsAtRest,
  useIsBehind,
  useLayer,
} from '@/state/shell/layers'
import {useFocusBack} from './useFocusBack'

interface Props {
  /** By which what lies over it is asked to go. */
  name?: string
  /** Turns false when it is on its way out: it takes no more touches then. */
  isOpen?: boolean
  /** It is asked to go. */
  leave: Leave
  /** It stays above all others, whatever is opened after it. */
  above?: boolean
  /** For a hint beside other things: a screen reader still reaches them. */
  covers?: boolean
  /** Nothing behind it can be seen. */
  fills?: boolean
  children?: ReactNode
}

/** The whole window, above everything that was opened before. */
export function Layer({isOpen = true, children, ...options}: Props) {
  const {place, order, isCovered} = useLayer({isOpen, ...options})
  useFocusBack()
  return (
    <LayerProvider value={place}>
      <View
        aria-hidden={isCovered}
        // In a browser, what lies deep in a view that takes no touches would take them all the same.
        {...pageProps({inert: !isOpen})}
        style={[
          StyleSheet.absoluteFill,
          options.covers !== false && styles.clip,
          isOpen ? styles.open : styles.leaving,
          {zIndex: order},
        ]}
      >
        {children}
      </View>
    </LayerProvider>
  )
}

interface InFrontProps {
  isShown?: boolean
  /** It stays above all layers, whatever is opened after it. */
  above?: boolean
  children?: ReactNode
}

/** Lies over the layer that is in front as it appears, without being one: a bar that stands in for another's. */
export function InFront({isShown = true, above = false, children}: InFrontProps) {
  const {order, isCovered} = useInFront(isShown, above)
  return (
    <View aria-hidden={isCovered} style={[StyleSheet.absoluteFill, styles.open, {zIndex: order}]}>
      {children}
    </View>
  )
}

/** Longer than any tap. The end of a touch can get lost, and nothing may stay out of reach for that. */
const LONGEST_TAP_MS = 1000

/** The second of two quick taps lands no further from the first, to any side. */
const SPOT = 40

const areaOf = ({x, y}: Spot) => ({
  left: x - SPOT,
  top: y - SPOT,
  width: 2 * SPOT,
  height: 2 * SPOT,
})

/** Takes the taps that nobody can have meant: on a layer that is just coming up, or where one has closed another. */
export function TapCatch() {
  const catches = useCatchesTap()
  // A touch that began too early is over before the next one counts.
  const [touched, setTouched] = useState<typeof catches>()
  const where = catches ?? touched
  if (!where) return null
  const letGo = () => setTouched(undefined)
  return (
    <View
      aria-hidden
      testID="tapCatch"
      onTouchStart={() => {
        setTouched(where)
        setTimeout(letGo, LONGEST_TAP_MS)
      }}
      onTouchEnd={letGo}
      onTouchCancel={letGo}
      style={[
        where === 'anywhere' ? StyleSheet.absoluteFill : [a.absolute, areaOf(where)],
        styles.unseen,
      ]}
    />
  )
}

interface AtRestProps extends ViewProps {
  /** What stands there, as far as it changes by itself. */
  of: readonly unknown[]
}

/**
 * Round buttons that come, go and move by themselves: with an answer, say. A finger that comes down right after that
 * meant what was there before, and presses nothing.
 */
export function AtRest({of, children, ...rest}: AtRestProps) {
  const isAtRest = useIsAtRest(of.join())
  return (
    <View {...rest}>
      {children}
      {!isAtRest && <Untouched />}
    </View>
  )
}

const takesTap = () => true

/**
 * Lies over a view in which nothing is pressed. One can still scroll by it, a swipe that has begun below goes on, and
 * the keyboard stays.
 */
export const Untouched = () => (
  <View
    aria-hidden
    onStartShouldSetResponder={takesTap}
    style={[StyleSheet.absoluteFill, styles.unseen]}
  />
)

/** Round what layers lie over: a screen reader stays out of it while one is open. */
export function BehindLayers({children}: {children?: ReactNode}) {
  return (
    <View aria-hidden={useIsBehind()} style={styles.behind}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  clip: {overflow: 'hidden'},
  behind: {flex: 1},
  // A browser takes "box-none" from a style sheet alone: opened again on its way out, it would stay off.
  open: {pointerEvents: 'box-none'},
  leaving: {pointerEvents: 'none'},
  // Gestures go through a view without any colour.
  unseen: {backgroundColor: '#00000001', zIndex: TOPMOST - 1},
})
