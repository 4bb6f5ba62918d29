import {MAPBOX_ACCESS_TOKEN, STATIC_MAP_URL} from '@/env'

/**
 * The picture of a map with a pin in its middle; none without a token. The address holds the token, so
 * it is for the picture alone.
 */
export function mapboxStaticMapUrl(
  longitude: number,
  latitude: number,
  {zoom = 14, width = 300, height = 200} = {},
): string | undefined {
  if (!STATIC_MAP_URL || !MAPBOX_ACCESS_TOKEN) return
  const place = `${longitude},${latitude}`
  const picture = `pin-s+e74c3c(${place})/${place},${zoom}/${width}x${height}@2x`
  const token = encodeURIComponent(MAPBOX_ACCESS_TOKEN)
  return `${STATIC_MAP_URL}/styles/v1/mapbox/streets-v12/static/${picture}?access_token=${token}`
}
