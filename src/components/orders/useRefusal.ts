import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import {saleRefusal, useRefusalWords} from '@/state/queries/sales/actions'

/** Why an order could not be moved on, as a text. */
export function useRefusal() {
  const words = useRefusalWords()
  return (error: unknown, otherwise: string) => {
    const word = saleRefusal(error)
    return word === 'failed' ? textOf(error, otherwise) : words[word]
  }
}

/** The same as a toast. */
export function useTellRefusal() {
  const refusalOf = useRefusal()
  return (error: unknown, otherwise: string) => Toast.showError(error, refusalOf(error, otherwise))
}
