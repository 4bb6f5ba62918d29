import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {type HostInstance, Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useDerivedValue} from 'react-native-reanimated'
import {InSurface} from '@/components/Button/context'
import {Shade} from '@/components/layer/Shade'
import {PanelContext} from '@/components/scroll-body/panel'
import {atoms as a, useTheme} from '@/components/theme'
import {focusReader} from '@/platform/accessibility'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useA11y} from '@/state/device/a11y'
import {useDropSky} from '@/state/shell/bar-metrics/space-player'
import {useTurned} from '@/state/shell/noticed'
import {SheetCardHead} from './head'
import {useSheetInk} from './ink'
import type {MirvakSheetProps} from './MirvakSheet'
import {SHEET} from './metrics'
import {
  BareContext,
  BottomInsetContext,
  CardControlsContext,
  HeadSlotsContext,
  type SheetAction,
} from './page'
import {useCardMotion} from './useCardMotion'

type Props = Omit<MirvakSheetProps, 'tone' | 'resetKey'> & {onGone: () => void}

/** What stays free above a grown card. */
const SKY = 10
const CORNER = 26
/** A page that is scrolled further than this makes the card grow. */
const GROW_AT = 6

/** The card that a finger drags: up to its full height, down to its resting height and away. */
export function SheetCard({
  open,
  onGone,
  onClose,
  onBack,
  rest,
  label,
  hint,
  testID,
  children,
}: Props) {
  const ink = useSheetInk()
  const {scheme} = useTheme()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const [title, setTitle] = useState('')
  const [action, setAction] = useState<SheetAction | null>(null)
  const [bare, setBare] = useState(false)
  const [fit, reportFit] = useState(0)

  const full = window.height - insets.top - Math.max(SKY, useDropSky())
  const high = fit ? Math.min(full, fit) : full
  const low = Math.min(high, rest ?? (fit ? high : Math.round(window.height * 0.62)))
  const [isGrown, setGrown] = useState(false)
  const motion = useCardMotion({open, low, high, full, onClose, onGone, onGrown: setGrown})
  const [slots] = useState(() => ({setTitle, setAction}))
  const [controls] = useState(() => ({
    grow: motion.grow,
    shrink: motion.shrink,
    reportFit,
    setBare,
  }))

  const card = useRef<HostInstance>(null)
  useEffect(() => {
    if (!open) return
    const timer = setTimeout(() => focusReader(card), 400)
    return () => clearTimeout(timer)
  }, [open])
  useTurned(title || undefined, card)

  const {place, pan, scrolled, dragging, holds, grow} = motion
  const panel = {
    pan,
    scrolled,
    dragging,
    holds,
    grow,
    growsFirst: !isGrown && high > low,
    sharesDrags: false,
    growAt: GROW_AT,
  }
  const shown = useDerivedValue(() => {
    const {height, shift} = place.get()
    return 1 - shift / height
  })
  const laid = useAnimatedStyle(() => {
    const {height, shift} = place.get()
    return {height, transform: [{translateY: shift}]}
  })
  const pulled = useAnimatedStyle(() => ({height: Math.max(0, -place.get().shift)}))

  return (
    <>
      <Shade shown={shown} onPress={onClose} />
      <GestureDetector gesture={pan}>
        <Animated.View
          ref={card as never}
          role="dialog"
          tabIndex={-1}
          accessibilityViewIsModal
          aria-modal
          accessibilityLabel={label}
          accessibilityHint={hint}
          testID={testID}
          style={[styles.card, {backgroundColor: ink.ground}, laid]}
        >
          <View style={[a.flex_1, a.overflow_hidden, styles.corners]}>
            {!bare && (
              <SheetCardHead title={title} action={action} onBack={onBack} onClose={onClose} />
            )}
            <Handle isOnlyHead={bare} color={ink.quiet} onClose={onClose} />
            <HeadSlotsContext.Provider value={slots}>
              <CardControlsContext.Provider value={controls}>
                <BottomInsetContext.Provider value={insets.bottom}>
                  <BareContext.Provider value={bare}>
                    <PanelContext.Provider value={panel}>
                      <InSurface value={scheme === 'dark'}>{children}</InSurface>
                    </PanelContext.Provider>
                  </BareContext.Provider>
                </BottomInsetContext.Provider>
              </CardControlsContext.Provider>
            </HeadSlotsContext.Provider>
          </View>
          <Animated.View style={[styles.skirt, {backgroundColor: ink.ground}, pulled]} />
        </Animated.View>
      </GestureDetector>
    </>
  )
}

interface HandleProps {
  /** There is no head, which would have a button to close the sheet. */
  isOnlyHead: boolean
  color: string
  onClose: () => void
}

/** A screen reader, which cannot drag, closes a sheet without a head with it. */
function Handle({isOnlyHead, color, onClose}: HandleProps) {
  const {t} = useLingui()
  const {screenReaderEnabled} = useA11y()
  const grip = <View style={[styles.handle, {backgroundColor: color}]} />
  if (!isOnlyHead || !screenReaderEnabled) return grip
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Close the dialog`}
      onPress={onClose}
      style={styles.grabRoom}
    >
      {grip}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopLeftRadius: CORNER,
    borderTopRightRadius: CORNER,
    borderCurve: 'continuous',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  corners: {
    borderTopLeftRadius: CORNER,
    borderTopRightRadius: CORNER,
    borderCurve: 'continuous',
  },
  handle: {
    position: 'absolute',
    top: 7,
    zIndex: 2,
    alignSelf: 'center',
    width: 36,
    height: 4,
    borderRadius: 2,
    opacity: 0.4,
    pointerEvents: 'none',
  },
  grabRoom: {position: 'absolute', top: 0, left: 0, right: 0, height: SHEET.GRAB_ROOM, zIndex: 2},
  // What comes up from under the card when it is pulled beyond its height.
  skirt: {position: 'absolute', top: '100%', left: 0, right: 0},
})
