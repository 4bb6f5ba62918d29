import {XrpcError} from '../http/errors'
import {type Call, type Family, open, owner} from '../http/xrpc'
import type {Account} from '../world/accounts'
import {letterCode} from '../world/messages'
import type {World} from '../world/world'
import {accountOf, serviceOf} from './session'

export const CONFIRM = 'Confirm your email'
const RESET = 'Reset your password'
const UPDATE = 'Change your email'
const DELETE = 'Delete your account'

const badToken = () => new XrpcError('InvalidToken', 'Token is invalid')

/** Nobody reads the made-up address of an account that has a phone number for its name. */
const sendCode = (world: World, about: string, {did, email, phone}: Account) =>
  world.codes.send(about, did, phone && email.startsWith(phone.slice(1)) ? phone : email)

const mailTo = (about: string) =>
  owner(call => {
    sendCode(call.world, about, accountOf(call))
  })

function takeCode(call: Call, about: string) {
  const {did} = accountOf(call)
  if (!call.world.codes.take(about, did, call.input.text('token'))) throw badToken()
}

const confirmEmail = owner(call => {
  const found = accountOf(call)
  if (call.input.text('email').toLowerCase() !== found.email) {
    throw new XrpcError('InvalidEmail', 'Invalid email')
  }
  takeCode(call, CONFIRM)
  found.emailConfirmed = true
})

/** A new address needs a code only when the old one is confirmed. */
const requestEmailUpdate = owner(call => {
  const found = accountOf(call)
  if (found.emailConfirmed) sendCode(call.world, UPDATE, found)
  return {tokenRequired: found.emailConfirmed}
})

const updateEmail = owner(call => {
  const found = accountOf(call)
  const email = call.input.text('email').toLowerCase()
  const owner = call.world.accounts.find(email)
  if (owner && owner !== found) {
    throw new XrpcError('InvalidRequest', 'This email address is already in use')
  }
  const isOnlySafer = email === found.email && call.input.flag('emailAuthFactor')
  if (found.emailConfirmed && !isOnlySafer) {
    if (!call.input.has('token'))
      throw new XrpcError('TokenRequired', 'Confirmation token required')
    takeCode(call, UPDATE)
  }
  if (email !== found.email) found.emailConfirmed = false
  found.email = email
  found.emailAuthFactor = call.input.flag('emailAuthFactor', found.emailAuthFactor)
})

/** Answers the same whether the address is known or not. */
const requestPasswordReset = open(({world, service, input}) => {
  const found = world.accounts.find(input.text('email'))
  if (found && serviceOf(found) === service) sendCode(world, RESET, found)
})

/** Whoever knew the old password is signed out everywhere. */
const resetPassword = open(({world, input}) => {
  const password = input.text('password')
  const did = world.codes.takeAny(RESET, input.text('token'))
  const found = did && world.accounts.get(did)
  if (!found) throw badToken()
  found.password = password
  found.passwords = (found.passwords ?? 0) + 1
})

const listAppPasswords = owner(call => ({
  passwords: accountOf(call).appPasswords.map(({password, ...shown}) => shown),
}))

const createAppPassword = owner(call => {
  const {appPasswords} = accountOf(call)
  const name = call.input.text('name')
  if (appPasswords.some(one => one.name === name)) {
    throw new XrpcError('InvalidRequest', 'An app password with this name already exists')
  }
  const created = {
    name,
    password: `${letterCode()}-${letterCode()}`.toLowerCase(),
    privileged: call.input.flag('privileged'),
    createdAt: new Date().toISOString(),
  }
  appPasswords.push(created)
  return created
})

const revokeAppPassword = owner(call => {
  const found = accountOf(call)
  const name = call.input.text('name')
  found.appPasswords = found.appPasswords.filter(one => one.name !== name)
})

const deactivateAccount = owner(call => {
  accountOf(call).status = 'deactivated'
})

const activateAccount = owner(call => {
  const found = accountOf(call)
  if (found.status === 'deactivated') found.status = undefined
})

const deleteAccount = owner(call => {
  const found = accountOf(call)
  if (call.input.text('did') !== found.did || call.input.text('password') !== found.password) {
    throw new XrpcError('AuthenticationRequired', 'Invalid did or password', 401)
  }
  takeCode(call, DELETE)
  call.world.repos.deleteAll(found.did)
  call.world.accounts.remove(found.did)
})

export const accountSettings: Family = {
  'com.atproto.server.requestEmailConfirmation': mailTo(CONFIRM),
  'com.atproto.server.confirmEmail': confirmEmail,
  'com.atproto.server.requestEmailUpdate': requestEmailUpdate,
  'com.atproto.server.updateEmail': updateEmail,
  'com.atproto.server.requestPasswordReset': requestPasswordReset,
  'com.atproto.server.resetPassword': resetPassword,
  'com.atproto.server.listAppPasswords': listAppPasswords,
  'com.atproto.server.createAppPassword': createAppPassword,
  'com.atproto.server.revokeAppPassword': revokeAppPassword,
  'com.atproto.server.deactivateAccount': deactivateAccount,
  'com.atproto.server.activateAccount': activateAccount,
  'com.atproto.server.requestAccountDelete': mailTo(DELETE),
  'com.atproto.server.deleteAccount': deleteAccount,
}
