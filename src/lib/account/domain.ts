const DOMAIN = /^(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)+[a-z](?:[a-z\d-]{0,61}[a-z\d])?$/

/** The domain that somebody typed, also as an address or a username; nothing when it is none. */
export function domainOf(typed: string): string | undefined {
  const domain = typed
    .trim()
    .toLowerCase()
    .replace(/^(?:https?:\/\/|@)/, '')
    .replace(/\/.*$/, '')
  return DOMAIN.test(domain) ? domain : undefined
}
