import {mapPage} from './page'

const PIN = `<svg id="pin" width="26" height="26" viewBox="0 0 26 26">
<path fill="#2F6BCF" d="M13 26C10.6 22.2 4 16.8 4 10a9 9 0 0 1 18 0c0 6.8-6.6 12.2-9 16z"/>
<circle cx="13" cy="10" r="3.6" fill="#fff"/>
</svg>`

const CSS = `#pin {
  position: absolute; left: 50%; top: 50%; margin: -26px 0 0 -13px;
  pointer-events: none; filter: drop-shadow(0 2px 3px rgba(0, 0, 0, 0.35));
}`

/** The renderer also ends a move when only the page's size has changed. Then nobody has chosen anything. */
const SCRIPT = `let rested = String(map.getCenter())
map.on('moveend', () => {
  if (rested === String(map.getCenter())) return
  rested = String(map.getCenter())
  const {lng, lat} = map.getCenter().wrap()
  tell({type: 'moved', lng, lat})
})
window.__center = ({lat, lng}) => map.easeTo({center: [lng, lat], zoom: 16})`

/** A map that moves under a pin: where it comes to rest is the place. */
export const rideMapHtml = (lng: number, lat: number, dark: boolean, foot = 0) =>
  mapPage({at: {lat, lng}, zoom: 15, dark, foot, over: PIN, css: CSS, script: SCRIPT})
