import type {Preference} from '@/atproto/lexicon/actor'
import {XrpcError} from '../http/errors'
import {isRecord} from '../http/fields'
import {account, type Family} from '../http/xrpc'
import {isOlderThan} from '../world/age'
import {accountOf} from './session'

const NAMESPACE = 'app.zudi.actor.'

const AGES = {isOverAge13: 13, isOverAge16: 16, isOverAge18: 18}
const declaredAge = 'app.zudi.actor.defs#declaredAgePref'

/** The server says from the birth date how old the account is; apps can't write that. */
const getPreferences = account(call => {
  const {preferences} = accountOf(call)
  const details = preferences.find(one => one.$type === 'app.zudi.actor.defs#personalDetailsPref')
  const birthDate = details && 'birthDate' in details ? details.birthDate : undefined
  if (!birthDate) return {preferences}
  const isOver = ([name, age]: [string, number]) => [name, isOlderThan(birthDate, age)]
  const ages = Object.fromEntries(Object.entries(AGES).map(isOver))
  return {preferences: [...preferences, {$type: declaredAge, ...ages}]}
})

const putPreferences = account(call => {
  const preferences = call.input.list('preferences')
  for (const entry of preferences) {
    if (!isRecord(entry) || typeof entry.$type !== 'string' || !entry.$type.startsWith(NAMESPACE)) {
      throw new XrpcError('InvalidRequest', 'Preference is missing a $type or has a foreign one')
    }
  }
  accountOf(call).preferences = (preferences as Preference[]).filter(
    one => one.$type !== declaredAge,
  )
})

export const preferences: Family = {
  'app.zudi.actor.getPreferences': getPreferences,
  'app.zudi.actor.putPreferences': putPreferences,
}
