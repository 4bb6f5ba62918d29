import {useLingui} from '@lingui/react/macro'
import {createOnceEach} from '@/base/once'
import * as Toast from '@/state/shell/toasts'
import {type Restock, useRestockMutation} from '@/state/studio/duties/restock'

/** Each shelf is filled once at a time, whichever card or form it was filled from. */
const once = createOnceEach<boolean>()

/** Fills shelves, and tells how it went. `restock` gives false where nothing was added. */
export function useRestock() {
  const {t} = useLingui()
  const {mutateAsync, isPending, variables} = useRestockMutation()
  /** `done` takes the place of the usual words. */
  const restock = (wish: Omit<Restock, 'requestKey'>, done?: string) =>
    once(wish.productId, async () => {
      const {quantity} = wish
      try {
        await mutateAsync(wish)
        Toast.show(done ?? t`Restocked +${quantity}`, {type: 'success'})
        return true
      } catch (error) {
        Toast.showError(error, t`Couldn't restock — try again`)
        return false
      }
    })
  return {
    restock,
    isRestocking: (productId: string) => isPending && variables?.productId === productId,
  }
}
