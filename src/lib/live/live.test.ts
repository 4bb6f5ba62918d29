import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {displayDuration} from '@/lib/bookings/durations'
import {liveLink} from './link'
import {getLiveServiceNames} from './services'

i18n.loadAndActivate({locale: 'en', messages: {}})

test.each([
  [0, '0 minutes'],
  [45, '45 minutes'],
  [60, '1 hour'],
  [89.6, '1 hour and 30 minutes'],
])('%s minutes in words', (minutes, words) => {
  expect(displayDuration(i18n, minutes)).toBe(words)
})

test('each service is named once, and one without a name by its address', () => {
  const hosts = new Set(['www.twitch.tv', 'twitch.tv', 'live.example', 'youtu.be'])
  expect(getLiveServiceNames(hosts)).toEqual({
    names: ['Twitch', 'live.example', 'YouTube'],
    formatted: 'Twitch, live.example, YouTube',
  })
})

test('a link tells what is known of the live', () => {
  expect(liveLink('7')).toMatch(/\/live\/7$/)
  expect(liveLink('7', undefined, 'did:plc:a')).toMatch(/\/live\/7\?broadcasterDid=did%3Aplc%3Aa$/)
  expect(liveLink('7', 'r 1', 'did:plc:a')).toMatch(/\?roomId=r%201&broadcasterDid=did%3Aplc%3Aa$/)
})
