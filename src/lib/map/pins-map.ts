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

/** Each pin is a button whose middle is its place. Names come as texts, and never as a part of the page. */
const SCRIPT = `let markers = []
window.__pins = pins => {
  for (const marker of markers) marker.remove()
  markers = pins.map(({id, name, lat, lng, chosen}) => {
    const pin = document.createElement('button')
    pin.className = 'pin'
    pin.setAttribute('aria-label', name)
    pin.setAttribute('aria-pressed', String(!!chosen))
    pin.append(document.createElement('i'))
    pin.addEventListener('click', () => tell({type: 'pin', id}))
    return new maplibregl.Marker({element: pin}).setLngLat([lng, lat]).addTo(map)
  })
}`

/** A map with pins that can be tapped. They come by `__pins`, once it is ready. */
export const pinsMapHtml = (at: Point, dark: boolean, foot = 0) =>
  mapPage({at, zoom: 13, dark, foot, css: CSS, script: SCRIPT})
