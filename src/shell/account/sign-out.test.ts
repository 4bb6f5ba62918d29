import {expect, test} from 'vitest'
import {forgetKeptOf} from '@/base/account-scope'
import {account} from '@/storage'
import './sign-out'

const KEPT = [
  'distributionAgent',
  'distributionAnswers',
  'intents',
  'message-drafts',
  'outbox',
  'post-attempts',
  'stories',
  'typed-posts',
  'unanswered-drafts',
  'unansweredRide',
  'unsent-network',
  'unsent-own',
]

test('an account that is signed out leaves nothing behind, whatever was used, and takes nothing of others', () => {
  const leaves = 'did:plc:leaves'
  const stays = 'did:plc:stays'
  for (const did of [leaves, stays]) for (const name of KEPT) account.set([did, name], [])
  expect(forgetKeptOf(leaves)).toEqual([])
  const left = (did: string) => KEPT.filter(name => account.get([did, name]))
  expect([left(leaves), left(stays)]).toEqual([[], KEPT])
})
