import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {useKitRTL} from '@/components/kit/direction'
import {atoms as a} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {useSheetTones} from './tones'

const FACE = 20

/** In a row that overlaps, each lies under the one before it. */
const under = (index: number, rtl: boolean, overlap: number) => [
  {zIndex: -index},
  index > 0 && (rtl ? {marginRight: -overlap} : {marginLeft: -overlap}),
]

/** Pictures laid over each other like cards. */
export function Stack({pictures}: {pictures: readonly string[]}) {
  const {fill} = useSheetTones()
  const rtl = useKitRTL()
  return (
    <View style={[rtl ? a.flex_row_reverse : a.flex_row, {isolation: 'isolate'}]}>
      {pictures.map((picture, index) => (
        <View key={picture} style={[styles.card, {borderColor: fill}, under(index, rtl, 14)]}>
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

export function Faces({faces}: {faces: readonly (string | null)[]}) {
  const {fill} = useSheetTones()
  const rtl = useKitRTL()
  return (
    <View style={[rtl ? a.flex_row_reverse : a.flex_row, {isolation: 'isolate'}]}>
      {faces.map((face, index) => (
        <View key={index} style={[styles.ring, {backgroundColor: fill}, under(index, rtl, 8)]}>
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
