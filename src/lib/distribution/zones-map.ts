/*
 * Builds a web page with a map of zones and reads the messages that it posts back. The app calls
 * the page's `__` functions, and answers return as JSON text for `readZoneMessage`. `__zones`
 * needs the sources that are added when the map loads, so it has to wait for that. A drawing
 * begins with `__draw`, which decides that taps set corners instead of choosing zones. `__finish`
 * posts the shape but leaves the corners standing; only `__stop` clears them and lets taps choose
 * again.
 */
import type {GeoPolygon} from '@/lib/distribution/api/types'
import type {Point} from '@/lib/places/geocode'
import {mapPage} from '@/lib/places/map/page'

/** A zone as the map's page takes it. */
export interface MapZone {
  /**
   * Comes back in `select` when the zone is tapped. `__zones` also compares it with the zone
   * chosen before, so it has to stay the same between calls, or the view may move again.
   */
  id: string
  name: string
  /** As CSS writes it. */
  color: string
  /**
   * Without one, or with an outer ring of three positions or fewer, the zone gets neither shape
   * nor name on the map. A triangle has four, since its first corner is repeated at the end.
   */
  polygon?: GeoPolygon | null
  /**
   * Gives the zone a stronger fill and a wider edge. The view moves to a newly chosen zone only if
   * it isn't wholly in sight, or if nothing has been fitted yet. Should several be chosen, the
   * first with a shape counts.
   */
  isChosen: boolean
}

/**
 * Posted for any error before the map has loaded; the listener is removed after that. It is pasted
 * into a JSON text within a quoted script string, so it must hold no quotes or backslashes.
 */
export const UNAVAILABLE = 'MAPLIBRE_UNAVAILABLE'
/**
 * Posted by `__finish` when fewer than three corners are set. The drawing goes on, and the corners
 * stay where they are.
 */
export const TOO_FEW_POINTS = 'NEED_3_POINTS'

/**
 * Names let taps through to the zone below them. Their width limit matters beyond looks:
 * `writeNames` measures each element, and `fitNames` hides those that don't fit their zone or
 * would overlap. A corner's box is 44 pixels wide around a dot of 16, so that a finger can catch
 * it. The four shifted shadows and the blurred one draw a rim around the letters, dark or light
 * against their colour.
 */
const css = (dark: boolean) => `.name {
  padding: 2px 6px; max-width: 132px; box-sizing: border-box; pointer-events: none;
  font: 600 12px/1.25 system-ui, sans-serif; text-align: center; overflow-wrap: anywhere;
  color: ${dark ? '#fff' : '#0B0D11'};
  text-shadow: ${['1px 0', '-1px 0', '0 1px', '0 -1px', '0 0 4px'].map(at => `${at} ${dark ? '#000' : '#fff'}`).join()};
}
.corner {width: 44px; height: 44px; display: flex; align-items: center; justify-content: center}
.corner i {
  width: 16px; height: 16px; box-sizing: border-box; border-radius: 50%;
  border: 3px solid #0285FE; background: #fff; box-shadow: 0 1px 4px rgba(0, 0, 0, 0.4);
}
.corner:last-of-type i {transform: scale(1.25)}`

/** Whatever stops the page before the map is there: no renderer, or a phone that can't draw with it. */
const GUARD = `<script>
const fail = () => window.ReactNativeWebView?.postMessage('{"type":"error","message":"${UNAVAILABLE}"}')
addEventListener('error', fail)
</script>`

/**
 * Names come as texts, and never as a part of the page. A corner can be dragged to where it belongs. A tap
 * close to one sets no other: it is the second of a double tap.
 */
