import {useLingui} from '@lingui/react/macro'

/** Gives what a way to be paid is called within a sentence. */
export function usePayoutMethodName(): (method: string) => string {
  const {t} = useLingui()
  return method => {
    const names: {[method: string]: string | undefined} = {
      // Names of companies are the same in every language.
      wise: 'Wise',
      western_union: 'Western Union',
      moneygram: 'MoneyGram',
      mobile_money: t`mobile money`,
      bank_transfer: t`bank transfer`,
      cash: t({message: 'cash', context: 'A way to be paid'}),
      hawala: t`hawala`,
      other: t({message: 'another way', context: 'A way to be paid'}),
    }
    return (Object.hasOwn(names, method) && names[method]) || method
  }
}

/** Gives how a payout by hand was made: "Via Wise". */
export function usePaidVia(): (method: string) => string {
  const {t} = useLingui()
  const nameOf = usePayoutMethodName()
  return method => `${t({message: 'Via', context: 'Before a way to be paid'})} ${nameOf(method)}`
}
