import {useLingui} from '@lingui/react'
import {moneyText} from '@/components/studio-kit/Money'
import {resolveStoreCurrency} from '@/lib/currency/currency'

/** How the eat page writes what something costs. */
export function useMoney() {
  const {locale} = useLingui().i18n
  return (amount: number, currency?: string | null) =>
    moneyText(amount, currency || resolveStoreCurrency(), locale).shown
}
