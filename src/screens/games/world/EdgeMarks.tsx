import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {G} from '@/lib/games/look/hub'
import type {Place, Spot} from '@/lib/games/places'
import {type FarMark, farMarks, SLOPE} from './ground'
import {farPlaces, isFar, world} from './pictures'

/** From the window's sides to the first and the last mark. */
const SIDE = 4
const WIDTH = 84
const PICTURE = 44
const POINTER = 8
/** How high the strip is. */
export const MARKS_H = PICTURE + 26

interface Props {
  /** From west to east. */
  places: readonly Place[]
  look: SharedValue<Spot>
  scale: number
  /** What of the window shows the ground freely. */
  seen: {width: number; height: number}
  top: number
  nameOf: (id: string) => string
  onPress: (id: string) => void
}

/** Places that are out of sight, in a row at the window's upper edge. Each points to where it lies. */
export function EdgeMarks({places, look, scale, seen, top, nameOf, onPress}: Props) {
  const spots = places.map(({at}) => at)
  const {width, height} = seen
  const marks = useDerivedValue(() => {
    const {x, z} = look.get()
    const ways = spots.map(spot => {
      const dx = (spot.x - x) * scale
      const dy = (spot.z - z) * scale * SLOPE
      const isSeen = Math.abs(dx) < width / 2 && Math.abs(dy) < height / 2
      return isSeen ? undefined : {dx, dy}
    })
    return farMarks({left: SIDE, width: width - 2 * SIDE}, ways)
  })
  return places.map((place, index) => (
    <EdgeMark
      key={place.id}
      index={index}
      place={place}
      marks={marks}
      top={top}
      name={nameOf(place.id)}
      onPress={() => onPress(place.id)}
    />
  ))
}

interface MarkProps {
  index: number
  place: Place
  marks: SharedValue<(FarMark | undefined)[]>
  top: number
  name: string
  onPress: () => void
}

function EdgeMark({index, place, marks, top, name, onPress}: MarkProps) {
  const {t} = useLingui()
  const placed = useAnimatedStyle(() => {
    const mark = marks.get()[index]
    // Off the screen, so that no finger meets it.
    if (!mark) return {opacity: 0, transform: [{translateX: -2 * WIDTH}, {translateY: 0}]}
    return {opacity: 1, transform: [{translateX: mark.x - WIDTH / 2}, {translateY: top}]}
  })
  const pointing = useAnimatedStyle(() => ({
    transform: [{rotate: `${marks.get()[index]?.way ?? 0}rad`}, {translateX: PICTURE / 2 + 3}],
  }))
  const {kind} = place
  return (
    <Animated.View style={[styles.mark, placed]}>
      <Pressable
        testID={`place-${place.id}-far`}
        role="button"
        accessibilityLabel={name}
        accessibilityHint={t`Walks there and shows what there is to do`}
        onPress={onPress}
        style={({pressed}) => [styles.press, pressed && {opacity: 0.7, transform: [{scale: 0.95}]}]}
      >
        <Animated.View style={[styles.pointer, pointing]} />
        <View style={styles.picture}>
          {isFar(kind) ? (
            <Image source={farPlaces[kind]} contentFit="cover" style={styles.place} />
          ) : (
            <Image source={world.flames} contentFit="contain" style={styles.flames} />
          )}
        </View>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  mark: {position: 'absolute', left: 0, top: 0, width: WIDTH, height: MARKS_H},
  press: {width: WIDTH, alignItems: 'center', gap: 4},
  picture: {
    width: PICTURE,
    height: PICTURE,
    overflow: 'hidden',
    borderRadius: PICTURE / 2,
    borderWidth: 1.5,
    borderColor: 'rgba(255,226,122,0.55)',
    backgroundColor: '#1C1734',
  },
  pointer: {
    position: 'absolute',
    top: (PICTURE - POINTER) / 2,
    left: (WIDTH - POINTER) / 2,
    width: POINTER,
    height: POINTER,
    borderRadius: POINTER / 2,
    backgroundColor: G.goldHigh,
  },
  // Their pictures have air around the place.
  place: {...StyleSheet.absoluteFill, transform: [{scale: 1.15}]},
  flames: {position: 'absolute', top: 7, left: 0, right: 0, bottom: 7},
  name: {
    maxWidth: WIDTH,
    textAlign: 'center',
    color: G.text,
    fontSize: 11,
    lineHeight: 14,
    fontWeight: '700',
    textShadowColor: G.night,
    textShadowRadius: 4,
    textShadowOffset: {width: 0, height: 1},
  },
})
