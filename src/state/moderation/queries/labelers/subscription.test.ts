import {expect, test} from 'vitest'
import {setAppLabelers} from '@/atproto/labelers'
import type {Preference} from '@/atproto/lexicon/actor'
import {changeSubscription} from './subscription'

const $type = 'app.zudi.actor.defs#labelersPref'
const own = 'did:plc:own'
const subscribed = (count: number): Preference[] => [
  {
    $type,
    labelers: [own, ...Array.from({length: count}, (_, i) => `did:plc:${i}`)].map(did => ({did})),
  },
]

test('ten labelers can be subscribed to beside the app’s own', () => {
  setAppLabelers([own])
  const add = changeSubscription({did: 'did:plc:new', subscribe: true})
  expect(add(subscribed(9))).toEqual([
    {
      $type,
      labelers: [
        ...(subscribed(9)[0] as never as {labelers: object[]}).labelers,
        {did: 'did:plc:new'},
      ],
    },
  ])
  expect(() => add(subscribed(10))).toThrow(/^MAX_LABELERS$/)
  expect(changeSubscription({did: own, subscribe: false})(subscribed(0))).toEqual([
    {$type, labelers: []},
  ])
})
