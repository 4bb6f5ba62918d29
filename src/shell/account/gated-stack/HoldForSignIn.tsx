import {useEffect} from 'react'
import {holdRoute} from '@/state/account/logged-out/gate'

interface Props {
  name: string
  params?: object
  /** Only the screen in front is what the guest wanted; those below came with it. */
  isShown: boolean
}

/** Draws nothing: stands in a gated screen's place and remembers it for after the sign-in. */
export function HoldForSignIn({name, params, isShown}: Props) {
  useEffect(() => {
    if (isShown) holdRoute(name, params)
  }, [name, params, isShown])
  return null
}
