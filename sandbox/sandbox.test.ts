import {io} from 'socket.io-client'
import {afterAll, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from './server'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
})
afterAll(() => sandbox.close())

type Options = {token?: string; body?: object; on?: string; method?: string}

async function xrpc(name: string, {token, body, on = 'MIRVAK_SERVICE'}: Options = {}) {
  const response = await fetch(`${sandbox.settings[on]}/xrpc/${name}`, {
    method: body ? 'POST' : 'GET',
    headers: {
      ...(token && {authorization: `Bearer ${token}`}),
      ...(body && {'content-type': 'application/json'}),
    },
    body: body && JSON.stringify(body),
  })
  const text = await response.text()
  return {status: response.status, ...(text && JSON.parse(text))}
}

const signIn = (name: string, more = {}) => {
  const {handle: identifier, password} = sandbox.accounts[name]
  return xrpc('com.atproto.server.createSession', {body: {identifier, password, ...more}})
}

test('a refresh token gives one successor, also when it is used twice, and none once revoked', async () => {
  const {accessJwt, refreshJwt} = await signIn('amina')
  const refresh = (token: string) => xrpc('com.atproto.server.refreshSession', {token, body: {}})
  expect(await refresh(accessJwt)).toMatchObject({status: 400, error: 'InvalidToken'})
  const jti = (jwt: string) => JSON.parse(atob(jwt.split('.')[1])).jti
  const [first, second] = [await refresh(refreshJwt), await refresh(refreshJwt)]
  expect(jti(first.refreshJwt)).toBe(jti(second.refreshJwt))
  await xrpc('com.atproto.server.deleteSession', {token: first.refreshJwt, body: {}})
  expect(await refresh(first.refreshJwt)).toMatchObject({status: 400, error: 'ExpiredToken'})
})

test('a sign-in with a second factor needs the code of the mail, once', async () => {
  expect(await signIn('nadia')).toMatchObject({status: 401, error: 'AuthFactorTokenRequired'})
  const authFactorToken = sandbox.outbox.at(-1)?.code
  expect(await signIn('nadia', {authFactorToken: 'AAAAA-AAAAA'})).toMatchObject({
    message: 'Token is invalid',
  })
  expect(await signIn('nadia', {authFactorToken})).toMatchObject({status: 200})
  expect(await signIn('nadia', {authFactorToken})).toMatchObject({message: 'Token is invalid'})
})

test('the backend token comes from an own access token and opens the socket', async () => {
  const {did, handle, accessJwt} = await signIn('amina')
  const register = async (body: object) => {
    const response = await fetch(`${sandbox.settings.MIRVAK_API_URL}/api/v1/users/register`, {
      method: 'POST',
      headers: {'content-type': 'application/json'},
      body: JSON.stringify(body),
    })
    return {status: response.status, ...(await response.json())}
  }
  const other = sandbox.accounts.youssef.did
  expect(await register({did: other, handle, accessJwt})).toMatchObject({
    status: 401,
    error: {code: 'INVALID_TOKEN'},
  })
  const {data} = await register({did, handle, accessJwt})
  expect(data.isAdult).toBe(true)

  const connect = (token: string) =>
    new Promise(resolve => {
      const socket = io(sandbox.settings.MIRVAK_API_URL, {
        path: '/ws',
        transports: ['websocket'],
        query: {did},
        auth: {did, token},
        forceNew: true,
      })
      const end = (result: string) => {
        socket.disconnect()
        resolve(result)
      }
      socket.on('connect', () => end('connected'))
      socket.on('connect_error', error => end(error.message))
    })
  expect(await connect(data.token)).toBe('connected')
  expect(await connect(accessJwt)).toBe('Authentication failed')
})

test('a fault meets the chosen service the given number of times', async () => {
  const ask = (on: string) =>
    xrpc('com.atproto.identity.resolveHandle?handle=lea.example', {on}).catch(() => 'no answer')
  sandbox.faults.next('com.atproto.identity.resolveHandle', {status: 503, service: 'pds'})
  sandbox.faults.next('com.atproto.identity.*', {drop: true, service: 'pds'})
  expect(await ask('ZUDI_SERVICE')).toMatchObject({status: 200})
  expect(await ask('MIRVAK_SERVICE')).toMatchObject({status: 503})
  expect(await ask('MIRVAK_SERVICE')).toBe('no answer')
  expect(await ask('MIRVAK_SERVICE')).toMatchObject({did: sandbox.accounts.lea.did})
})
