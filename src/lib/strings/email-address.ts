import {useEffect, useState} from 'react'
import type {MailDomains} from './mail-domains'

const FORM =
  /^[-!#$%&'*+/0-9=?A-Z^_a-z{|}~](\.?[-!#$%&'*+/0-9=?A-Z^_a-z`{|}~])*@[a-zA-Z0-9](-*\.?[a-zA-Z0-9])*\.[a-zA-Z](-?[a-zA-Z0-9])+$/

/** Whether an e-mail address has the form of one. */
export function validate(address?: string): boolean {
  if (!address || address.length > 254 || !FORM.test(address)) return false
  const [local, domain] = address.split('@') as [string, string]
  return local.length <= 64 && domain.split('.').every(label => label.length <= 63)
}

/** Whether a valid address may still be mistyped: an unknown ending, or a large mail service misspelt. */
export function isEmailMaybeInvalid(address: string, {endings, services}: MailDomains): boolean {
  const domain = address.slice(address.lastIndexOf('@') + 1).toLowerCase()
  if (services.has(domain)) return false
  if (!endings.has(domain.slice(domain.lastIndexOf('.') + 1))) return true
  return [...services].some(service => service.length > 7 && isOneSlipAway(domain, service))
}

/** One letter too many, missing or wrong, or two in the wrong order. */
function isOneSlipAway(a: string, b: string): boolean {
  let start = 0
  while (start < a.length && a[start] === b[start]) start++
  let end = 0
  while (end < Math.min(a.length, b.length) - start && a.at(-1 - end) === b.at(-1 - end)) end++
  const left = a.slice(start, a.length - end)
  const right = b.slice(start, b.length - end)
  if (left.length <= 1 && right.length <= 1) return true
  return left.length === 2 && left === [...right].reverse().join('')
}

/** What `isEmailMaybeInvalid` compares with. It is loaded behind the form that needs it. */
export function useTLDs(): MailDomains | undefined {
  const [domains, setDomains] = useState<MailDomains>()
  useEffect(() => {
    import('./mail-domains').then(
      loaded => setDomains(loaded.MAIL_DOMAINS),
      () => undefined,
    )
  }, [])
  return domains
}
