import {LinearGradient} from 'expo-linear-gradient'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {TilePicture} from './TilePicture'

interface Props {
  products: readonly CommerceProduct[]
  onPress: (product: CommerceProduct) => void
}

/** Products that were picked by hand, side by side. */
export const AsymmetricEditorialGrid = ({products, onPress}: Props) =>
  products.length > 0 && (
    <DraggableScrollView contentContainerStyle={styles.row}>
      {products.map(product => (
        <EditorialCard key={product.id} product={product} onPress={onPress} />
      ))}
    </DraggableScrollView>
  )

/** White words on it can be read over a white picture, too. */
const SHADE = 'rgba(0, 0, 0, 0.58)'

interface CardProps {
  product: CommerceProduct
  onPress: (product: CommerceProduct) => void
}

function EditorialCard({product, onPress}: CardProps) {
  const {listed} = useReading()
  const {title, price, currency, images} = product
  const cost = money(price, currency)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={listed([title, cost])}
      onPress={() => onPress(product)}
      style={({pressed}) => [styles.card, pressed && {opacity: 0.93}]}
    >
      <TilePicture uri={images[0]} style={a.flex_1}>
        <View style={styles.foot}>
          <LinearGradient colors={['rgba(0, 0, 0, 0)', SHADE]} style={{height: 36}} />
          <View style={styles.words}>
            <Text emoji numberOfLines={2} style={[a.text_xs, a.font_semi_bold, styles.ink]}>
              {title}
            </Text>
            <Text numberOfLines={1} style={[a.text_xs, a.tabular, styles.ink]}>
              {cost}
            </Text>
          </View>
        </View>
      </TilePicture>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: 4, gap: 8},
  card: {width: 150, height: 188, borderRadius: 14, overflow: 'hidden'},
  foot: {position: 'absolute', bottom: 0, left: 0, right: 0},
  words: {gap: 2, paddingBottom: 10, paddingHorizontal: 10, backgroundColor: SHADE},
  ink: {color: '#FFFFFF'},
})
