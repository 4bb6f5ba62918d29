import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {FlatList, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {SERVICE_PHOTO} from '@/lib/shop/market/thing-key'

const {width: PAGE, height: HEIGHT} = SERVICE_PHOTO

/** The photos of a service, one after the other. */
export function ServiceHero({images, title}: {images: string[]; title: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // A row that scrolls sideways is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  if (!images.length) {
    return (
      <View
        aria-hidden
        style={[styles.box, a.align_center, a.justify_center, atoms.bg_contrast_25]}
      >
        <Text emoji style={styles.glyph}>
          💇
        </Text>
      </View>
    )
  }
  const count = images.length
  if (count === 1) return <Photo uri={images[0]} title={title} style={styles.box} />
  return (
    <BlockDrawerGesture>
      <FlatList
        testID="serviceMedia"
        horizontal
        data={images}
        keyExtractor={(uri, index) => `${index}:${uri}`}
        getItemLayout={(_, index) => ({length: PAGE, offset: PAGE * index, index})}
        snapToInterval={PAGE}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        initialNumToRender={2}
        style={[styles.list, mirror]}
        renderItem={({item, index}) => (
          <View style={[styles.page, mirror]}>
            <Photo
              uri={item}
              title={t`${title}, picture ${index + 1} of ${count}`}
              style={a.flex_1}
            />
          </View>
        )}
      />
    </BlockDrawerGesture>
  )
}

function Photo({uri, title, style}: {uri: string; title: string; style: object}) {
  return (
    <Image
      accessible
      accessibilityLabel={title}
      source={uri}
      contentFit="cover"
      cachePolicy="memory-disk"
      style={[useTheme().atoms.bg_contrast_50, style]}
    />
  )
}

const styles = StyleSheet.create({
  box: {width: '100%', height: HEIGHT},
  glyph: {fontSize: 80, lineHeight: 100},
  list: {flexGrow: 0, height: HEIGHT},
  page: {width: PAGE, height: HEIGHT, paddingHorizontal: 1},
})
