import {type ReactNode, useEffect} from 'react'
import {idle} from '@/base/idle'
import {getCardSheet} from '@/state/money/cards/sheet'

/** Gets the card processor's sheet ready. */
export const useCardSheet = () => useEffect(() => void idle().then(getCardSheet), [])

/** The sheet keeps nothing in React: nothing has to stand round the app for it. */
export const StripeProvider = ({children}: {children: ReactNode}) => children
