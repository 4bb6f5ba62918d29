import {expect, test} from 'vitest'
import {STATUS_FILL} from '@/components/theme'
import {canSend, draftOf, inputOf, isAhead, timesFor} from './plan-draft'
import {getStatusColor} from './status'

const now = new Date(2026, 2, 12, 21, 50)
const at = (day: number, hour: number, minute = 0) =>
  new Date(2026, 2, day, hour, minute).toISOString()

test('a new plan begins with a time that is still to come', () => {
  expect(draftOf({}, now)).toMatchObject({day: '2026-03-12', time: '22:00:00'})
  expect(draftOf({day: '2026-03-14'}, now)).toMatchObject({day: '2026-03-14', time: '09:00:00'})
  const midnight = new Date(2026, 2, 12, 23, 45)
  expect(draftOf({}, midnight)).toMatchObject({day: '2026-03-13', time: '09:00:00'})
})

test('a plan keeps its own minute, and one that has passed gets the next time', () => {
  const kept = draftOf({post: {text: 'Tea', scheduled_at: at(13, 8, 10)}}, now)
  expect(kept).toMatchObject({text: 'Tea', day: '2026-03-13', time: '08:10:00'})
  expect(timesFor(kept.day, kept.time, now).slice(16, 19)).toEqual([
    '08:00:00',
    '08:10:00',
    '08:30:00',
  ])
  expect(inputOf(kept, 'draft').scheduled_at).toBe(at(13, 8, 10))
  const failed = draftOf({post: {text: 'Tea', scheduled_at: at(12, 8)}}, now)
  expect(failed).toMatchObject({day: '2026-03-12', time: '22:00:00'})
})

test('a draft keeps the time that the form shows, as a planned post does', () => {
  const draft = {...draftOf({}, now), text: ' Tea '}
  for (const status of ['draft', 'scheduled'] as const)
    expect(inputOf(draft, status)).toEqual({text: 'Tea', status, scheduled_at: at(12, 22)})
})

test('a post needs a minute, some words, and room for them with its links in short', () => {
  const ten = {day: '2026-03-12', time: '22:00:00'}
  expect(isAhead(ten, new Date(2026, 2, 12, 21, 59))).toBe(true)
  expect(isAhead(ten, new Date(2026, 2, 12, 21, 59, 1))).toBe(false)
  const link = `https://example.com/${'a'.repeat(200)}`
  const cases = [' ', 'a'.repeat(300), 'a'.repeat(301), `${'a'.repeat(200)} ${link}`]
  expect(cases.map(canSend)).toEqual([false, true, false, true])
})

test('what is cancelled and what is new here share a ground, and differ in their grey', () => {
  expect(getStatusColor('failed', STATUS_FILL).text).toBe(STATUS_FILL.danger)
  expect(['cancelled', 'paused', 'toString'].map(one => getStatusColor(one, STATUS_FILL))).toEqual([
    {bg: '#00000010', text: '#999'},
    ...Array(2).fill({bg: '#00000010', text: '#666'}),
  ])
})
