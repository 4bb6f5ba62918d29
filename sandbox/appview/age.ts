/*
 * Holds the state of age checks for each account and the region rules that go with them. A check
 * begins as pending and sends a message with a link; endAgeCheck then records the result, and
 * getState reads whatever is stored at that moment.
 */
import {XrpcError} from '../http/errors'
import {account, type Family, guest} from '../http/xrpc'
import {PUBLIC_APPVIEW_DID} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

/** One region with rules, so that both branches can be tried; everywhere else nothing is asked. */
const regions = [
  {
    countryCode: 'GB',
    minAccessAge: 13,
    rules: [
      {
        $type: 'app.zudi.ageassurance.defs#configRegionRuleIfAssuredOverAge',
        age: 18,
        access: 'full',
      },
      {
        $type: 'app.zudi.ageassurance.defs#configRegionRuleIfDeclaredOverAge',
        age: 13,
        access: 'safe',
      },
      {$type: 'app.zudi.ageassurance.defs#configRegionRuleDefault', access: 'none'},
    ] as const,
  },
].map(({rules, ...region}) => ({...region, rules: [...rules]}))

/**
 * The date is missing when a check was ended for an account that never began one.
 */
type State = {status: string; access: string; lastInitiatedAt?: string}
const states = perWorld(() => new Map<string, State>())

/** What the provider reports of an account once its check has ended. */
export function endAgeCheck(world: World, did: string, isAdult: boolean) {
  const ended = isAdult ? {status: 'assured', access: 'full'} : {status: 'blocked', access: 'none'}
  // The order of the spreads matters: the result overwrites status and access, while
  // lastInitiatedAt from the earlier state is kept.
  states(world).set(did, {...states(world).get(did), ...ended})
}

const getState = account(({world, viewer, input}) => {
  input.text('countryCode')
  return {
    state: states(world).get(viewer) ?? {status: 'unknown', access: 'unknown'},
    metadata: {accountCreatedAt: world.accounts.get(viewer)?.createdAt},
  }
})

const begin = account(({world, viewer, input, claims}) => {
  // A call without claims is refused too, since undefined differs from the DID.
  if (claims?.aud !== PUBLIC_APPVIEW_DID) {
    throw new XrpcError('InvalidToken', 'Only a token made for this service and method will do')
  }
  const email = input.text('email')
  if (!email.includes('@')) throw new XrpcError('InvalidEmail', 'Invalid email')
  input.text('language')
  input.text('countryCode')
  const state = {status: 'pending', access: 'unknown', lastInitiatedAt: new Date().toISOString()}
  // This replaces any earlier state, so an account that was assured goes back to pending when it
  // begins again.
  states(world).set(viewer, state)
  // The DID is one path segment here, so its colons are escaped: did:plc:abc becomes
  // did%3Aplc%3Aabc.
  const text = `${world.addresses.backend}/age-check/of/${encodeURIComponent(viewer)}`
  world.outbox.push({to: email, about: 'Confirm your age', text, at: state.lastInitiatedAt})
  return state
})

export const age: Family = {
  'app.zudi.ageassurance.getConfig': guest(() => ({regions})),
  'app.zudi.ageassurance.getState': getState,
  'app.zudi.ageassurance.begin': begin,
}
