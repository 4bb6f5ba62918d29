/*
 * Draws a ring behind a face that grows and fades in with the voice level, animated between
 * levels; its colour depends on speaking alone.
 */
import {type ReactNode, useEffect} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {useTheme} from '@/components/theme'
import {useSpeaking, useVoiceLevel} from '@/state/games/voice/voice'

const WIDTH = 3
const GROWTH = 6
/** As long as until the next level comes. */
const STEP = {duration: 200}

interface Props {
  did: string
  size: number
  children: ReactNode
}

/** The ring around a face follows the voice, and is blue while it counts as speaking. */
export function VoiceRing({did, size, children}: Props) {
  const {palette} = useTheme()
  const level = useVoiceLevel(did)
  const speaks = useSpeaking(did)
  const shown = useSharedValue(0)
  // Eases from the size now on show, so a level that arrives midway causes no jump.
  useEffect(() => shown.set(withTiming(level, STEP)), [level, shown])
  const ring = useAnimatedStyle(() => {
    // For a face of 48 the ring is 54 wide at level 0 and 60 at level 1.
    const edge = size + 2 * WIDTH + GROWTH * shown.get()
    // Negative, -3 to -6 there, which keeps the ring centred.
    const at = (size - edge) / 2
    // Invisible in silence, and fully opaque from a third of the level on.
    return {opacity: Math.min(1, 3 * shown.get()), width: edge, height: edge, top: at, left: at}
  })
  return (
    <View style={{width: size, height: size}}>
      <Animated.View
        testID={`ring-${did}`}
        style={[
          {
            position: 'absolute',
            borderRadius: 999,
            borderWidth: WIDTH,
            borderColor: speaks ? palette.primary_500 : palette.contrast_300,
          },
          ring,
        ]}
      />
      {children}
    </View>
  )
}
