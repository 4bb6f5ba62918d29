/*
 * Notes addresses that the app opens in preview.opened and lets the browser open web and mail
 * ones; a tel: address is only noted. Links coming in are read from the preview, the first on
 * request and later ones by subscription.
 */
import {preview} from './preview'

/** Another tab stands for another app, and for the browser over the app. */
export async function openOutside(address: string): Promise<void> {
  preview.opened.push(address)
  if (/^https?:/i.test(address)) window.open(address, '_blank', 'noopener')
  else if (/^mailto:/i.test(address)) window.location.assign(address)
}

export async function canOpenOutside(address: string): Promise<boolean> {
  return /^(https?|mailto|tel|sms):/.test(address)
}

export async function openInAppBrowser(address: string, _colors?: object): Promise<void> {
  await openOutside(address)
}

export async function getInitialLink(): Promise<string | null> {
  return preview.initialLink ?? null
}

export function onLink(listener: (address: string) => void): () => void {
  return preview.links.subscribe(listener)
}
