import {setting} from '@/env/settings'
import type {Point} from '@/lib/places/geocode'

/** The ground under every map: two styles lie below it, and any page may read them. */
export const MAP_URL = setting('MAP_URL')

/** The folder of the renderer's files among the app's own. */
export const MAP_ASSETS = 'map'

interface Page {
  at: Point
  zoom: number
  dark: boolean
  /** So much of the page's foot is covered by the app: the map's credit stands above it. */
  foot?: number
  /** What lies over the map, and how it looks. */
  over?: string
  css?: string
  /** Runs once `map` and `tell` are there. */
  script?: string
}

/** Only numbers may stand in the page. */
const number = (value: number) => (Number.isFinite(value) ? value : 0)
/** A text as a script may hold it. */
const text = (value: string) => JSON.stringify(value).replace(/</g, '\\u003c')

const DARK_CREDIT = `.maplibregl-ctrl.maplibregl-ctrl-attrib {background: #1d2127}
.maplibregl-ctrl-attrib a {color: #dadee3}
.maplibregl-ctrl-attrib-button {filter: invert(1)}`

/**
 * A page that is one map. It tells the app by `tell({type: …})` what happens, where there is one, and is
 * "ready" once the ground is drawn.
 */
export const mapPage = ({
  at,
  zoom,
  dark,
  foot = 0,
  over = '',
  css = '',
  script = '',
}: Page) => `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<link rel="stylesheet" href="maplibre-gl.css">
<script src="maplibre-gl.js"></script>
<style>
html, body, #map {height: 100%; margin: 0; background: ${dark ? '#111' : '#eee'}; overflow: hidden}
.maplibregl-ctrl-attrib {font-size: 9px; opacity: 0.5}
.maplibregl-ctrl-bottom-right {bottom: ${number(foot)}px}
${dark ? DARK_CREDIT : ''}
${css}
</style>
</head>
<body>
<div id="map"></div>
${over}
<script>
const tell = message => window.ReactNativeWebView?.postMessage(JSON.stringify(message))
const map = new maplibregl.Map({
  container: 'map',
  style: ${text(`${MAP_URL}/styles/${dark ? 'dark' : 'bright'}`)},
  center: [${number(at.lng)}, ${number(at.lat)}],
  zoom: ${number(zoom)},
  attributionControl: {compact: true},
  dragRotate: false,
  touchPitch: false,
})
map.touchZoomRotate.disableRotation()
map.on('load', () => {
  // The page may have grown since the map was measured.
  map.resize()
  tell({type: 'ready'})
})
${script}
</script>
</body>
</html>`

export type MapMessage = {type: 'ready'} | {type: 'moved'; at: Point} | {type: 'pin'; id: string}

const isWithin = (value: unknown, most: number): value is number =>
  typeof value === 'number' && Math.abs(value) <= most

/** What a map's page says; nothing for what it can't have said. */
export function readMapMessage(message: string): MapMessage | undefined {
  let said: Partial<Record<'type' | 'lat' | 'lng' | 'id', unknown>> | null
  try {
    said = JSON.parse(message)
  } catch {
    return undefined
  }
  const {type, lat, lng, id} = said ?? {}
  if (type === 'ready') return {type}
  if (type === 'moved' && isWithin(lat, 90) && isWithin(lng, 180)) return {type, at: {lat, lng}}
  if (type === 'pin' && typeof id === 'string') return {type, id}
  return undefined
}
