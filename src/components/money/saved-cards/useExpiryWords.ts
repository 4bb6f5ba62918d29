import {useLingui} from '@lingui/react/macro'
import {cardExpiry, isCardExpired, type SavedCard} from '@/lib/money/saved-card'

/** Until when a card is good, in a few words; nothing when that isn't known. */
export function useExpiryWords() {
  const {t} = useLingui()
  return (card: SavedCard) => {
    const expiry = cardExpiry(card)
    if (!expiry) return ''
    return isCardExpired(card) ? t`Expired ${expiry}` : t`Valid until ${expiry}`
  }
}
