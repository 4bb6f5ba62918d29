/*
 * Draws a thin bar over the bottom of its parent while a message's file is being uploaded. The
 * progress arrives as a share from 0 to 1, is eased in a shared value and becomes the width of the
 * filled part.
 */
import {useEffect} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {ACCENT, atoms as a} from '@/components/theme'
import {useChatUploadProgress} from '@/state/messages/own/progress'

/** How much of a message's file is up; nothing while none is on its way. */
export function UploadProgressBar({messageId}: {messageId: string}) {
  const share = useChatUploadProgress(messageId)
  const shown = useSharedValue(0)
  const reading = useReading()
  // Each new share starts a glide of 200 ms from wherever the bar stands: 0.25 ends at 25%. An
  // undefined share takes it back to 0.
  useEffect(() => {
    shown.set(withTiming(share ?? 0, {duration: 200}))
  }, [share, shown])
  const filled = useAnimatedStyle(() => ({width: `${shown.get() * 100}%`}))
  // This has to stay below the hooks, which must run in every render. A share of 0 passes and
  // draws an empty bar.
  if (share === undefined) return null
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityValue={{min: 0, max: 100, now: Math.round(share * 100)}}
      style={[
        a.absolute,
        a.overflow_hidden,
        a.rounded_full,
        reading.alignStart,
        {left: 12, right: 12, bottom: 8, height: 4, backgroundColor: 'rgba(0,0,0,0.35)'},
      ]}
    >
      <Animated.View style={[a.h_full, a.rounded_full, {backgroundColor: ACCENT}, filled]} />
    </View>
  )
}
