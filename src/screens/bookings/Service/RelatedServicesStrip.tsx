import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {servicePriceWords} from '@/components/bookings/service/words'
import {useReading} from '@/components/kit/reading'
import {SectionTitle} from '@/components/kit/SectionTitle'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {TileWords} from '@/components/shop/commerce-tiles/TileWords'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {useSellerPublicServicesQuery} from '@/state/bookings/queries/services/services'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

const MOST = 6
const WIDTH = 156
const SIDE = 16

/** What else its seller can be booked for. */
export function RelatedServicesStrip({service: {id, sellerDid}}: {service: Service}) {
  const {t} = useLingui()
  const {data} = useSellerPublicServicesQuery({sellerDid})
  const others = data?.services.filter(other => other.id !== id).slice(0, MOST)
  if (!others?.length) return null
  return (
    <View style={a.gap_md}>
      <SectionTitle over="pictures">{t`Also by this seller`}</SectionTitle>
      <DraggableScrollView
        style={{marginHorizontal: -SIDE}}
        contentContainerStyle={[a.gap_md, {paddingHorizontal: SIDE}]}
      >
        {others.map(other => (
          <Card key={other.id} service={other} />
        ))}
      </DraggableScrollView>
    </View>
  )
}

function Card({service}: {service: Service}) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const {id, title, images} = service
  const price = servicePriceWords(service, i18n, readServiceArchetype(service).bookingUnit)
  return (
    <Pressable
      role="button"
      accessibilityLabel={listed([title, price])}
      accessibilityHint={t`Opens the service`}
      onPress={() => navigation.push('ServiceDetail', {serviceId: id})}
      style={({pressed}) => [{gap: 6, width: WIDTH}, pressed && {opacity: 0.7}]}
    >
      <TilePicture
        uri={images[0]}
        mark={28}
        style={{width: WIDTH, height: 112, borderRadius: 14}}
      />
      <TileWords title={title} price={price} />
    </Pressable>
  )
}
