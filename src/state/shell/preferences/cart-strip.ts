import {createStore} from '@/base/store'

/** What the basket's strip goes by. */
export interface CartStripNav {
  barVisible: boolean
  isAtHome: boolean
}

const store = createStore<CartStripNav>({barVisible: false, isAtHome: false})

export const useCartStripNav = () => store.useValue()

export function setCartStripNav(nav: CartStripNav) {
  const now = store.get()
  if (nav.barVisible !== now.barVisible || nav.isAtHome !== now.isAtHome) store.set(nav)
}
