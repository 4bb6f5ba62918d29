import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'
import {forbidden, missing, refused} from './commerce/requests'
import {personOf} from './commerce/views'
import type {Realtime} from './socket'

type Call = {
  id: string
  caller: string
  callee: string
  type: string
  status: 'ringing' | 'answered' | 'over'
}

/** Who talks to whom. The words themselves go from phone to phone. */
export function calls(world: World, realtime: Realtime) {
  const all = new Map<string, Call>()
  const placed = new Map<string, Call>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const runningOf = (did: string) =>
    [...all.values()].find(
      ({status, caller, callee}) => status !== 'over' && [caller, callee].includes(did),
    )
  const callOf = (c: Context<Signed>) => {
    const call = all.get(c.req.param('id') ?? '')
    if (!call) throw missing('Call')
    if (![call.caller, call.callee].includes(c.get('did'))) throw forbidden('This is not your call')
    return call
  }
  const incoming = ({id, caller, callee, type}: Call) => {
    const {handle, displayName, avatar} = personOf(world, caller)
    return {
      callSessionId: id,
      conversationId: `${caller} ${callee}`,
      callerDid: caller,
      callerName: displayName || handle,
      callerAvatar: avatar,
      callType: type,
      scope: 'direct',
    }
  }
  const end = (call: Call, to: string, event: string) => {
    if (call.status === 'over') return
    call.status = 'over'
    realtime.emit(to, event, {callSessionId: call.id})
  }

  app.get('/active', c => {
    const call = runningOf(c.get('did'))
    if (!call) return ok(c, {activeCall: null})
    const {callerName, callerAvatar, conversationId} = incoming(call)
    return ok(c, {
      activeCall: {
        id: call.id,
        status: call.status,
        caller_did: call.caller,
        call_type: call.type,
        conversation_id: conversationId,
        callerName,
        callerAvatar,
        scope: 'direct',
      },
    })
  })
  app.get('/ice-servers', c => ok(c, {iceServers: [], ttl: 3600}))
  app.post('/', async c => {
    const body = await jsonBody(c)
    const key = c.get('did') + body.textOr('requestKey', randomUUID())
    const before = placed.get(key)
    if (before) return ok(c, {callSessionId: before.id})
    const callee = body.text('recipientDid')
    if (!world.accounts.get(callee)) throw missing('Account')
    const call: Call = {
      id: `call-${randomUUID()}`,
      caller: c.get('did'),
      callee,
      type: body.textOr('callType', 'audio'),
      status: 'ringing',
    }
    all.set(call.id, call)
    placed.set(key, call)
    realtime.emit(callee, 'call:incoming', incoming(call))
    return ok(c, {callSessionId: call.id})
  })
  app.post('/:id/answer', c => {
    const call = callOf(c)
    if (call.callee !== c.get('did')) throw forbidden('Only who was called answers')
    if (call.status !== 'ringing') throw refused('This call is over', 'CALL_OVER')
    call.status = 'answered'
    realtime.emit(call.caller, 'call:answered', {callSessionId: call.id})
    const told = {callSessionId: call.id, action: 'answered'}
    realtime.emit(call.callee, 'call:handled_elsewhere', told)
    return ok(c)
  })
  app.post('/:id/reject', async c => {
    const call = callOf(c)
    if (call.callee !== c.get('did')) throw forbidden('Only who was called declines')
    const reason = (await jsonBody(c)).textOr('reason', undefined)
    // A late "no" of another phone doesn't end what was answered.
    if (call.status !== 'ringing') return ok(c)
    end(call, call.caller, reason === 'busy' ? 'call:busy' : 'call:rejected')
    const told = {callSessionId: call.id, action: 'declined'}
    realtime.emit(call.callee, 'call:handled_elsewhere', told)
    return ok(c)
  })
  app.post('/:id/end', c => {
    const call = callOf(c)
    const isMissed = call.status === 'ringing' && call.caller === c.get('did')
    const other = call.caller === c.get('did') ? call.callee : call.caller
    end(call, other, isMissed ? 'call:missed' : 'call:ended')
    return ok(c)
  })
  return app
}
