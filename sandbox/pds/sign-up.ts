import {XrpcError} from '../http/errors'
import {account, type Call, type Family, open} from '../http/xrpc'
import type {Account} from '../world/accounts'
import {didOf, NETWORK_DOMAIN, OWN_DOMAIN} from '../world/identities'
import {takePhoneTicket} from '../world/phone-tickets'
import {openSession, serviceOf} from './session'

const MIN_PASSWORD = 8
const RESERVED = ['admin', 'support', 'mirvak', 'zudi', 'help']
const PHONE_ADDRESS = /^(\d{8,15})@phone\./

export const domainOf = ({service}: Call) => `.${service === 'pds' ? OWN_DOMAIN : NETWORK_DOMAIN}`

const describeServer = open(call => ({
  did: `did:web:${domainOf(call).slice(1)}`,
  availableUserDomains: [domainOf(call)],
  inviteCodeRequired: false,
  phoneVerificationRequired: false,
  links: {
    privacyPolicy: `https://${domainOf(call).slice(1)}/privacy`,
    termsOfService: `https://${domainOf(call).slice(1)}/terms`,
  },
}))

/** Why a handle can't be had here. */
export function handleProblem(call: Call, handle: string) {
  const domain = domainOf(call)
  const front = handle.slice(0, -domain.length)
  if (!handle.endsWith(domain)) return ['UnsupportedDomain', 'Not a supported handle domain']
  if (!/^[a-z0-9][a-z0-9-]{1,16}[a-z0-9]$/.test(front)) return ['InvalidHandle', 'Invalid handle']
  if (RESERVED.includes(front)) return ['HandleNotAvailable', 'Reserved handle']
  if (call.world.accounts.find(handle)) {
    return ['HandleNotAvailable', `Handle already taken: ${handle}`]
  }
}

const createAccount = open(call => {
  const {world, service, input} = call
  const handle = input.text('handle').toLowerCase()
  const email = input.text('email').toLowerCase()
  const password = input.text('password')
  const problem = handleProblem(call, handle)
  if (problem) throw new XrpcError(problem[0], problem[1])
  if (!/^[^@\s]+@[^@\s]+\.[^@\s]+$/.test(email)) {
    throw new XrpcError(
      'InvalidRequest',
      'This email address is not supported, please use a different email.',
    )
  }
  if (world.accounts.find(email))
    throw new XrpcError('InvalidRequest', `Email already taken: ${email}`)
  if (password.length < MIN_PASSWORD) throw new XrpcError('InvalidPassword', 'Invalid password')

  const digits = email.match(PHONE_ADDRESS)?.[1]
  const phone = digits && `+${digits}`
  if (phone && !takePhoneTicket(world, phone, input.textOr('phoneTicket', ''))) {
    throw new XrpcError('InvalidPhoneTicket', 'The phone number is not verified')
  }
  const created: Account = {
    did: didOf(`new ${handle}`),
    handle,
    password,
    email,
    host: service === 'pds' ? 'own' : 'network',
    emailConfirmed: Boolean(phone),
    emailAuthFactor: false,
    appPasswords: [],
    phone,
    // A name that asks for it: the only way to see the queue from a phone.
    signupQueued: handle.startsWith('queue'),
    createdAt: new Date().toISOString(),
    preferences: [],
  }
  world.accounts.add(created)
  if (!phone) world.codes.send('Confirm your email', created.did, email)
  return openSession(created, world.addresses[serviceOf(created)])
})

const checkHandleAvailability = open(call => {
  const handle = call.input.text('handle').toLowerCase()
  const problem = handleProblem(call, handle)
  if (!problem) {
    return {
      handle,
      result: {$type: 'com.atproto.temp.checkHandleAvailability#resultAvailable' as const},
    }
  }
  if (problem[0] === 'InvalidHandle') throw new XrpcError(problem[0], problem[1])
  const front = handle.split('.')[0].slice(0, 12)
  const suggestions = [`${front}-${new Date().getFullYear() % 100}`, `the-${front}`, `${front}-ma`]
    .map(name => `${name}${domainOf(call)}`)
    .filter(name => !handleProblem(call, name))
    .map(name => ({handle: name, method: 'sandbox'}))
  return {
    handle,
    result: {
      $type: 'com.atproto.temp.checkHandleAvailability#resultUnavailable' as const,
      suggestions,
    },
  }
})

/** An account leaves the queue when it asks for the third time. */
const QUEUE_ASKS = 3
const asked = new WeakMap<Account, number>()

const checkSignupQueue = account(({world, viewer}) => {
  const waiting = world.accounts.get(viewer)
  if (!waiting?.signupQueued) return {activated: true}
  const asks = (asked.get(waiting) ?? 0) + 1
  asked.set(waiting, asks)
  if (asks >= QUEUE_ASKS) waiting.signupQueued = false
  return waiting.signupQueued
    ? {
        activated: false,
        placeInQueue: 40 - asks * 10,
        estimatedTimeMs: (QUEUE_ASKS - asks) * 60_000,
      }
    : {activated: true}
})

export const signUp: Family = {
  'com.atproto.server.describeServer': describeServer,
  'com.atproto.server.createAccount': createAccount,
  'com.atproto.temp.checkHandleAvailability': checkHandleAvailability,
  'com.atproto.temp.checkSignupQueue': checkSignupQueue,
}
