import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {createTyped} from '@/base/account-scope'
import {useIsHere} from '@/base/useIsHere'
import {asOne, useIsOnItsWay} from '@/base/useOnce'
import type {SentenceAction} from '@/lib/actions/action'
import {dishIn, type EatDish} from '@/lib/food/dishes'
import {mealPayWays} from '@/lib/food/pay-ways'
import {addressOf} from '@/lib/places/address'
import {tellsAddress} from '@/lib/places/same'
import {addressLine, isolated} from '@/lib/strings/text'
import type {SavedAddress} from '@/lib/trade/api/types'
import {settleWithin} from '@/platform/settle'
import {finishOrder} from '@/state/actions/sentence/finish-order'
import {whileSignedIn} from '@/state/cache/toggle'
import {changeWishes, getFood, nameSpot, phoneOf} from '@/state/food/food-page'
import {foodMenuOptions} from '@/state/food/queries/kitchens'
import {bringUpToDate} from '@/state/home/explore/action'
import {keepTyped} from '@/state/kept-typed'
import {CARD_SHEET_AVAILABLE} from '@/state/money/cards/food'
import {defaultAddressOf} from '@/state/orders/checkout/delivery'
import {savedAddressesOptions} from '@/state/orders/queries/addresses'
import {useOwnContact} from '@/state/orders/useOwnContact'
import {useSavedAddress} from '@/state/places/saved'
import {useSession} from '@/state/session'
import {useIsInSight} from '@/state/shell/in-sight'
import {showNotice} from '@/state/shell/notices'
import * as Toast from '@/state/shell/toasts'
import {storeProfileOptions} from '@/state/shop/queries/store'
import {useOpenMenu} from './useOpenMenu'
import {useOrderFood} from './useOrderFood'

const PATIENCE = 3000

/**
 * Whether a courier can call the buyer on a number with which another name stands, as they have said. Only a yes is
 * kept: without a number a courier who finds no door is lost.
 */
const answers = createTyped<Record<string, boolean>>(() => ({}))
keepTyped('couriers', answers, {isWorthKeeping: () => true})

/**
 * Has a dish brought to where its sentence says, and lets the sentence tell what came of it. A tab of a screen is
 * `isInFront` or not.
 */
export function useOrderDish(isInFront = true) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  const addressed = useSavedAddress()
  const openMenu = useOpenMenu()
  const ownContact = useOwnContact()
  const {order} = useOrderFood()
  const busy = useIsOnItsWay('meal')
  const isInSight = useIsHere(useIsInSight() && isInFront)

  /** Whoever shows the dish has its new price as soon as its menu is read. */
  const hasNewPrice = async (dish: EatDish) => {
    const asked = queryClient.fetchQuery({...foodMenuOptions(dish.store.handle), staleTime: 0})
    const menu = await asked.catch(() => null)
    const now = menu && dishIn(menu, dish)
    return !!now && now.total !== dish.total
  }

  const isPaidInCash = async (sellerDid: string) => {
    const asked = queryClient.fetchQuery(storeProfileOptions(sellerDid))
    return mealPayWays(await asked.catch(() => null), CARD_SHEET_AVAILABLE).takesCash
  }

  const findAddresses = () =>
    settleWithin(PATIENCE, queryClient.fetchQuery(savedAddressesOptions), [])

  /** Whom the courier calls. Where the only number may be another's, its buyer is asked; null if they go back. */
  const findPhone = async (addresses: SavedAddress[]): Promise<string | null> => {
    const {wishes} = getFood()
    const known = phoneOf(wishes, ownContact(addresses))
    const other = defaultAddressOf(addresses)
    if (known || wishes.phone !== undefined || !other?.phone) return known
    const phone = phoneOf(wishes, other)
    if (answers.get()[phone]) return phone
    const isCurrent = whileSignedIn()
    const answer = await showNotice({
      title: t`Can the courier call you on this number?`,
      body: addressLine([other.name, isolated(phone)]),
      actions: [
        {key: 'yes', label: t`Yes, order`, tone: 'strong'},
        {key: 'no', label: t`Order without a number`},
      ],
    })
    if (answer === null || !isCurrent()) return null
    if (answer === 'yes') {
      answers.set(now => ({...now, [phone]: true}))
      return phone
    }
    changeWishes({phone: ''})
    return ''
  }

  // Whatever is said meanwhile is another sentence: this one was carried out.
  const place = async (action: SentenceAction, chosen: EatDish) => {
    const {store, item} = chosen
    const from = action.slots.from?.value
    if (!from) return false
    const isCurrent = whileSignedIn()
    const [address, addresses, costsOther, takesCash] = await Promise.all([
      addressOf(addressed(from), t`Where I am`),
      findAddresses(),
      hasNewPrice(chosen),
      isPaidInCash(store.sellerDid),
    ])
    if (!address || !isCurrent()) return false
    if (costsOther) {
      Toast.show(t`The price has changed. Nothing has been ordered yet.`, {type: 'error'})
      return false
    }
    // Its menu leads to the card.
    if (!takesCash) {
      openMenu(store, action.slots)
      Toast.show(t`This kitchen is paid by card: order from its menu.`)
      return false
    }
    // A sentence has no field for it, and the courier may find no door. Whoever lives there is called first.
    const theirs = addresses.find(one => tellsAddress(address.text, one))?.phone
    const phone = (theirs || (await findPhone(addresses)))?.trim()
    if (phone === undefined) return false
    const scheduledFor = action.slots.at?.value.iso
    const id = await order({
      sellerDid: store.sellerDid,
      storeHandle: store.handle,
      address: {...address, ...(phone && {phone})},
      productId: item.product_id ?? item.id,
      ...(scheduledFor && {scheduledFor}),
    })
    if (!id) return false
    // The eat page need not ask where that was.
    if (!getFood().spot) nameSpot({...address, ...(from.id === 'here' && {measuredAt: 0})})
    const dish = isolated(item.title)
    const kitchen = isolated(store.name)
    const label = t`${dish} from ${kitchen}`
    const isDone = finishOrder({action, label, did, id, isInSight: isInSight()})
    if (!isDone) Toast.show(label, {type: 'success'})
    return true
  }

  /** Tells whether an order was placed. */
  const orderDish = async (action: SentenceAction, dish: EatDish): Promise<boolean> =>
    // An hour that is over is seen as "now" before anything is ordered.
    !bringUpToDate() && ((await asOne('meal', () => place(action, dish))) ?? false)
  return {orderDish, busy}
}
