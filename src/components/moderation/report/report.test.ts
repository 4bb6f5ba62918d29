import {expect, test} from 'vitest'
import type {ProfileView} from '@/atproto/lexicon/actor'
import {MIRVAK_LABELER_DID} from '@/atproto/services'
import {parseReportSubject} from '@/lib/moderation/report-subject'
import {useReportOptions} from './options'
import {initialState, type Labeler, reducer} from './state'
import {labelerFor, reasonTypeFor} from './submit'

const ref = {uri: 'at://did:plc:a/x/1', cid: 'c'}

test.each([
  [undefined, undefined],
  [{convoId: '1', $type: 'app.zudi.actor.defs#profileView', did: 'd'}, 'convoMessage'],
  [{$type: 'app.zudi.actor.defs#profileViewBasic', did: 'd'}, 'account'],
  [{did: 'd'}, undefined],
  [{...ref, $type: 'app.zudi.graph.defs#listView'}, 'list'],
  [{...ref, $type: 'app.zudi.graph.defs#listViewBasic'}, undefined],
  [{$type: 'app.zudi.actor.defs#statusView', uri: ref.uri}, undefined],
  [{...ref, $type: 'app.zudi.feed.defs#postView', record: {$type: 'x'}}, undefined],
  [{...ref, $type: 'app.zudi.feed.defs#postView', record: {$type: 'app.zudi.feed.post'}}, 'post'],
])('%j is reported as %s', (raw, type) => {
  expect(parseReportSubject(raw)?.type).toBe(type)
})

const NETWORK = 'did:web:moderation.zudi.test'
const labeler = (did: string, ...reasonTypes: string[]): Labeler => ({
  creator: {did, handle: did} as ProfileView,
  ...(reasonTypes.length > 0 && {reasonTypes}),
})
const SPAM = 'tools.ozone.report.defs#reasonMisleadingSpam'
const OLD_SPAM = 'com.atproto.moderation.defs#reasonSpam'
const CSAM = 'tools.ozone.report.defs#reasonChildSafetyCSAM'

test.each([
  [SPAM, [labeler('a'), labeler(MIRVAK_LABELER_DID)], MIRVAK_LABELER_DID],
  [SPAM, [labeler(MIRVAK_LABELER_DID, CSAM), labeler('b', OLD_SPAM)], 'b'],
  [SPAM, [labeler('a', CSAM)], undefined],
  [CSAM, [labeler(MIRVAK_LABELER_DID), labeler(NETWORK)], NETWORK],
  [CSAM, [labeler(MIRVAK_LABELER_DID)], undefined],
])('a report for %s goes to one who takes it', (reason, labelers, did) => {
  expect(labelerFor(reason, labelers)?.creator.did).toBe(did)
})

test.each([
  [[], SPAM],
  [[OLD_SPAM], OLD_SPAM],
  [[OLD_SPAM, SPAM], SPAM],
  [[SPAM], SPAM],
])('a labeler that lists %j reads the name that it knows', (known, name) => {
  expect(reasonTypeFor(SPAM, labeler('a', ...known))).toBe(name)
})

test('what was typed outlives a change of mind, and "something else" needs no reason', () => {
  const {categories, otherOption} = useReportOptions()
  const typed = reducer(initialState, {type: 'setDetails', details: 'Look here'})
  const other = reducer(typed, {type: 'selectCategory', option: categories.at(-1)!, otherOption})
  expect(other).toMatchObject({activeStepIndex1: 3, selectedOption: otherOption})
  const sent = reducer(other, {type: 'selectLabeler', labeler: labeler('a')})
  expect(sent).toMatchObject({activeStepIndex1: 4, detailsOpen: true})
  expect(reducer(sent, {type: 'clearCategory'})).toEqual({
    ...initialState,
    details: 'Look here',
  })
})
