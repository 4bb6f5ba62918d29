import {useLingui} from '@lingui/react/macro'
import {type ComponentType, type ReactNode, useEffect, useId, useRef, useState} from 'react'
import {
  type HostInstance,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated'
import {InSurface} from '@/components/Button/context'
import {Layer} from '@/components/layer/Layer'
import {Shade} from '@/components/layer/Shade'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {PanelContext} from '@/components/scroll-body/panel'
import {atoms as a, useTheme} from '@/components/theme'
import {focusReader} from '@/platform/accessibility'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {dismissKeyboard, useKeyboardRoom} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useDropSky} from '@/state/shell/bar-metrics/space-player'
import {useTurned} from '@/state/shell/noticed'
import {SheetBodyContext} from './context'
import {BottomSheetSnapPoint} from './snap'
import {useSheetMotion} from './useSheetMotion'

export {BottomSheetOutlet, BottomSheetPortalProvider, BottomSheetProvider} from './host'
export {BottomSheetSnapPoint} from './snap'

export interface BackdropProps {
  /** -1 while the sheet is closed, 0 where it rests first. */
  animatedIndex: SharedValue<number>
  style: StyleProp<ViewStyle>
}

export interface SheetOptions {
  /** The sheet stays at its content's height. */
  preventExpansion?: boolean
  /** Neither a swipe nor a tap beside it nor the back button takes the sheet away, nor does a page that opens. */
  preventDismiss?: boolean
  /**
   * Somebody wants it away, by a tap, the back button or another page, and it stays. Where the page waits, `then` opens
   * it: for when the sheet goes all the same.
   */
  onDismissPrevented?: (then?: () => void) => void
  minHeight?: number
  /** What stays free above it, below the status bar. */
  sky?: number
  /** Space kept under the content, in place of the system's own. */
  bottomInset?: number
  backgroundColor?: string
  /** What darkens the screen behind it and takes the taps there. */
  Backdrop?: ComponentType<BackdropProps>
  /** The radius of its upper corners. */
  corner?: number
}

interface Props extends SheetOptions {
  /** The sheet is on its way out. */
  leaving: boolean
  locked: boolean
  onSnap: (point: BottomSheetSnapPoint) => void
  /** The user wants the sheet away. */
  onDismiss: () => void
  /** The sheet has left the screen. */
  onGone: () => void
  testID?: string
  children?: ReactNode
}

const SKY = 10
const CORNER = 26
/** Scrolled further than this by a wheel or a reader, its body makes the sheet grow. */
const GROW_AT = 1
/** How much of the window a sheet takes at first whose content would fill any height. */
const HALF = 0.62

/** A sheet that comes up over the screen as soon as it is drawn. */
export function BottomSheet({
  preventExpansion = false,
  preventDismiss = false,
  onDismissPrevented,
  minHeight = 0,
  sky: free = SKY,
  bottomInset,
  backgroundColor,
  Backdrop,
  corner = CORNER,
  leaving,
  locked,
  onSnap,
  onDismiss,
  onGone,
  testID,
  children,
}: Props) {
  const {t} = useLingui()
  const {name, scheme} = useTheme()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const keyboard = useKeyboardRoom()
  const [content, setContent] = useState(0)
  const [fillers, setFillers] = useState(0)
  const fills = fillers > 0
  const [fit, reportFit] = useState(0)

  const sky = insets.top + Math.max(free, useDropSky())
  const room = window.height - sky - keyboard
  const full = fills && fit > 0 ? Math.min(room, fit) : room
  const wanted = fills && !preventExpansion ? window.height * HALF : content
  const [point, setPoint] = useState(BottomSheetSnapPoint.Hidden)
  const {top, shown, below, ...panel} = useSheetMotion({
    window: window.height,
    sky,
    ready: content > 0,
    leaving,
    locked,
    rest: Math.min(full, Math.max(wanted, minHeight)),
    full,
    canGrow: !preventExpansion,
    canLeave: !preventDismiss,
    onSnap(to) {
      setPoint(to)
      onSnap(to)
    },
    onPushedAway: onDismiss,
    onGone,
  })

  useEnableKeyboardController(!leaving)
  useEffect(() => {
    if (leaving) dismissKeyboard()
  }, [leaving])
  const dismiss = preventDismiss ? onDismissPrevented : onDismiss

  const sheet = useRef<HostInstance>(null)
  const entry = useRef<HostInstance>(null)
  const nameId = useId()
  const isUp = content > 0
  useEffect(() => {
    if (!isUp) return
    const timer = setTimeout(() => focusReader(entry.current ? entry : sheet), 300)
    return () => clearTimeout(timer)
  }, [isUp])
  const [page, setPage] = useState<string>()
  useTurned(page, sheet)

  const animatedIndex = useDerivedValue(() => shown.get() - 1)
  const place = useAnimatedStyle(() => ({transform: [{translateY: top.get()}]}))
  const ground = backgroundColor ?? SHEET_INKS[name].plain.ground
  const fill = {backgroundColor: ground}
  const corners = {borderTopLeftRadius: corner, borderTopRightRadius: corner, ...a.curve_continuous}
  const [register] = useState(() => () => {
    setFillers(count => count + 1)
    return () => setFillers(count => count - 1)
  })

  return (
    <Layer
      isOpen={!leaving}
      leave={(why, then) => {
        // Another account waits for nobody's answer.
        if (why !== 'account' && preventDismiss) {
          onDismissPrevented?.(then)
          return then && onDismissPrevented ? 'asks' : false
        }
        onDismiss()
      }}
    >
      {Backdrop ? (
        <Backdrop animatedIndex={animatedIndex} style={[a.absolute, a.inset_0]} />
      ) : (
        <Shade shown={shown} label={t`Close`} onPress={() => dismiss?.()} />
      )}
      <GestureDetector gesture={panel.pan}>
        <Animated.View
          ref={sheet as never}
          role="dialog"
          aria-modal
          accessibilityViewIsModal
          aria-labelledby={nameId}
          tabIndex={-1}
          testID={testID}
          style={[styles.sheet, corners, fill, place]}
        >
          <View
            onLayout={event => setContent(event.nativeEvent.layout.height)}
            style={[
              corners,
              a.overflow_hidden,
              fills ? {height: full} : {maxHeight: full, minHeight: Math.min(full, minHeight)},
              {paddingBottom: bottomInset ?? 0},
            ]}
          >
            <SheetBodyContext.Provider
              value={{
                below,
                fill: register,
                reportFit,
                bottomInset,
                ground,
                entry,
                setPage,
                nameId,
                dismiss,
              }}
            >
              <PanelContext.Provider
                value={{
                  ...panel,
                  growsFirst: !preventExpansion && point === BottomSheetSnapPoint.Partial,
                  sharesDrags: false,
                  growAt: GROW_AT,
                }}
              >
                <InSurface.Provider value={scheme === 'dark'}>{children}</InSurface.Provider>
              </PanelContext.Provider>
            </SheetBodyContext.Provider>
          </View>
          <View style={[styles.skirt, fill, {height: window.height}]} />
        </Animated.View>
      </GestureDetector>
    </Layer>
  )
}

const styles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  // The ground below the content, for a sheet that stands higher than it is.
  skirt: {position: 'absolute', top: '100%', left: 0, right: 0},
})
