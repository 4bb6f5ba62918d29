import type {Sandbox} from './server'

type Options = {
  token?: string
  body?: object
  /** Without it, POST when there is a body. */
  method?: string
  /** The setting that holds the service's address. */
  on?: string
  headers?: Record<string, string>
}

/** Asks a sandbox's services as any client would: plain requests, no code of the app. */
export function callsTo(sandbox: Sandbox) {
  async function ask(
    path: string,
    {token, body, method, on = 'MIRVAK_API_URL', headers}: Options = {},
  ) {
    const response = await fetch(sandbox.settings[on] + path, {
      method: method ?? (body ? 'POST' : 'GET'),
      headers: {
        ...(token && {authorization: `Bearer ${token}`}),
        ...(body && !(body instanceof FormData) && {'content-type': 'application/json'}),
        ...headers,
      },
      body: body instanceof FormData ? body : body && JSON.stringify(body),
    })
    const text = await response.text()
    return {status: response.status, ...(text && JSON.parse(text))}
  }

  const xrpc = (name: string, options: Options = {}) =>
    ask(`/xrpc/${name}`, {on: 'MIRVAK_SERVICE', ...options})

  const signIn = (name: string, more = {}) => {
    const {handle: identifier, password, host} = sandbox.accounts[name]
    const on = host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE'
    const body = {identifier, password, ...more}
    return xrpc('com.atproto.server.createSession', {body, on})
  }

  /** The token of the own backend for somebody who signs in. */
  const backendToken = async (name: string): Promise<string> => {
    const {did, handle, accessJwt} = await signIn(name)
    const reply = await ask('/api/v1/users/register', {body: {did, handle, accessJwt}})
    return reply.data.token
  }

  return {ask, xrpc, signIn, backendToken}
}
