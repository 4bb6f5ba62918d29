import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useState} from 'react'
import {ScrollView, useWindowDimensions} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {Layer} from '@/components/layer/Layer'
import {Shade} from '@/components/layer/Shade'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {atoms as a, ThemeProvider, useAlf} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {ClonePlace} from './clone'
import {MenuContext, useContextMenuContext} from './context'
import {GAP, placeList, type Rect} from './hover'
import {MenuPortal} from './overlay'

interface Props {
  /** The side of the pressed control that the list keeps to; by itself the nearer one. */
  align?: 'left' | 'right'
  children?: ReactNode
}

/** The list of actions, drawn above everything while the menu is open. */
export function Outer(props: Props) {
  const menu = useContextMenuContext()
  const {themeName} = useAlf()
  if (menu.phase === 'closed' || !menu.measurement) return null
  return (
    <MenuPortal>
      <ThemeProvider theme={themeName}>
        <MenuContext.Provider value={menu}>
          <Opened {...props} measurement={menu.measurement} />
        </MenuContext.Provider>
      </ThemeProvider>
    </MenuPortal>
  )
}

const WIDTH = 250

function Opened({align, children, measurement}: Props & {measurement: Rect}) {
  // Its row can be another's by the time somebody presses: the menu stays that of what was held.
  const [entries] = useState(children)
  const {t} = useLingui()
  const {phase, gone, control, clone, label, offset, edge, setDrawn} = useContextMenuContext()
  const {themeName, theme} = useAlf()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const [height, setHeight] = useState(0)
  const place = placeList(measurement, height, {height: window.height, ...insets})
  const onRight = measurement.x + measurement.width / 2 > window.width / 2
  const wished =
    (align ?? (onRight ? 'right' : 'left')) === 'left'
      ? measurement.x
      : measurement.x + measurement.width - WIDTH
  const left = Math.max(GAP, Math.min(window.width - WIDTH - GAP, wished))

  const animation = useSharedValue(0)
  const translation = useSharedValue(0)
  useEffect(() => {
    translation.set(place.translation)
    offset.set(place.top)
    edge.set(left)
  }, [place.translation, place.top, left, translation, offset, edge])

  const over = useEffectEvent(gone)
  const leaving = phase === 'leaving'
  const isMeasured = height > 0
  useEffect(() => {
    const end = () => over()
    if (!leaving) {
      if (isMeasured) animation.set(withSpring(1, {mass: 1, stiffness: 420, damping: 34}))
      return
    }
    animation.set(
      withTiming(0, {duration: 140}, finished => {
        if (finished) scheduleOnRN(end)
      }),
    )
  }, [leaving, isMeasured, animation])

  useLayoutEffect(() => {
    setDrawn(true)
    return () => setDrawn(false)
  }, [setDrawn])

  const coming = useAnimatedStyle(() => ({
    opacity: Math.min(1, animation.get() * 1.5),
    transform: [{scale: 0.85 + 0.15 * animation.get()}],
  }))
  return (
    <Layer isOpen={!leaving} leave={() => control.close()}>
      <Shade shown={animation} label={t`Close the menu`} onPress={() => control.close()} />
      <ClonePlace translation={translation} animation={animation} measurement={measurement}>
        {clone}
      </ClonePlace>
      <Animated.View
        role="menu"
        accessibilityLabel={label}
        accessibilityViewIsModal
        onLayout={event => setHeight(event.nativeEvent.layout.height)}
        style={[
          a.absolute,
          a.z_20,
          a.overflow_hidden,
          theme.atoms.shadow_sm,
          {
            left,
            top: place.top,
            width: WIDTH,
            maxHeight: window.height - insets.top - insets.bottom - 2 * GAP,
            borderRadius: 18,
            backgroundColor: SHEET_INKS[themeName].plain.ground,
            transformOrigin: onRight ? 'top right' : 'top left',
          },
          coming,
        ]}
      >
        <ScrollView
          bounces={false}
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={16}
          onScroll={event => offset.set(place.top - event.nativeEvent.contentOffset.y)}
        >
          {entries}
        </ScrollView>
      </Animated.View>
    </Layer>
  )
}
