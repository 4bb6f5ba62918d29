import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {MODES_H} from './place'

export type CameraTab = 'create' | 'live'

interface Props {
  tab: CameraTab
  onTab: (tab: CameraTab) => void
  onWrite: () => void
}

/** Where the middle of each tab lies from the row's start. */
type Middles = Partial<Record<CameraTab, number>>

/** The camera's modes, while nothing is filmed. The chosen one slides into the middle. */
export function ModeStrip({tab, onTab, onWrite}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const [width, setWidth] = useState(0)
  const [middles, setMiddles] = useState<Middles>({})
  const shift = useSharedValue(0)
  const middle = middles[tab]
  const isPlaced = useSharedValue(false)
  useEffect(() => {
    if (!width || middle === undefined) return
    const to = width / 2 - middle
    shift.set(isPlaced.get() ? withTiming(to, {duration: 220}) : to)
    isPlaced.set(true)
  }, [width, middle, shift, isPlaced])
  const slid = useAnimatedStyle(() => ({transform: [{translateX: shift.get()}]}))
  const tabs = [
    ['create', t({message: 'Camera', context: 'mode'})],
    ['live', t({message: 'Live', context: 'mode'})],
  ] as const
  return (
    <View style={a.align_center}>
      <Animated.View
        role="tablist"
        onLayout={event => setWidth(event.nativeEvent.layout.width)}
        style={[row, slid]}
      >
        <Pressable
          testID="cameraWrite"
          accessibilityRole="button"
          accessibilityLabel={t`Write a post`}
          onPress={onWrite}
          style={styles.entry}
        >
          <Text style={styles.label}>{t({message: 'Write', context: 'mode'})}</Text>
          <View style={styles.dot} />
        </Pressable>
        {tabs.map(([key, label]) => (
          <Pressable
            key={key}
            role="tab"
            accessibilityLabel={label}
            aria-selected={key === tab}
            onPress={() => onTab(key)}
            onLayout={event => {
              const {x, width: wide} = event.nativeEvent.layout
              setMiddles(now => ({...now, [key]: x + wide / 2}))
            }}
            style={styles.entry}
          >
            <Text style={[styles.label, key === tab && styles.chosen]}>{label}</Text>
            <View style={[styles.dot, key === tab && styles.lit]} />
          </Pressable>
        ))}
      </Animated.View>
    </View>
  )
}

/** Where there is nothing to choose, it says what the camera is for. */
export function ModeLabel({children}: {children: string}) {
  return (
    <View style={[styles.entry, a.self_center]}>
      <Text style={[styles.label, styles.chosen]}>{children}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  entry: {
    height: MODES_H,
    paddingHorizontal: 16,
    ...a.align_center,
    ...a.justify_center,
  },
  label: {color: 'rgba(255, 255, 255, 0.7)', fontSize: 15, fontWeight: '600'},
  chosen: {color: '#FFFFFF'},
  dot: {width: 4, height: 4, borderRadius: 2, marginTop: 3},
  lit: {backgroundColor: '#FFFFFF'},
})
