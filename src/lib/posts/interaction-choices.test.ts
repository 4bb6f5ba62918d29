import {expect, test} from 'vitest'
import type {ThreadgateAllowUISetting as Setting} from '@/lib/posts/who-may-reply'
import {isSameChoice, withAudience, withGroupToggled} from './interaction-choices'

const mention: Setting = {type: 'mention'}
const following: Setting = {type: 'following'}
const everybody: Setting = {type: 'everybody'}
const [one, other]: Setting[] = ['one', 'other'].map(list => ({type: 'list', list}))

test.each([
  ['groups start with who is mentioned', withAudience([everybody], 'groups'), [mention]],
  ['groups are kept', withAudience([following, one], 'groups'), [following, one]],
  ['everybody drops the groups', withAudience([mention, one], 'everybody'), [everybody]],
  ['a group joins', withGroupToggled([mention], following), [mention, following]],
  ['a group takes the place of everybody', withGroupToggled([everybody], one), [one]],
  ['a group leaves', withGroupToggled([mention, following], following), [mention]],
  ['the last group leaves the mentioned', withGroupToggled([following], following), [mention]],
  ['lists are told apart', withGroupToggled([one, other], one), [other]],
  ['the order changes nothing', isSameChoice([mention, one], [one, mention]), true],
  ['another list is another choice', isSameChoice([mention, one], [mention, other]), false],
])('%s', (_, chosen, expected) => {
  expect(chosen).toEqual(expected)
})
