/*
 * Gives a function from an offer's flow to its translated verb. The hook runs once at the top of a
 * component, and the function it returns may then be called anywhere in the render, even after a
 * condition.
 */
import {useLingui} from '@lingui/react/macro'

/** What an offer lets one do, in a word. */
export function useVerbWord() {
  const {t} = useLingui()
  return (flow: string): string => {
    switch (flow) {
      case 'buy':
        return t({message: 'Buy', context: 'What an offer on a post lets one do'})
      case 'book':
        return t({message: 'Book', context: 'What an offer on a post lets one do'})
      case 'order':
        return t({message: 'Order', context: 'What an offer on a post lets one do'})
      case 'ride':
        return t({message: 'Ride', context: 'What an offer on a post lets one do'})
      case 'view':
        return t({message: 'View', context: 'What an offer on a post lets one do'})
      case 'earnings':
        return t({message: 'Earnings', context: 'What an offer on a post lets one do'})
      // A flow without a case still gets a word: 'ask' reads "Open".
      default:
        return t({message: 'Open', context: 'What an offer on a post lets one do'})
    }
  }
}
