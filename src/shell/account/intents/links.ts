import {useEffect} from 'react'
import {onLink} from '@/platform/links'
import {pathOfLink} from '@/shell/deep-links/address'
import {takeEarlyIntent} from '@/shell/deep-links/follow'
import {getStartLink} from '@/shell/deep-links/start-link'
import {emailToConfirm} from './email-to-confirm'

/** The code in a link that confirms an e-mail address. */
export function emailCodeOf(link: string | null | undefined): string | undefined {
  const [path, query] = ((link && pathOfLink(link)) || '').split('?')
  if (path !== '/intent/verify-email') return undefined
  return new URLSearchParams(query).get('code')?.trim() || undefined
}

let hasStarted = false

function follow(link: string | null | undefined) {
  const code = emailCodeOf(link)
  if (code) emailToConfirm.set({code})
}

/** Follows the links that ask something of the user, and open no screen. */
export function useIntentLinks() {
  useEffect(() => {
    if (!hasStarted) {
      hasStarted = true
      getStartLink().then(follow, () => {})
    }
    follow(takeEarlyIntent())
    return onLink(link => follow(link))
  }, [])
}
