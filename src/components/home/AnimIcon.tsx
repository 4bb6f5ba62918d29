import type {ReactNode} from 'react'
import {View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {atoms as a} from '@/components/theme'
import {watchWeight} from '@/state/home/home-rooms/watch-look'

interface Props {
  /** In the theme's ink. */
  ThemedIcon: ReactNode
  /** The same for the Watch page. */
  WatchIcon: ReactNode
  /** Home's pager, while there is one. */
  homeDrag?: {progress: SharedValue<number>}
  watchIdx: number
}

/** Turns from one ink to the other as Home's pager comes near the Watch page. */
export function AnimIcon({homeDrag, watchIdx, ...icons}: Props) {
  return <Inked {...icons} inks={useWatchInks(homeDrag?.progress, watchIdx)} />
}

/** How strong each of the two inks is drawn. Whatever turns together shares them. */
export function useWatchInks(progress: SharedValue<number> | undefined, watchIdx: number) {
  return {
    themed: useAnimatedStyle(() => ({
      opacity: progress ? 1 - watchWeight(progress.get(), watchIdx) : 1,
    })),
    watch: useAnimatedStyle(() => ({
      opacity: progress ? watchWeight(progress.get(), watchIdx) : 0,
    })),
  }
}

interface InkedProps extends Pick<Props, 'ThemedIcon' | 'WatchIcon'> {
  inks: ReturnType<typeof useWatchInks>
}

export function Inked({ThemedIcon, WatchIcon, inks: {themed, watch}}: InkedProps) {
  return (
    <View>
      <Animated.View style={themed}>{ThemedIcon}</Animated.View>
      <Animated.View aria-hidden style={[a.absolute, a.inset_0, watch]}>
        {WatchIcon}
      </Animated.View>
    </View>
  )
}
