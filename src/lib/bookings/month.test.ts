import {expect, test} from 'vitest'
import {monthOf, pickDay, type Span, type SpanRules, weeksOf} from './month'

test('a month stands in weeks from Monday to Sunday', () => {
  const june = weeksOf('2025-06-17')
  expect(june[0]).toEqual([null, null, null, null, null, null, '2025-06-01'])
  expect(june.at(-1)).toEqual(['2025-06-30', null, null, null, null, null, null])
  expect(weeksOf('2027-02-01')).toHaveLength(4)
  expect(weeksOf('2025-06-17', 0)[0]?.[0]).toBe('2025-06-01')
  expect([monthOf('2025-01-31', 1), monthOf('2025-01-31', -1)]).toEqual([
    '2025-02-01',
    '2024-12-01',
  ])
})

test('two taps make a span, and no span goes over a full day', () => {
  const full = {isFull: (day: string) => day === '2025-06-07'}
  const [five, six, seven, eight] = [5, 6, 7, 8].map(day => `2025-06-0${day}`)
  const cases: [span: Span, day: string, rules: SpanRules, next: object][] = [
    [{}, five, {unit: 'night'}, {from: five}],
    [{from: five, to: six}, eight, {unit: 'night'}, {from: eight}],
    [{from: six}, five, {unit: 'night'}, {from: five}],
    [{from: five}, five, {unit: 'night'}, {from: five}],
    [{from: five}, five, {unit: 'day'}, {from: five, to: five}],
    // The night of the 7th is another guest's; leaving on that morning is fine.
    [{from: five}, seven, {unit: 'night', ...full}, {from: five, to: seven}],
    [{from: five}, seven, {unit: 'day', ...full}, {from: seven, refusal: 'crosses-full'}],
    [{from: five}, eight, {unit: 'night', ...full}, {from: eight, refusal: 'crosses-full'}],
    [{from: five}, eight, {unit: 'night', mostDays: 3}, {from: five, to: eight}],
    [{from: five}, eight, {unit: 'night', mostDays: 2}, {from: five, refusal: 'too-long'}],
  ]
  for (const [span, day, rules, next] of cases) {
    expect(pickDay(span, day, rules), JSON.stringify([span, day, rules])).toEqual(next)
  }
})
