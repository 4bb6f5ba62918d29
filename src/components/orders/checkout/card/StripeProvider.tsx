import {type ReactNode, useEffect} from 'react'
import {idle} from '@/base/idle'
import {useDrawn} from '@/base/useDrawn'
import {getCardSheet} from '@/state/money/cards/sheet'

/**
 * Gets the card processor's sheet ready, once the first screen stands. The sheet keeps nothing in React,
 * so whatever lies below is never built anew for it.
 */
export function StripeProvider({children}: {children: ReactNode}) {
  const drawn = useDrawn()
  useEffect(() => {
    if (drawn) void idle().then(getCardSheet)
  }, [drawn])
  return children
}
