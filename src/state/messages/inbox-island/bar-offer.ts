import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {useSpineInboxOpen} from './inbox'

interface PriceOffer {
  kind?: undefined
  price: string
  note: string
  action: string
  hint: string
  onPress: () => void
  onEditPrice?: () => void
  ready?: boolean
  busy?: boolean
}

interface LineOffer {
  kind: 'line'
  lead: string
  rest?: string
  label: string
  hint: string
  onPress?: () => void
}

interface FormOffer {
  kind: 'form'
  value: string
  placeholder: string
  onChangeText: (text: string) => void
  label: string
  action: string
  hint: string
  ready: boolean
  busy: boolean
  onPress: () => void
}

/** The step that a page puts on the bar. */
export type AskBarOffer = PriceOffer | LineOffer | FormOffer

/** The bar in the open inbox island, or the home's bar while the island is closed. */
type AskBarPlace = 'island' | 'home'

interface Placed {
  offer: AskBarOffer
  where: AskBarPlace
}

const current = createStore<Placed | null>(null)

/** A page takes its offer back with null, and never one that lies on the other bar. */
export function setAskBarOffer(offer: AskBarOffer | null, where: AskBarPlace = 'island') {
  const now = current.get()
  if (offer) {
    if (now?.offer !== offer || now.where !== where) current.set({offer, where})
  } else if (now?.where === where) {
    current.set(null)
  }
}

/** For what asks once; the home's bar follows `useHomeBarOffer`. */
export const getAskBarOffer = () => current.get()?.offer ?? null

function useOfferAt(where: AskBarPlace) {
  const placed = current.useValue()
  const place = useSpineInboxOpen() ? 'island' : 'home'
  return placed && placed.where === where && place === where ? placed.offer : null
}
/** For an island with a bar of its own; the app's has none. */
export const useAskBarOffer = () => useOfferAt('island')
export const useHomeBarOffer = () => useOfferAt('home')

registerAccountReset('ask bar offer', () => current.set(null))
