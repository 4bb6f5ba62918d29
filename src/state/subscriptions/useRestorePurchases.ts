import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {IS_IOS} from '@/env'
import {COIN_PURCHASES_RQKEY} from '@/state/money/queries/wallet/wallet'
import {RestoreError, useRestorePurchasesMutation} from '@/state/money/store-purchases/hooks'
import * as Toast from '@/state/shell/toasts'
import {refresh} from '@/state/trade/queries/hooks'

export function useStoreName() {
  const {t} = useLingui()
  return IS_IOS ? t`the App Store` : t`Google Play`
}

/**
 * Gives what looks for purchases that never arrived, and tells what came of it. Where subscriptions are
 * sold, one that was brought back is worth a word, too.
 */
export function useRestorePurchases({tellsSubscriptions = false} = {}) {
  const {t} = useLingui()
  const store = useStoreName()
  const queryClient = useQueryClient()
  const {mutateAsync, isPending: isRestoring} = useRestorePurchasesMutation()

  const failure = (error: unknown) => {
    switch (error instanceof RestoreError ? error.code : undefined) {
      case 'NOT_SIGNED_IN':
        return t`Sign in to ${store}, and try again.`
      case 'NETWORK_ERROR':
        if (tellsSubscriptions) return t`${store} can’t be reached. Please check your connection.`
    }
    return t`Your purchases could not be restored. Please try again.`
  }
  const restore = async () => {
    const tellNothing = () => Toast.show(t`There is nothing to restore`)
    try {
      const {restoredCoins, restoredCount} = await mutateAsync()
      void refresh(queryClient, [COIN_PURCHASES_RQKEY])
      if (restoredCoins > 0) {
        const words = t`${plural(restoredCoins, {one: '# coin was restored', other: '# coins were restored'})}`
        Toast.show(words, {type: 'success'})
      } else if (tellsSubscriptions && restoredCount > 0) {
        Toast.show(t`Your purchases were restored`, {type: 'success'})
      } else tellNothing()
    } catch (error) {
      if (error instanceof RestoreError && error.code === 'NO_PURCHASES') tellNothing()
      else Toast.show(failure(error), {type: 'error'})
    }
  }
  return {isRestoring, restore: () => void restore()}
}
