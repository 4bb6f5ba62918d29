import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {createLastWish} from '@/base/last-wish'
import type {BasketItem} from '@/lib/trade/api/types'
import {
  useSureRemoveFromBasketMutation,
  useSureUpdateBasketQuantityMutation,
} from '@/state/orders/queries/basket'
import * as Toast from '@/state/shell/toasts'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

interface Wish {
  quantity?: number
  /** It is being taken out. */
  isLeaving?: boolean
}

/**
 * The lines with as many pieces as the buyer wants: a new number counts on the whole page at once, while
 * the last wish is on its way to the basket. A refused one is taken back. 0 takes the line out.
 */
export function useQuantities(stored: BasketItem[]) {
  const queryClient = useQueryClient()
  const {mutateAsync: update} = useSureUpdateBasketQuantityMutation()
  const {mutateAsync: remove} = useSureRemoveFromBasketMutation()
  const [wishes, setWishes] = useState<ReadonlyMap<string, Wish>>(new Map())
  const [work] = useState(() => ({
    latest: new Map<string, Wish>(),
    senders: new Map<string, (quantity: number) => Promise<void>>(),
    running: new Set<Promise<unknown>>(),
  }))

  const store = async (itemId: string, quantity: number) => {
    const send =
      work.senders.get(itemId) ??
      createLastWish<number>(quantity => (quantity ? update({itemId, quantity}) : remove(itemId)))
    work.senders.set(itemId, send)
    await send(quantity)
    // The wish stands until the basket has been read again, which is under way.
    const queryKey = [COMMERCE_QUERY_KEYS.basket]
    await queryClient.invalidateQueries({queryKey}, {cancelRefetch: false})
  }

  const change = async (itemId: string, quantity: number) => {
    const wish: Wish = quantity ? {quantity} : {isLeaving: true}
    work.latest.set(itemId, wish)
    setWishes(new Map(work.latest))
    const stored = store(itemId, quantity)
    work.running.add(stored)
    const error = await stored.then(
      () => undefined,
      (error: unknown) => error,
    )
    work.running.delete(stored)
    if (work.latest.get(itemId) !== wish) return
    work.latest.delete(itemId)
    setWishes(new Map(work.latest))
    if (error) Toast.showError(error)
  }

  return {
    items: stored.map(item => ({...item, ...wishes.get(item.id)})),
    change,
    isChanging: wishes.size > 0,
    /** Waits for what is on its way. Tells whether all of it was taken. */
    async settled() {
      const ends = await Promise.allSettled(work.running)
      return ends.every(({status}) => status === 'fulfilled')
    },
  }
}
