import {setting} from '@/env/settings'

export const ZUDI_SERVICE = setting('ZUDI_SERVICE')
export const MIRVAK_SERVICE = setting('MIRVAK_SERVICE')
export const MIRVAK_APPVIEW_SERVICE = setting('MIRVAK_APPVIEW_SERVICE')
export const PUBLIC_APPVIEW = setting('PUBLIC_APPVIEW')
export const DEV_ENV_APPVIEW = setting('DEV_ENV_APPVIEW')
export const VIDEO_SERVICE = setting('VIDEO_SERVICE')

export const PUBLIC_APPVIEW_DID = setting('PUBLIC_APPVIEW_DID')
export const PUBLIC_STAGING_APPVIEW_DID = setting('PUBLIC_STAGING_APPVIEW_DID')
export const VIDEO_SERVICE_DID = setting('VIDEO_SERVICE_DID')
export const MIRVAK_LABELER_DID = setting('MIRVAK_LABELER_DID')

/** Sends a call through the person's data server to the service behind the DID. */
const proxyTo = (service: string) => ({'atproto-proxy': service})

export const DM_SERVICE_HEADERS = proxyTo(setting('DM_SERVICE'))
export const RIZAZAD_NOTIF_SERVICE_HEADERS = proxyTo(`${PUBLIC_APPVIEW_DID}#zudi_notif`)
export const RIZAZAD_MOD_SERVICE_HEADERS = proxyTo(setting('MOD_SERVICE'))

/** What follows the name in the handles of own accounts, dot included. */
export const HANDLE_SUFFIX = setting('HANDLE_SUFFIX')

const TEST_HANDLE_SUFFIX = setting('TEST_HANDLE_SUFFIX')

/** Accounts of the network's test service, which has moderators of its own. */
export const IS_TEST_USER = (handle = '') =>
  TEST_HANDLE_SUFFIX !== '' && handle.toLowerCase().endsWith(TEST_HANDLE_SUFFIX)
