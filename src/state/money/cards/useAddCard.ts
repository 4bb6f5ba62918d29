import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createOnce} from '@/base/once'
import {isStripeAvailable} from '@/lib/money/card-key'
import {useCardSetup} from '@/state/money/cards/useCardSetup'
import * as Toast from '@/state/shell/toasts'

/** Adds a card from the wallet. The backend saves it by itself. */
export function useAddCard() {
  const {t} = useLingui()
  const setUpCard = useCardSetup()
  const [busy, setBusy] = useState(false)
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))

  const run = async () => {
    const outcome = await setUpCard()
    if (outcome.is === 'cancelled') return
    if (outcome.is === 'paid') return Toast.show(t`The card was saved`, {type: 'success'})
    const words =
      outcome.is === 'notStarted'
        ? t`A card can’t be added right now. Please try again.`
        : outcome.hasBegun
          ? t`The card was not saved. Please try again.`
          : t`The page for your card could not be opened. Please try again.`
    Toast.show(words, {type: 'error'})
  }
  return {
    available: isStripeAvailable,
    busy,
    add: async () => {
      if (!isStripeAvailable) return
      await once(async () => {
        setBusy(true)
        await run()
        setBusy(false)
      })
    },
  }
}
