import {Image} from 'expo-image'

/** Has the stills of the next pages at hand before they are swiped to. */
export function prefetchPosters(urls: readonly (string | undefined)[]) {
  const there = urls.filter(url => url !== undefined)
  if (there.length) void Image.prefetch(there).catch(() => {})
}
