import {WEB_HOST} from './hosts'
import {writtenHost} from './written-host'

interface StoreLink {
  /** Newer profiles have the domain as this. */
  storefrontCustomDomain?: string | null
  customDomain?: string | null
  storefrontSlug?: string | null
  handle?: string | null
}

/** What stands for a seller in the address of their shop. */
export const urlHandle = (handle?: string | null) => handle || 'me'

/** A store's address without its scheme. */
function storeLink(store: StoreLink): string {
  const {storefrontCustomDomain, customDomain, storefrontSlug, handle} = store
  const domain = (storefrontCustomDomain || customDomain || '').replace(/^https?:\/\//i, '').trim()
  if (domain) return domain
  // Only a slug that is a whole name of its own is sure to lead to this store.
  const slug = storefrontSlug?.trim() ?? ''
  const name = slug.includes('.') || slug.startsWith('did:') ? slug : handle?.trim()
  return `${WEB_HOST}/store/${urlHandle(name)}`
}

/** The same as people read it. */
export const storeLinkDisplay = (store: StoreLink) => writtenHost(storeLink(store))

export const storeLinkUrl = (store: StoreLink) => `https://${storeLink(store)}`

interface Listing {
  kind: string
  id: string
}

/** Where a product or a service stands on our site. */
export const listingLinkUrl = ({kind, id}: Listing) =>
  `https://${WEB_HOST}/${kind}/${encodeURIComponent(id)}`
