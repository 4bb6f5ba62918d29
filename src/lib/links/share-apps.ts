import {canOpenOutside, openOutside} from '@/platform/links'
import {shareUrl} from './share'

/** Another app that takes a link and sends it on. */
export interface ShareApp {
  key: string
  label: string
  /** Its own, by which people know it. White can be read on it. */
  color: string
  /** Tells whether the phone has it. */
  scheme: string
  /** The app's own address that carries a link. */
  buildUrl: (url: string) => string
  /** The same on the app's web site. */
  webUrl: (url: string) => string
}

const carriedBy = (address: string) => (url: string) => address + encodeURIComponent(url)

export const SHARE_APPS: readonly ShareApp[] = [
  {
    key: 'whatsapp',
    label: 'WhatsApp',
    color: '#128C7E',
    scheme: 'whatsapp://',
    buildUrl: carriedBy('whatsapp://send?text='),
    webUrl: carriedBy('https://wa.me/?text='),
  },
  {
    key: 'telegram',
    label: 'Telegram',
    color: '#0084C6',
    scheme: 'tg://',
    buildUrl: carriedBy('tg://msg_url?url='),
    webUrl: carriedBy('https://t.me/share/url?url='),
  },
]

/**
 * Hands a link to the app, or to its web site on a phone that doesn't have it. Where neither opens, the
 * phone's own sheet shares it.
 */
export async function openShareApp({scheme, buildUrl, webUrl}: ShareApp, url: string) {
  const openSite = () => openOutside(webUrl(url))
  try {
    await ((await canOpenOutside(scheme)) ? openOutside(buildUrl(url)) : openSite())
  } catch {
    await openSite().catch(() => shareUrl(url))
  }
}
