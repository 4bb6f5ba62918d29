import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useTheme} from '@/components/theme'
import {useRTL} from '@/state/language/direction'
import {useDrawerMode} from '@/state/shell/drawer/mode'
import {useIsDrawerOpen, useSetDrawerOpen} from '@/state/shell/drawer/open'
import {DRAWER_CONTENT, drawerWidth} from './drawer-content'

const MOVE = {duration: 260, easing: Easing.out(Easing.cubic)}
const SHADE = {light: 'rgba(0, 0, 0, 0.15)', dim: 'rgba(0, 0, 0, 0.65)', dark: 'rgba(0, 0, 0, 0.6)'}

/** The app's drawer, in front of what it lies over. Only the shell's drawer state opens and closes it. */
export function DrawerLayout({children}: {children?: ReactNode}) {
  const {t} = useLingui()
  const {name, atoms} = useTheme()
  const rtl = useRTL()
  const width = drawerWidth(useWindowDimensions())
  const Content = DRAWER_CONTENT[useDrawerMode()]
  const open = useIsDrawerOpen()
  const setOpen = useSetDrawerOpen()
  const isOpen = open && !!Content
  const [shown, setShown] = useState(isOpen)
  if (isOpen && !shown) setShown(true)
  const at = useSharedValue(0)
  useEffect(() => {
    if (open && !Content) setOpen(false)
  }, [open, Content, setOpen])
  useEffect(() => {
    at.set(
      withTiming(isOpen ? 1 : 0, MOVE, finished => {
        'worklet'
        if (finished && !isOpen) scheduleOnRN(setShown, false)
      }),
    )
  }, [at, isOpen])
  const shade = useAnimatedStyle(() => ({opacity: at.get()}))
  const panel = useAnimatedStyle(() => ({
    transform: [{translateX: (rtl ? 1 : -1) * (1 - at.get()) * width}],
  }))
  return (
    <>
      {children}
      {shown && Content && (
        <>
          <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: SHADE[name]}, shade]}>
            <Pressable
              role="button"
              accessibilityLabel={t`Close menu`}
              onPress={() => setOpen(false)}
              style={StyleSheet.absoluteFill}
            />
          </Animated.View>
          <Animated.View
            testID="drawer"
            style={[styles.panel, atoms.bg, {width}, rtl ? {right: 0} : {left: 0}, panel]}
          >
            <Content />
          </Animated.View>
        </>
      )}
    </>
  )
}

const styles = StyleSheet.create({panel: {position: 'absolute', top: 0, bottom: 0}})
