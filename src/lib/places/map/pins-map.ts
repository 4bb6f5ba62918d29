import type {Point} from '@/lib/places/geocode'
import {mapPage} from './page'

export interface MapPin extends Point {
  id: string
  /** What a screen reader calls it. */
  name: string
  chosen?: boolean
}

const CSS = `.pin {
  width: 44px; height: 44px; padding: 0; border: 0; background: none; cursor: pointer;
  display: flex; align-items: flex-end; justify-content: center;
  -webkit-tap-highlight-color: transparent;
}
.pin i {
  width: 22px; height: 22px; margin-bottom: 11px; box-sizing: border-box; border-radius: 50%;
  border: 3px solid #fff; background: #0285FE; box-shadow: 0 2px 5px rgba(0, 0, 0, 0.35);
  transition: transform 160ms;
}
.pin[aria-pressed=true] i {background: #0B0D11; transform: scale(1.35)}`

/**
 * Each pin is a button whose middle is its place. Names come as texts, and never as a part of the page. The
 * renderer names its markers itself as it takes them. Where none can be seen as they come, the map shows more
 * of the country around its middle, until the closest three are in sight.
 */
const SCRIPT = `const markers = new Map()
function addPin({id, lat, lng}) {
  const pin = document.createElement('button')
  pin.className = 'pin'
  pin.append(document.createElement('i'))
  pin.addEventListener('click', () => tell({type: 'pin', id}))
  markers.set(id, new maplibregl.Marker({element: pin}).setLngLat([lng, lat]).addTo(map))
}
let isFitted = false
function fit(pins) {
  if (isFitted || !pins.length) return
  isFitted = true
  const {lng, lat} = map.getCenter()
  const narrow = Math.cos(lat * Math.PI / 180)
  const away = pin => Math.hypot((pin.lng - lng) * narrow, pin.lat - lat)
  const close = [...pins].sort((one, other) => away(one) - away(other)).slice(0, 3)
  if (map.getBounds().contains(close[0])) return
  const x = Math.max(...close.map(pin => Math.abs(pin.lng - lng)))
  const y = Math.max(...close.map(pin => Math.abs(pin.lat - lat)))
  const padding = {top: 48, left: 48, right: 48, bottom: 120}
  map.fitBounds([[lng - x, lat - y], [lng + x, lat + y]], {padding, duration: 500})
}
window.__pins = pins => {
  fit(pins)
  for (const [id, marker] of markers) {
    if (pins.some(pin => pin.id === id)) continue
    marker.remove()
    markers.delete(id)
  }
  for (const pin of pins) {
    if (!markers.has(pin.id)) addPin(pin)
    const element = markers.get(pin.id).getElement()
    element.setAttribute('aria-label', pin.name)
    element.setAttribute('aria-pressed', String(!!pin.chosen))
  }
}`

/** A map with pins that can be tapped. They come by `__pins`, once it is ready. */
export const pinsMapHtml = (at: Point, dark: boolean, foot = 0) =>
  mapPage({at, zoom: 13, dark, foot, css: CSS, script: SCRIPT})
