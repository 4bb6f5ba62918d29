import {listServices, searchServices} from '@/lib/bookings/api/services/services'
import type {LinkSource} from '@/lib/composer/listing/linkable'
import {getSellerProducts, searchProducts} from '@/lib/shop/api/products'

/** Where the things come from that a post can link to. */
export const linkSource: LinkSource = {
  searchProducts: query => searchProducts(query),
  getSellerProducts: (did, query) => getSellerProducts(did, query),
  services: {
    searchServices: query => searchServices(query),
    listServices: ({status, ...query}) => listServices({...query, status: 'active'}),
  },
}
