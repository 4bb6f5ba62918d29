/*
 * Checks both sides of the zones map: what `readZoneMessage` makes of the page's messages, and
 * which scripts the page's HTML holds.
 */
import {expect, test} from 'vitest'
import {readZoneMessage, zonesMapHtml} from './zones-map'

const polygon = {type: 'Polygon', coordinates: [[]]}

test.each([
  [{type: 'ready'}, {type: 'ready'}],
  [
    {type: 'select', id: 'z1'},
    {type: 'select', id: 'z1'},
  ],
  [
    {type: 'draftPoints', count: 1, corners: [[-6.8, 34]]},
    {type: 'draftPoints', count: 1, corners: [[-6.8, 34]]},
  ],
  [{type: 'draftPoints'}, {type: 'draftPoints', count: 0, corners: []}],
  [
    {type: 'drawn', polygon},
    {type: 'drawn', polygon},
  ],
  [{type: 'drawn'}, undefined],
  [{type: 'error'}, {type: 'error', message: 'error'}],
  [{type: 'moved', lat: 1, lng: 1}, undefined],
  [null, undefined],
])('the page says %o', (said, heard) => {
  // A missing count or message gets a default, but a drawn zone without its polygon is dropped
  // whole.
  expect(readZoneMessage(JSON.stringify(said))).toEqual(heard)
})

test('what is no JSON says nothing', () => {
  expect(readZoneMessage('ready')).toBeUndefined()
})

test('the page loads the renderer beside it, and no other script', () => {
  const scripts = zonesMapHtml({lat: 34, lng: -6.8}, true).match(/<script[^>]*>/g)
  // The set folds repeated inline scripts into one, so only a tag of another form would fail here.
  expect(new Set(scripts)).toEqual(new Set(['<script src="maplibre-gl.js">', '<script>']))
})
