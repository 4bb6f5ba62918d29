import {useEffect, useEffectEvent} from 'react'
import {onLink} from '@/platform/links'
import {pathOfLink} from '@/shell/deep-links/address'
import {takeEarlyIntent} from '@/shell/deep-links/follow'
import {getStartLink} from '@/shell/deep-links/start-link'
import {useIntentDialogs} from './dialogs'

/** The code in a link that confirms an e-mail address. */
export function emailCodeOf(link: string | null | undefined): string | undefined {
  const [path, query] = ((link && pathOfLink(link)) || '').split('?')
  if (path !== '/intent/verify-email') return undefined
  return new URLSearchParams(query).get('code')?.trim() || undefined
}

let hasStarted = false

/** Follows the links that ask something of the user, and open no screen. */
export function useIntentLinks() {
  const {setVerifyEmailState} = useIntentDialogs()
  const follow = useEffectEvent((link: string | null | undefined) => {
    const code = emailCodeOf(link)
    if (code) setVerifyEmailState?.({code})
  })
  useEffect(() => {
    if (!hasStarted) {
      hasStarted = true
      getStartLink().then(follow, () => {})
    }
    follow(takeEarlyIntent())
    return onLink(link => follow(link))
  }, [])
}
