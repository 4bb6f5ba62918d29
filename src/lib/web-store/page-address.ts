import {setting} from '@/env/settings'
import {STORE_PAGES_URL, WEB_HOST} from '@/lib/links/hosts'
import {isSameOrigin, loadableUrl} from '@/lib/links/urls'

/** Where sellers point the names of their own that are to lead to their web store. */
export const SHOP_PAGES_HOST = setting('SHOP_PAGES_HOST') || WEB_HOST

interface Place {
  /** The key of a page other than home. */
  page?: string
  /** Opens a theme that is not online. Such an address is shown in the app, and never shared. */
  previewToken?: string
  /** The part of the page that it opens at. */
  anchor?: string
}

/** Where a seller's web store is drawn as its visitors see it. */
export function storePageUrl(handle: string, {page, previewToken, anchor}: Place = {}): string {
  const path = [handle, ...(page && page !== 'home' ? [page] : [])].map(encodeURIComponent)
  const query = previewToken ? `?preview_token=${encodeURIComponent(previewToken)}` : ''
  return STORE_PAGES_URL + path.join('/') + query + (anchor ? `#${encodeURIComponent(anchor)}` : '')
}

/** Whether an address may be shown as a store's page: sellers' own code stands there, and nowhere else of ours. */
export const isStorePage = (address: string | undefined): address is string =>
  isSameOrigin(address, STORE_PAGES_URL) && loadableUrl(address) !== undefined
