import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {Layer} from '@/components/layer/Layer'
import {Shade} from '@/components/layer/Shade'
import {useTheme} from '@/components/theme'
import {useDrawerMode} from '@/state/shell/drawer/mode'
import {useIsDrawerOpen, useSetDrawerOpen} from '@/state/shell/drawer/open'
import {DRAWER_CONTENT, drawerWidth} from './drawer-content'

const MOVE = {duration: 260, easing: Easing.out(Easing.cubic)}
const DEPTH = {light: 0.15, dim: 0.65, dark: 0.6}

/** The app's drawer, in front of what it lies over. Only the shell's drawer state opens and closes it. */
export function DrawerLayout({children}: {children?: ReactNode}) {
  const {t} = useLingui()
  const {name, atoms} = useTheme()
  const reading = useReading()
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
  const panel = useAnimatedStyle(() => ({
    transform: [{translateX: -reading.sign * (1 - at.get()) * width}],
  }))
  return (
    <>
      {children}
      {shown && Content && (
        <Layer
          isOpen={isOpen}
          leave={() => {
            setOpen(false)
            return false
          }}
        >
          <Shade
            shown={at}
            depth={DEPTH[name]}
            label={t`Close menu`}
            onPress={() => setOpen(false)}
          />
          <Animated.View
            testID="drawer"
            style={[styles.panel, atoms.bg, {width}, reading.atStart(0), panel]}
          >
            <Content />
          </Animated.View>
        </Layer>
      )}
    </>
  )
}

const styles = StyleSheet.create({panel: {position: 'absolute', top: 0, bottom: 0}})
