import {
  createProxiedUrl,
  createZudiAppAbsoluteUrl,
  isRelativeUrl,
  isZudiAppUrl,
  toNiceDomain,
} from '@/lib/links/urls'
import {logger} from '@/logger'

export interface OpenOptions {
  /** The browser inside the app (true) or the phone's own (false), whatever the user's choice. */
  override?: boolean
  shouldProxy?: boolean
}

/** What it takes to open an address. The mounted app lends it. */
export interface Means {
  /** What the user chose for all links; nothing until they were asked. */
  readChoice(): boolean | undefined
  record(event: 'link:clicked', payload: {domain: string; url: string}): void
  askForChoice(address: string): void
  openInApp(address: string): Promise<void>
  openOutside(address: string): Promise<void>
  tellFailure(): void | Promise<void>
}

/** Nothing else may leave the app: "intent:" or "file:" would reach into other apps. */
const ALLOWED = /^(https?|mailto):/i

/** Opens an address outside the app's own screens. Resolves once the opening has begun. */
export async function open(url: string, {override, shouldProxy}: OpenOptions, means: Means) {
  let address = isRelativeUrl(url) ? createZudiAppAbsoluteUrl(url) : url.trim()
  if (!ALLOWED.test(address)) {
    logger.warn('link: refused to open an address', {safeMessage: address.split(':')[0]})
    return means.tellFailure()
  }
  if (!isZudiAppUrl(address)) {
    // What follows the path can be a key that lets in whoever has it.
    const url = address.replace(/[?#].*$/s, '')
    means.record('link:clicked', {domain: toNiceDomain(address), url})
    if (shouldProxy) address = createProxiedUrl(address)
  }
  if (!/^mailto:/i.test(address)) {
    const inApp = override ?? means.readChoice()
    if (inApp === undefined) return means.askForChoice(address)
    if (inApp && (await succeeds(means.openInApp(address)))) return
  }
  if (!(await succeeds(means.openOutside(address)))) means.tellFailure()
}

/**
 * Opens a page of somebody's own account: of their payouts, or of who they are. Whoever has its address is
 * let in, so that it stands in no record and no log, and travels over https alone.
 */
export async function openPrivately(
  address: string,
  {openInApp, openOutside, tellFailure}: Pick<Means, 'openInApp' | 'openOutside' | 'tellFailure'>,
) {
  if (!/^https:/i.test(address)) {
    logger.warn('link: refused to open an account page that is not safe')
    return tellFailure()
  }
  if (await succeeds(openInApp(address), true)) return
  if (!(await succeeds(openOutside(address), true))) tellFailure()
}

async function succeeds(opening: Promise<void>, isPrivate = false): Promise<boolean> {
  try {
    await opening
    return true
  } catch (e) {
    // The phone's own words can repeat the address.
    logger.warn('link: an address did not open', isPrivate ? {} : {safeMessage: String(e)})
    return false
  }
}
