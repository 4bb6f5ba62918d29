/*
 * Sends requests straight to the app, without a server, and checks the status alone.
 */
import {expect, test} from 'vitest'
import {MAP_TOKEN} from '../world/identities'
import {staticMaps} from './static-maps'

const MAPS = '/static-maps/styles/v1/mapbox/streets-v12/static'
const PLACE = 'pin-s+e74c3c(-4.9786,34.0619)/-4.9786,34.0619,14'
// After the good row, each one breaks a single thing: the token, the greatest width, or the centre
// that has to match the pin.
test.each([
  [`${PLACE}/300x200@2x`, MAP_TOKEN, 200],
  [`${PLACE}/300x200@2x`, '', 401],
  [`${PLACE}/9000x200`, MAP_TOKEN, 422],
  ['pin-s+e74c3c(-4.9786,34.0619)/0,0,14/300x200', MAP_TOKEN, 404],
])('a map is drawn around its pin, for whoever has the token: %s', async (path, token, status) => {
  const answer = await staticMaps().request(`${MAPS}/${path}?access_token=${token}`)
  expect(answer.status).toBe(status)
})
