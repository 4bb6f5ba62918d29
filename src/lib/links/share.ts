import {headOf} from '@/lib/strings/text'
import {openShareSheet} from '@/platform/share-sheet'
import {WEB_HOST} from './hosts'

const HOST_NAME = /^(?:[a-z\d](?:[a-z\d-]*[a-z\d])?\.)+[a-z][a-z\d-]*$/i

/**
 * A product's page on the seller's own domain, or on the app's web site when that is no plain host name.
 * For shops that share under a domain of their own; the app's own road is `listingLinkUrl`.
 */
export function buildProductShareUrl({
  customDomain = '',
  productId,
}: {
  customDomain?: string | null
  productId: string
}): string {
  const domain = (customDomain ?? '')
    .trim()
    .replace(/^https?:\/\//i, '')
    .replace(/\/$/, '')
  const host = HOST_NAME.test(domain) ? domain : WEB_HOST
  return `https://${host}/product/${encodeURIComponent(productId)}`
}

const LONGEST = 160

/** At most 160 characters of a description, ending between words where that loses little. */
function summary(description: string): string {
  const text = description.replace(/\s+/g, ' ').trim()
  if (text.length <= LONGEST) return text
  const cut = headOf(text, LONGEST - 1)
  const blank = cut.lastIndexOf(' ')
  return `${blank > LONGEST * 0.6 ? cut.slice(0, blank) : cut}…`
}

export async function shareProduct({
  title,
  subtitle,
  description,
  url,
}: {
  title: string
  subtitle?: string
  description?: string
  url: string
}): Promise<'shared' | 'cancelled' | 'error'> {
  try {
    const about = description && summary(description)
    const lines = [title, ...(subtitle ? [subtitle] : []), ...(about ? ['', about] : []), '', url]
    return (await openShareSheet({title, message: lines.join('\n')})) ? 'shared' : 'cancelled'
  } catch {
    return 'error'
  }
}

/** Opens the share sheet with some words, and resolves when it closes. */
export async function shareText(message: string, title?: string): Promise<void> {
  await openShareSheet({title, message})
}

/** Opens the share sheet with an address, and resolves when it closes. */
export async function shareUrl(url: string, title?: string): Promise<void> {
  await openShareSheet({title, message: url})
}
