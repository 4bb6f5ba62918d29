import {removeCached} from '@/platform/cached-files'

/** Deletes a file or a folder of the cache, and never fails. */
export const safeDeleteAsync = (path: string): Promise<void> => removeCached(path).catch(() => {})
