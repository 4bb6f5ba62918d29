import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** A shop to be shown to others. */
export interface ShopCard {
  name: string
  link: string
  /** Its town. */
  city?: string
  /** The project that it belongs to, when it is not the account's first shop. */
  projectId?: string
  /** Pictures that are known already; those of what it offers follow them. */
  photos?: readonly (string | null | undefined)[]
}

const card = createStore<ShopCard | null>(null)

/** Opens the card over whatever is in front. */
export const openShopCard = (shop: ShopCard) => card.set(shop)
export const closeShopCard = () => card.set(null)
export const useShopCard = () => card.useValue()
registerAccountReset('shop card', closeShopCard)
