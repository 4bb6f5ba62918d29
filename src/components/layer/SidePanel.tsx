import {type ReactNode, useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, useWindowDimensions} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {useStable} from '@/base/useStable'
import {useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'
import {useDropSky} from '@/state/shell/bar-metrics/space-player'
import {useDrawerMotion} from './drawer'
import {Layer} from './Layer'
import {Shade} from './Shade'

const DEPTH = {light: 0.15, dim: 0.65, dark: 0.6}
const WIDEST = 400
const SHARE = 0.8

const nothing = () => {}

/** Some of the screen stays free beside it. */
export const panelWidth = (window: {width: number; height: number}) =>
  Math.min(WIDEST, SHARE * Math.min(window.width, window.height))

interface Props {
  isOpen: boolean
  onClose: () => void
  /** What a tap beside it does. */
  closeLabel: string
  testID?: string
  children?: ReactNode
}

/** Comes in from the side where reading starts, in front of what it lies over. A finger pushes it back. */
export function SidePanel({isOpen, onClose, closeLabel, testID, children}: Props) {
  const {name, atoms} = useTheme()
  const reading = useReading()
  const width = panelWidth(useWindowDimensions())
  const top = useDropSky()
  const [shown, setShown] = useState(isOpen)
  if (isOpen && !shown) setShown(true)
  const onSettled = useStable((isOut: boolean) => {
    if (isOut) return
    setShown(false)
    if (isOpen) onClose()
  })
  const {at, moveDrawer, onDrawer} = useDrawerMotion({
    width,
    sign: reading.sign,
    onStart: nothing,
    onSettled,
  })
  const move = useEffectEvent((isOut: boolean) => {
    if (isOut || shown) moveDrawer(isOut ? 1 : 0)
  })
  useEffect(() => move(isOpen), [isOpen])
  const panel = useAnimatedStyle(() => ({
    transform: [{translateX: -reading.sign * (1 - at.get()) * width}],
  }))
  if (!shown) return null
  return (
    <Layer
      isOpen={isOpen}
      leave={() => {
        onClose()
        return false
      }}
    >
      <Shade shown={at} depth={DEPTH[name]} label={closeLabel} onPress={onClose} />
      <GestureDetector gesture={onDrawer} touchAction="pan-y">
        <Animated.View
          testID={testID}
          style={[styles.panel, atoms.bg, {top, width}, reading.atStart(0), panel]}
        >
          {children}
        </Animated.View>
      </GestureDetector>
    </Layer>
  )
}

const styles = StyleSheet.create({panel: {position: 'absolute', bottom: 0}})
