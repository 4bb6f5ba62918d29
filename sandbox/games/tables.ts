import {Hono} from 'hono'
import type {TableRecord, TableSeat} from '@/lib/api/mirvak/mariass/tables'
import {personOf} from '../backend/commerce/views'
import {ok, type Signed, signedIn} from '../http/backend'
import {didOf} from '../world/identities'
import type {World} from '../world/world'

/** Tables that the backend runs: one that invites, one without a name, and a full one. */
function tablesOf(world: World): TableRecord[] {
  const seat = (name?: string): TableSeat => {
    if (!name) return {person: null}
    if (name === 'house') return {person: null, house: true}
    const {did, displayName, handle, avatar} = personOf(world, didOf(name))
    return {person: {did, name: displayName || handle, avatar}, connected: true}
  }
  const table = (code: string, name: string, phase: string, ...names: (string | undefined)[]) => ({
    ...{code, name, phase, rules: {mode: 'billet'}, held: [null, null, null, null]},
    seats: names.map(seat),
  })
  return [
    table('KILN44', 'The loser makes tea', 'waiting', 'khadija', 'hafsa', undefined, undefined),
    table('MINT42', '', 'waiting', 'salma', undefined, 'house', undefined),
    table('SALT77', 'Thursday, table 14', 'playing', 'leila', 'omar', 'soukaina', 'driss'),
  ]
}

export function mariass(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/tables', c => ok(c, {tables: tablesOf(world)}))
  return app
}
