/** Cached records of the own backend's users, by DID. They are kept over restarts. */
const PERSISTED_QUERY_ROOT = 'PERSISTED'
export const RQKEY_ROOT = 'mirvak-user'
export const RQKEY = (did: string) => [PERSISTED_QUERY_ROOT, RQKEY_ROOT, did]
export const RQKEY_BULK_ROOT = [PERSISTED_QUERY_ROOT, RQKEY_ROOT, 'bulk']
