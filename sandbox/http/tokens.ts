import {createHmac, timingSafeEqual} from 'node:crypto'
import type {World} from '../world/world'

/**
 * Signs the tokens of every service here. The key is public on purpose: it guards seeded people on
 * this machine only, and a browser stays signed in when the sandbox starts anew.
 */
const KEY = 'sandbox'

export type Claims = {
  scope?: string
  sub?: string
  aud?: string
  iss?: string
  lxm?: string
  jti?: string
  /** The app password that opened the session. */
  app?: string
  /** How many passwords the account had had by then. */
  passwords?: number
  iat: number
  exp: number
}

export const nowSeconds = () => Math.floor(Date.now() / 1000)

export function signToken(claims: Omit<Claims, 'iat' | 'exp'>, seconds: number): string {
  const iat = nowSeconds()
  const body = [
    {alg: 'HS256', typ: 'JWT'},
    {...claims, iat, exp: iat + seconds},
  ]
    .map(part => Buffer.from(JSON.stringify(part)).toString('base64url'))
    .join('.')
  return `${body}.${signature(body)}`
}

/** The claims of a token that was signed here, expired or not; nothing for any other text. */
export function readToken(token: string): Claims | undefined {
  const [head, claims, signed, ...rest] = token.split('.')
  if (!head || !claims || !signed || rest.length) return
  const expected = Buffer.from(signature(`${head}.${claims}`))
  const given = Buffer.from(signed)
  if (expected.length !== given.length || !timingSafeEqual(expected, given)) return
  return JSON.parse(Buffer.from(claims, 'base64url').toString())
}

export const isExpired = (claims: Claims) => claims.exp <= nowSeconds()

/** A new password ends what was opened with the old one. */
export const isOutdated = ({accounts}: World, {sub = '', passwords}: Claims) =>
  passwords !== accounts.get(sub)?.passwords

export function bearer(header: string | undefined): string | undefined {
  return header?.match(/^Bearer (\S+)$/)?.[1]
}

function signature(text: string) {
  return createHmac('sha256', KEY).update(text).digest('base64url')
}
