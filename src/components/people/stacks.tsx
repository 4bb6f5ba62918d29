/*
 * Draws overlapping rows of pictures or of round avatars. Both get their overlap from under, and
 * both edge each item in the sheet's fill colour, so that neighbours look cut apart.
 */
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {type Reading, useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useSheetTones} from '@/components/sheet-tiles/tones'

/**
 * With 2 of padding on each side the ring is 24 wide, and its radius of 12 makes it a circle.
 */
const FACE = 20

/** In a row that overlaps, each lies under the one before it. */
const under = (index: number, reading: Reading, overlap: number) => [
  {zIndex: -index},
  index > 0 && reading.marginStart(-overlap),
]

/** Pictures laid over each other like cards. */
export function Stack({pictures}: {pictures: readonly string[]}) {
  const {fill} = useSheetTones()
  const reading = useReading()
  // The isolation keeps the negative zIndex values inside this row; without it, later cards could
  // slip behind the sheet's background. Cards are 44 wide and overlap by 14, so three take 104.
  // Each picture is its own key and must not occur twice.
  return (
    <View style={[reading.row, {isolation: 'isolate'}]}>
      {pictures.map((picture, index) => (
        <View key={picture} style={[styles.card, {borderColor: fill}, under(index, reading, 14)]}>
          <Image
            accessibilityIgnoresInvertColors
            source={picture}
            contentFit="cover"
            style={styles.picture}
          />
        </View>
      ))}
    </View>
  )
}

/**
 * Keyed by position, because faces may be null and more than one can be. After the first, each
 * adds 16 to the width.
 */
export function Faces({faces}: {faces: readonly (string | null)[]}) {
  const {fill} = useSheetTones()
  const reading = useReading()
  return (
    <View style={[reading.row, {isolation: 'isolate'}]}>
      {faces.map((face, index) => (
        <View key={index} style={[styles.ring, {backgroundColor: fill}, under(index, reading, 8)]}>
          <UserAvatar size={FACE} avatar={face} noBorder />
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {width: 44, height: 44, borderRadius: 10, borderWidth: 2, overflow: 'hidden'},
  picture: {width: '100%', height: '100%'},
  ring: {padding: 2, borderRadius: FACE / 2 + 2},
})
