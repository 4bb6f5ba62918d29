import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {servicePriceWords} from '@/components/bookings/service/words'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {fixedPriceOf, readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {ServiceRecord} from '@/lib/shop/market/records'
import {ShopRowHeader} from './ShopRowHeader'
import {TilePicture} from './TilePicture'
import {TileWords} from './TileWords'

const FEWEST = 3

interface Props {
  services: readonly ServiceRecord[]
  onPressService: (service: ServiceRecord) => void
}

/** Services that can be booked, where there are enough for a row. */
export function BookablesRow({services, onPressService}: Props) {
  const {t} = useLingui()
  if (services.length < FEWEST) return null
  return (
    <View>
      <ShopRowHeader title={t`Book a service`} subtitle={t`People who can help you`} />
      <BookablesStrip services={services} onPressService={onPressService} />
    </View>
  )
}

/** The same without a title. */
export const BookablesStrip = ({services, onPressService}: Props) => (
  <DraggableScrollView contentContainerStyle={styles.row}>
    {services.map(service => (
      <BookableCard key={service.id} service={service} onPress={onPressService} />
    ))}
  </DraggableScrollView>
)

interface CardProps {
  service: ServiceRecord
  onPress: (service: ServiceRecord) => void
}

function BookableCard({service, onPress}: CardProps) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {title, images, sellerDisplayName} = service
  const {bookingUnit} = readServiceArchetype(service)
  const amount = servicePriceWords(service, i18n, bookingUnit)
  const isPlain = fixedPriceOf(service) !== null && bookingUnit === 'slot'
  const cost = isPlain ? t`from ${amount}` : amount
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={listed([title, cost])}
      accessibilityValue={sellerDisplayName ? {text: sellerDisplayName} : undefined}
      onPress={() => onPress(service)}
      style={({pressed}) => [styles.card, pressed && {opacity: 0.7}]}
    >
      <TilePicture uri={images?.[0]} style={styles.picture} />
      <TileWords title={title} price={cost} />
      {!!sellerDisplayName && (
        <Text emoji numberOfLines={1} style={[a.text_xs, atoms.text_contrast_low]}>
          {sellerDisplayName}
        </Text>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: 16, gap: 10},
  card: {width: 148, gap: 2},
  picture: {width: 148, height: 111, borderRadius: 14, marginBottom: 6},
})
