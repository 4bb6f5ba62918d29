import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Text} from '@/components/Text/Text'
import type {Service} from '@/lib/bookings/api/services/record'
import {emojiFor} from './shape'

interface Props {
  service: Pick<Service, 'title' | 'images'>
  /** Of its side. Without it the tile is as wide as its place. */
  size?: number
}

export const ServiceThumb = ({service, size}: Props) => (
  <ProductThumb uri={service.images[0]} size={size ?? '100%'}>
    <Text emoji style={{fontSize: size ? size / 2 : 56}}>
      {emojiFor(service.title)}
    </Text>
  </ProductThumb>
)
