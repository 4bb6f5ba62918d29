import {StyleSheet} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import Svg, {Defs, Ellipse, LinearGradient, Path, Stop} from 'react-native-svg'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useMirvakUserQuery} from '@/state/people/queries/own-users/own-users'
import {useSession} from '@/state/session'

const WIDTH = 52
const HEIGHT = 74
const FACE = 30

interface Props {
  /** Where the feet are, in the window. */
  feet: SharedValue<{x: number; y: number}>
  /** The ground under them: each step lifts the walker a little. */
  x: SharedValue<number>
  z: SharedValue<number>
  shown: SharedValue<number>
}

/** The player, with their own face over a wide robe. */
export function Walker({feet, x, z, shown}: Props) {
  const {currentAccount} = useSession()
  const {data} = useMirvakUserQuery(currentAccount?.did)
  const placed = useAnimatedStyle(() => {
    const {x: left, y: top} = feet.get()
    return {
      opacity: shown.get(),
      transform: [{translateX: left - WIDTH / 2}, {translateY: top - HEIGHT + 6}],
    }
  })
  const stepping = useAnimatedStyle(() => {
    const step = (x.get() + z.get()) * 1.3
    return {
      transform: [
        {translateY: -3 * Math.abs(Math.sin(step))},
        {rotate: `${Math.sin(step) * 3}deg`},
      ],
    }
  })
  return (
    <Animated.View testID="worldWalker" aria-hidden style={[styles.walker, placed]}>
      <Svg width={WIDTH} height={HEIGHT} viewBox="0 0 52 74" style={StyleSheet.absoluteFill}>
        <Ellipse cx="26" cy="68" rx="17" ry="5" fill="#05040C" opacity="0.5" />
      </Svg>
      <Animated.View style={[StyleSheet.absoluteFill, stepping]}>
        <Svg width={WIDTH} height={HEIGHT} viewBox="0 0 52 74">
          <Defs>
            <LinearGradient id="worldRobe" x1="0" y1="0" x2="1" y2="0.4">
              <Stop offset="0" stopColor="#8CC4FF" />
              <Stop offset="0.5" stopColor="#3E86E0" />
              <Stop offset="1" stopColor="#1C4A96" />
            </LinearGradient>
          </Defs>
          <Path
            d="M26 26C16 27 10 34 7 48C5 56 6 62 9 66C20 70 32 70 43 66C46 62 47 56 45 48C42 34 36 27 26 26Z"
            fill="url(#worldRobe)"
          />
          <Path d="M20 28L26 48L32 28" fill="none" stroke="#FFE4A8" strokeWidth="2.4" />
          <Path
            d="M14 40C12 50 12 58 14 66M38 40C40 50 40 58 38 66"
            fill="none"
            stroke="#0E2C5E"
            strokeOpacity="0.4"
            strokeWidth="1.6"
          />
        </Svg>
        <Animated.View style={styles.face}>
          <UserAvatar
            noBorder
            type="user"
            size={FACE}
            avatar={data?.user?.avatar}
            name={data?.user?.displayName || currentAccount?.handle}
          />
        </Animated.View>
      </Animated.View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  walker: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: WIDTH,
    height: HEIGHT,
    pointerEvents: 'none',
  },
  face: {
    position: 'absolute',
    top: 0,
    left: (WIDTH - FACE) / 2 - 2,
    borderRadius: FACE,
    borderWidth: 2,
    borderColor: '#FFF3D6',
  },
})
