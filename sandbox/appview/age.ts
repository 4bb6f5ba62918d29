import {XrpcError} from '../http/errors'
import {account, type Family, guest} from '../http/xrpc'
import {perWorld} from '../world/per-world'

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

type State = {status: string; access: string; lastInitiatedAt?: string}
const states = perWorld(() => new Map<string, State>())

const getState = account(({world, viewer, input}) => {
  input.text('countryCode')
  return {
    state: states(world).get(viewer) ?? {status: 'unknown', access: 'unknown'},
    metadata: {accountCreatedAt: world.accounts.get(viewer)?.createdAt},
  }
})

const begin = account(({world, viewer, input}) => {
  const email = input.text('email')
  if (!email.includes('@')) throw new XrpcError('InvalidEmail', 'Invalid email')
  input.text('language')
  input.text('countryCode')
  const state = {status: 'pending', access: 'unknown', lastInitiatedAt: new Date().toISOString()}
  states(world).set(viewer, state)
  world.outbox.push({to: email, about: 'Confirm your age', text: '', at: state.lastInitiatedAt})
  return state
})

export const age: Family = {
  'app.zudi.ageassurance.getConfig': guest(() => ({regions})),
  'app.zudi.ageassurance.getState': getState,
  'app.zudi.ageassurance.begin': begin,
}
