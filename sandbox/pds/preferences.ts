import type {Preference} from '@/atproto/lexicon/actor'
import {XrpcError} from '../http/errors'
import {isRecord} from '../http/fields'
import {account, type Family} from '../http/xrpc'
import {accountOf} from './session'

const NAMESPACE = 'app.zudi.actor.'

const getPreferences = account(call => ({preferences: accountOf(call).preferences}))

const putPreferences = account(call => {
  const preferences = call.input.list('preferences')
  for (const entry of preferences) {
    if (!isRecord(entry) || typeof entry.$type !== 'string' || !entry.$type.startsWith(NAMESPACE)) {
      throw new XrpcError('InvalidRequest', 'Preference is missing a $type or has a foreign one')
    }
  }
  accountOf(call).preferences = preferences as Preference[]
})

export const preferences: Family = {
  'app.zudi.actor.getPreferences': getPreferences,
  'app.zudi.actor.putPreferences': putPreferences,
}
