import {expect, test} from 'vitest'
import {readMapMessage} from './page'
import {rideMapHtml} from './ride-map'

test.each([
  ['{"type":"moved","lng":-6.8,"lat":34}', {type: 'moved', at: {lat: 34, lng: -6.8}}],
  ['{"type":"moved","lng":"x","lat":1}', undefined],
  ['{"type":"moved","lng":200,"lat":1}', undefined],
  ['{"type":"moved","lng":1}', undefined],
  ['{"type":"ready"}', {type: 'ready'}],
  ['null', undefined],
  ['hello', undefined],
])('the page says %s', (message, heard) => {
  expect(readMapMessage(message)).toEqual(heard)
})

test('nothing but numbers gets into the page', () => {
  const html = rideMapHtml('1]});alert(1);({a:[' as never, Number.NaN, true)
  expect(html).toContain('center: [0, 0]')
  expect(html).not.toContain('alert')
  expect(html).toMatch(/style: "[^"]+\/styles\/dark"/)
})
