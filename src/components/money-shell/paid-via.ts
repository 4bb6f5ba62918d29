import {useLingui} from '@lingui/react/macro'

/** Gives how a payout by hand was made: "Via Wise". */
export function usePaidVia(): (method: string) => string {
  const {t} = useLingui()
  return method => {
    const names: {[method: string]: string | undefined} = {
      // Names of companies are the same in every language.
      ...{wise: 'Wise', western_union: 'Western Union', moneygram: 'MoneyGram'},
      mobile_money: t`mobile money`,
      bank_transfer: t`bank transfer`,
      cash: t({message: 'cash', context: 'A way to be paid'}),
      hawala: t`hawala`,
      other: t({message: 'another way', context: 'A way to be paid'}),
    }
    const via = t({message: 'Via', context: 'Before a way to be paid'})
    return `${via} ${(Object.hasOwn(names, method) && names[method]) || method}`
  }
}