const SCRIPT = `const CLOSE = 16
const collection = features => ({type: 'FeatureCollection', features})
const feature = (geometry, properties = {}) => ({type: 'Feature', geometry, properties})
const boxOf = polygon => polygon.coordinates[0].reduce(
  (box, at) => box.extend(at), new maplibregl.LngLatBounds(polygon.coordinates[0][0], polygon.coordinates[0][0]))
const show = (box, duration) => map.fitBounds(box, {padding: 40, maxZoom: 16, duration})

map.on('load', () => {
  removeEventListener('error', fail)
  const chosen = (yes, no) => ['case', ['get', 'isChosen'], yes, no]
  const round = {'line-join': 'round', 'line-cap': 'round'}
  map.addSource('zones', {type: 'geojson', data: collection([])})
  map.addSource('draft', {type: 'geojson', data: collection([])})
  const add = (id, type, source, paint, layout = {}) => map.addLayer({id, type, source, paint, layout})
  add('zones', 'fill', 'zones', {'fill-color': ['get', 'color'], 'fill-opacity': chosen(0.42, 0.2)})
  add('edges', 'line', 'zones', {'line-color': ['get', 'color'], 'line-width': chosen(4, 2)}, round)
  add('draft', 'fill', 'draft', {'fill-color': '#0285FE', 'fill-opacity': 0.25})
  add('draft-rim', 'line', 'draft', {'line-color': '#fff', 'line-width': 6}, round)
  add('draft-edge', 'line', 'draft', {'line-color': '#0285FE', 'line-width': 3}, round)
})

let zones = []
/** Those of small zones first. */
let names = []
const middleOf = ring => {
  let area = 0, lng = 0, lat = 0
  const [[x0, y0]] = ring
  for (let i = 1; i < ring.length; i++) {
    const [ax, ay, bx, by] = [ring[i - 1][0] - x0, ring[i - 1][1] - y0, ring[i][0] - x0, ring[i][1] - y0]
    const part = ax * by - bx * ay
    area += part
    lng += (ax + bx) * part
    lat += (ay + by) * part
  }
  return area ? [x0 + lng / area / 3, y0 + lat / area / 3] : ring[0]
}
const spanOf = box => box.getEast() - box.getWest()
/** A name that is wider than its zone would lie on others, and the one of a large zone on those in it. */
function fitNames() {
  const shown = []
  for (const {element, marker, box, width, height} of names) {
    const [west, east] = [box.getSouthWest(), box.getNorthEast()].map(at => map.project(at).x)
    const {x, y} = map.project(marker.getLngLat())
    const isFree = shown.every(other =>
      Math.abs(other.x - x) > (other.width + width) / 2 || Math.abs(other.y - y) > (other.height + height) / 2)
    element.hidden = east - west < width * 0.7 || !isFree
    if (!element.hidden) shown.push({x, y, width, height})
  }
}
map.on('zoom', fitNames)
function writeNames(shaped) {
  for (const {marker} of names) marker.remove()
  names = shaped.map(({name, polygon}) => {
    const element = document.createElement('div')
    element.className = 'name'
    element.dir = 'auto'
    element.textContent = name
    const marker = new maplibregl.Marker({element}).setLngLat(middleOf(polygon.coordinates[0])).addTo(map)
    return {marker, element, box: boxOf(polygon), width: element.offsetWidth, height: element.offsetHeight}
  }).sort((one, other) => spanOf(one.box) - spanOf(other.box))
  fitNames()
}
let isFitted = false
window.__zones = list => {
  const before = zones.find(zone => zone.isChosen)?.id
  zones = list
  const shaped = zones.filter(({polygon}) => polygon?.coordinates?.[0]?.length > 3)
  map.getSource('zones').setData(collection(shaped.map(
    ({id, color, isChosen, polygon}) => feature(polygon, {id, color, isChosen}))))
  writeNames(shaped)
  const chosen = shaped.find(zone => zone.isChosen)
  if (chosen && chosen.id !== before) {
    const box = boxOf(chosen.polygon)
    const seen = map.getBounds()
    const isSeen = seen.contains(box.getSouthWest()) && seen.contains(box.getNorthEast())
    if (!isFitted || !isSeen) show(box, isFitted ? 500 : 0)
  } else if (!isFitted && shaped.length) {
    show(shaped.reduce((all, {polygon}) => all.extend(boxOf(polygon)), boxOf(shaped[0].polygon)), 0)
  }
  isFitted ||= shaped.length > 0
}

let drawn
let corners = []
const ringOf = () => corners.map(corner => corner.getLngLat().wrap().toArray().map(x => +x.toFixed(6)))
function draw() {
  const ring = ringOf()
  const closed = [...ring, ring[0]]
  // The edge is a line of its own: of a shape that crosses itself there may be no inside.
  const parts = [feature({type: 'LineString', coordinates: ring.length > 2 ? closed : ring})]
  if (ring.length > 2) parts.push(feature({type: 'Polygon', coordinates: [closed]}))
  map.getSource('draft').setData(collection(ring.length > 1 ? parts : []))
}
function changed() {
  draw()
  tell({type: 'draftPoints', count: corners.length, corners: ringOf()})
}
function addCorner(at) {
  const element = document.createElement('div')
  element.className = 'corner'
  element.append(document.createElement('i'))
  const corner = new maplibregl.Marker({element, draggable: true}).setLngLat(at).addTo(map)
  corner.on('drag', draw)
  corner.on('dragend', changed)
  corners.push(corner)
}
map.on('click', ({point, lngLat}) => {
  if (drawn !== undefined) {
    const isClose = corners.some(corner => map.project(corner.getLngLat()).dist(point) < CLOSE)
    if (isClose) return
    addCorner(lngLat)
    changed()
    return
  }
  const [hit] = map.queryRenderedFeatures(point, {layers: ['zones']})
  if (hit) tell({type: 'select', id: hit.properties.id})
})
function begin(id, set) {
  drawn = id
  for (const corner of corners.splice(0)) corner.remove()
  set.forEach(addCorner)
  changed()
}
window.__draw = ({id, corners: set}) => {
  begin(id, set)
  if (set.length) show(boxOf({coordinates: [set]}), 0)
  // Quick taps set corners.
  map.doubleClickZoom.disable()
}
window.__stop = () => {
  begin(undefined, [])
  map.doubleClickZoom.enable()
}
window.__undo = () => {
  corners.pop()?.remove()
  changed()
}
window.__finish = () => {
  const ring = ringOf()
  if (ring.length < 3) return tell({type: 'error', message: '${TOO_FEW_POINTS}'})
  // The ring runs against the clock, as GeoJSON has it.
  const turn = ring.reduce((sum, [x, y], i) => {
    const [nextX, nextY] = ring[(i + 1) % ring.length]
    return sum + (nextX - x) * (nextY + y)
  }, 0)
  if (turn > 0) ring.reverse()
  tell({type: 'drawn', polygon: {type: 'Polygon', coordinates: [[...ring, ring[0]]]}})
}`

