import type {Preference} from '@/atproto/lexicon/actor'
import {XrpcError} from '../http/errors'
import {isRecord} from '../http/fields'
import {account, type Call, type Family, isAppPassword} from '../http/xrpc'
import {isOlderThan} from '../world/age'
import {accountOf} from './session'

const NAMESPACE = 'app.zudi.actor.'

const AGES = {isOverAge13: 13, isOverAge16: 16, isOverAge18: 18}
const declaredAge = 'app.zudi.actor.defs#declaredAgePref'
/** The birth date, which an app password neither sees nor changes. */
const personalDetails = 'app.zudi.actor.defs#personalDetailsPref'

const mayUse = ({claims}: Call, {$type}: {$type?: unknown}) =>
  $type !== personalDetails || !claims || !isAppPassword(claims)

/** The server says from the birth date how old the account is; apps can't write that. */
const getPreferences = account(call => {
  const {preferences} = accountOf(call)
  const shown = preferences.filter(one => mayUse(call, one))
  const details = preferences.find(one => one.$type === personalDetails)
  const birthDate = details && 'birthDate' in details ? details.birthDate : undefined
  if (!birthDate) return {preferences: shown}
  const isOver = ([name, age]: [string, number]) => [name, isOlderThan(birthDate, age)]
  const ages = Object.fromEntries(Object.entries(AGES).map(isOver))
  return {preferences: [...shown, {$type: declaredAge, ...ages}]}
})

const putPreferences = account(call => {
  const preferences = call.input.list('preferences')
  for (const entry of preferences) {
    if (!isRecord(entry) || typeof entry.$type !== 'string' || !entry.$type.startsWith(NAMESPACE)) {
      throw new XrpcError('InvalidRequest', 'Preference is missing a $type or has a foreign one')
    }
    if (!mayUse(call, entry)) {
      const message = `Do not have authorization to set preferences: ${entry.$type}`
      throw new XrpcError('InvalidRequest', message)
    }
  }
  const found = accountOf(call)
  const kept = found.preferences.filter(one => !mayUse(call, one))
  const written = (preferences as Preference[]).filter(one => one.$type !== declaredAge)
  found.preferences = [...kept, ...written]
})

export const preferences: Family = {
  'app.zudi.actor.getPreferences': getPreferences,
  'app.zudi.actor.putPreferences': putPreferences,
}
