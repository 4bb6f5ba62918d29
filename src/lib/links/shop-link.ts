import {storeLinkUrl} from './store'

export interface ProfileStore {
  storefrontEnabled?: boolean | null
  websiteEnabled?: boolean | null
  storefrontCustomDomain?: string | null
  customDomain?: string | null
  storefrontSlug?: string | null
}

/** The address of a profile's shop, if it has one that is open. */
export function shopLink(store: ProfileStore | undefined, handle: string): string | undefined {
  if (!store || !(store.storefrontEnabled ?? store.websiteEnabled)) return undefined
  const domain = store.storefrontCustomDomain || store.customDomain
  if (!domain) return storeLinkUrl({storefrontSlug: store.storefrontSlug, handle})
  return /^https?:\/\//i.test(domain) ? domain : `https://${domain}`
}
