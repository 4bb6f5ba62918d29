import {setting} from '@/env/settings'

/** The own web site, which also shows the stores. */
export const WEB_HOST = setting('WEB_HOST')

/** What the addresses of all web stores begin with. A seller's name follows, and pages that the seller wrote. */
export const STORE_PAGES_URL = setting('STORE_PAGES_URL') || `https://${WEB_HOST}/store/`

/** Where people write to when they need help. */
export const SUPPORT_EMAIL = setting('SUPPORT_EMAIL')

/** The network's public web client, and its link shortener. */
export const ZUDI_APP_URL = setting('ZUDI_APP_URL')
export const ZUDI_SHORT_LINK_URL = setting('ZUDI_SHORT_LINK_URL')

/** The proxy for outside links; none when empty. */
export const LINK_PROXY_URL = setting('LINK_PROXY_URL')

export const urls = {
  website: {
    blog: {
      domainHandles: `https://${WEB_HOST}/blog/domain-handles`,
      findFriendsAnnouncement: `https://${WEB_HOST}/blog/find-friends`,
      searchTipsAndTricks: `https://${WEB_HOST}/blog/search-tips`,
      verification: `https://${WEB_HOST}/blog/verification`,
    },
  },
}
