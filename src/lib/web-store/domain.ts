import {parseUrl} from '@/lib/links/short-url'

const LABEL = /^[a-z0-9]([a-z0-9-]{0,61}[a-z0-9])?$/
/** A port, a path, a name before an "@": whatever is more than a name. */
const MORE = /[\s/:?#@%\\]/

/**
 * The name that somebody typed for their shop, as records hold it; nothing when it can't be one. `ownHost`
 * is where all shops live, which is nobody's.
 */
export function domainOf(typed: string, ownHost: string): string | undefined {
  const name = typed
    .trim()
    .replace(/^https?:\/\//i, '')
    .replace(/\/$/, '')
  const host = MORE.test(name) ? undefined : parseUrl(`https://${name}`)?.hostname
  const labels = host?.split('.') ?? []
  const isName = labels.length > 1 && labels.every(label => LABEL.test(label))
  if (!host || !isName || host.length > 253 || /^\d+$/.test(labels.at(-1)!)) return undefined
  return host === ownHost || host.endsWith(`.${ownHost}`) ? undefined : host
}
