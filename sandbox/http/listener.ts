import type {Server} from 'node:http'
import type {AddressInfo} from 'node:net'
import {createAdaptorServer, type HttpBindings} from '@hono/node-server'
import {type Context, Hono} from 'hono'
import type {Fault, Faults} from '../controls/faults'
import type {Service} from '../world/world'
import {BackendError, XrpcError} from './errors'
import {onceForEachKey} from './once'

export type LoggedRequest = {
  service: Service
  method: string
  /** Without the query. */
  path: string
  query: Record<string, string>
  headers: Record<string, string>
  /** Parsed when it is JSON; else its text, or nothing for files. */
  body: unknown
  at: number
}

const KEPT_REQUESTS = 5000
const CORS = {
  'access-control-allow-origin': '*',
  'access-control-expose-headers': '*',
}
const PREFLIGHT = {
  ...CORS,
  'access-control-allow-methods': 'GET, HEAD, POST, PUT, PATCH, DELETE',
  'access-control-allow-headers': [
    'Authorization, Content-Type, Accept, Accept-Language',
    'atproto-proxy, atproto-accept-labelers, X-Zudi-Topics, x-distribution-client',
  ].join(', '),
  'access-control-max-age': '600',
}

/** What every service does with a request before its own routes: log, faults, errors, origins. */
export function serviceApp(service: Service, faults: Faults, requests: LoggedRequest[]) {
  const app = new Hono<{Bindings: HttpBindings}>({strict: false})

  app.use(async (c, next) => {
    if (c.req.method === 'OPTIONS') return c.body(null, 204, PREFLIGHT)
    if (!c.req.path.startsWith('/_sandbox')) {
      const request = await logged(service, c)
      requests.push(request)
      if (requests.length > KEPT_REQUESTS) requests.splice(0, KEPT_REQUESTS / 10)
      const fault = faults.take(service, c.req.method, c.req.path, c.req.query(), request.body)
      if (fault?.delayMs) await new Promise(resolve => setTimeout(resolve, fault.delayMs))
      const isBroken = fault && (fault.drop || fault.status || fault.body !== undefined)
      if (isBroken) c.res = broken(fault)
      else {
        await next()
        if (faults.emptyIsNull && isOwn(c)) c.res = await rewritten(c.res, faults.written)
      }
      await fault?.hold?.()
      if (fault?.without) c.res = await rewritten(c.res, without(fault.without))
      if (fault?.half) c.res = await halfOf(c.res)
      if (fault?.drop || fault?.lose) hangUp(c.env)
    } else await next()
    for (const [name, value] of Object.entries(CORS)) c.res.headers.set(name, value)
  })
  const once = onceForEachKey()
  app.use((c, next) => (faults.ignoresKeys ? next() : once(c, next)))

  app.notFound(c =>
    c.json(
      service === 'backend' ? {success: false} : {error: 'NotFound', message: 'Not Found'},
      404,
    ),
  )
  app.onError((error, c) => {
    const status = error instanceof XrpcError || error instanceof BackendError ? error.status : 500
    if (status === 500) console.error(`sandbox: ${c.req.method} ${c.req.path}`, error)
    const body =
      error instanceof BackendError
        ? {
            success: false,
            error: {message: error.message, code: error.code, details: error.details},
          }
        : {
            error: error instanceof XrpcError ? error.error : 'InternalServerError',
            message: error.message,
          }
    return Response.json(body, {status, headers: CORS})
  })
  return app
}

async function logged(service: Service, c: Context): Promise<LoggedRequest> {
  const type = c.req.header('content-type') ?? ''
  const text = /json|text/.test(type) ? await c.req.text() : undefined
  return {
    service,
    method: c.req.method,
    path: c.req.path,
    query: c.req.query(),
    headers: c.req.header(),
    body: type.includes('json') ? parsed(text) : text,
    at: Date.now(),
  }
}

function parsed(text = ''): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

function broken({status = 200, body}: Fault) {
  if (typeof body !== 'string') return Response.json(body ?? {}, {status, headers: CORS})
  const type = body.trimStart().startsWith('<') ? 'text/html' : 'text/plain'
  return new Response(body, {status, headers: {...CORS, 'content-type': `${type}; charset=utf-8`}})
}

/** The own backend's JSON. Other services have a form that all of them keep to. */
const isOwn = ({req, res}: Context) =>
  /^\/(api|distribution)\//.test(req.path) && !!res.headers.get('content-type')?.includes('json')

const without = (field: string) => (answer: unknown) =>
  JSON.stringify(answer, (name, value) => (name === field ? undefined : value))

async function rewritten(answer: Response, write: (answer: unknown) => string) {
  const {status, headers} = answer
  return new Response(write(await answer.json()), {status, headers})
}

/** It never ends. */
async function halfOf(answer: Response) {
  const bytes = new Uint8Array(await answer.arrayBuffer())
  const body = new ReadableStream({
    start: stream => stream.enqueue(bytes.subarray(0, Math.ceil(bytes.length / 2))),
  })
  const {status, headers} = answer
  return new Response(body, {status, headers})
}

/** No client reads an answer that has two lengths. */
const NO_ANSWER = 'HTTP/1.1 200 OK\r\nContent-Length: 1\r\nContent-Length: 2\r\n\r\n'

/**
 * Closes the connection without an answer that could be read. In plain silence a browser would send
 * the request once more by itself, and the app would notice nothing.
 */
function hangUp({incoming: {socket}}: HttpBindings) {
  socket.write(NO_ANSWER)
  socket.destroy()
}

/** Starts a server; port 0 takes any free one. */
export async function listen(app: Hono<{Bindings: HttpBindings}>, port: number) {
  const server = createAdaptorServer({fetch: app.fetch}) as Server
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', resolve)
  })
  return {server, port: (server.address() as AddressInfo).port}
}
