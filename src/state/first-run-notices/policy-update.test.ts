import {expect, test} from 'vitest'
import {computeCompletedState, syncCompletedState} from './policy-update'

test.each([
  // record: loaded, completed, being saved; phone → completed, and what is brought in step
  ['the record is still loading', [false, false, false, false], true, []],
  ['nobody has read it', [true, false, false, false], false, []],
  ['read on this phone', [true, false, false, true], true, ['record']],
  ['read elsewhere', [true, true, false, false], true, ['phone']],
  ['being saved', [true, false, true, true], true, []],
  ['read on both sides', [true, true, false, true], true, []],
] as const)('%s', (_, [ready, completed, saving, phone], expected, written) => {
  const facts = {
    nuxIsReady: ready,
    nuxIsCompleted: completed,
    nuxIsOptimisticallyCompleted: saving,
    completedForDevice: phone,
  }
  const log: string[] = []
  syncCompletedState({
    ...facts,
    save: ({id, completed}) => log.push(id === 'PolicyUpdate202508' && completed ? 'record' : id),
    setCompletedForDevice: () => log.push('phone'),
  })
  expect(computeCompletedState(facts)).toBe(expected)
  expect(log).toEqual(written)
})