/**
 * A map of zones, on which one can be chosen or drawn. They come by `__zones`, once it is ready. `__draw` takes the
 * corners that are set already.
 */
export const zonesMapHtml = (at: Point, dark: boolean) =>
  mapPage({at, zoom: 12, dark, over: GUARD, css: css(dark), script: SCRIPT})

/** Of a shape that is not closed yet. */
export type Corners = GeoPolygon['coordinates'][number]

/**
 * What the page tells the app. `draftPoints` follows each change of the corners, including the
 * start and the stop of a drawing, but during a drag it waits for the release. `select` comes only
 * while nothing is drawn. The ring in `drawn` is closed and runs counterclockwise: corners (0,0),
 * (0,1), (1,1) give a turn of 0 + 2 - 1 = 1, which is above zero, so they are reversed before the
 * first is repeated.
 */
export type ZoneMessage =
  | {type: 'ready'}
  | {type: 'select'; id: string}
  | {type: 'draftPoints'; count: number; corners: Corners}
  | {type: 'drawn'; polygon: GeoPolygon}
  | {type: 'error'; message: string}

/** What the page says; nothing for anything else. */
export function readZoneMessage(text: string): ZoneMessage | undefined {
  // Only `type` is compared below; the other fields are taken to have the types written here, so
  // the page's script has to keep to them. Null is listed because it is valid JSON.
  let said: {
    type?: unknown
    id?: string
    count?: number
    corners?: Corners
    polygon?: GeoPolygon
    message?: string
  } | null
  // Text that isn't JSON, such as a bare `ready`, makes the parser throw. It then counts as no
  // message instead of breaking the caller.
  try {
    said = JSON.parse(text)
  } catch {
    return undefined
  }
  // Null can't be taken apart, hence the empty object. Defaults fill only fields that are missing:
  // `draftPoints` alone becomes a count of 0 with no corners, while a field sent as null stays
  // null.
  const {type, id = '', count = 0, corners = [], polygon, message = 'error'} = said ?? {}
  switch (type) {
    case 'ready':
      return {type}
    case 'select':
      return {type, id}
    case 'draftPoints':
      return {type, count, corners}
    case 'drawn':
      // A polygon has no sensible default, so without one the whole message is dropped.
      return polygon && {type, polygon}
    case 'error':
      return {type, message}
  }
  // Reached by types that aren't listed, such as `moved`, and by JSON without a type, such as
  // null.
  return undefined
}
