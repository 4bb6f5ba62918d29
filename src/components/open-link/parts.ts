import {parseUrl, splitApexDomain} from '@/lib/links/urls'

/** An address in three: up to its sub-domain, the registered domain, and what follows. */
export function partsOfAddress(href: string): [start: string, domain: string, rest: string] {
  const url = parseUrl(href)
  if (!url?.hostname) return ['', href, '']
  const [subdomain, apex] = splitApexDomain(url.hostname)
  const path = url.pathname.replace(/\/$/, '')
  return [`${url.protocol}//${subdomain}`, apex, path + url.search + url.hash]
}
