import {expect, test} from 'vitest'
import type {InterpretedLabelValueDefinition} from '@/atproto/moderation/types'
import {getModerationCauseKey, isJustAMute, unique} from '@/lib/moderation/causes'
import {getDefinition, getLabelStrings} from '@/lib/moderation/labels'

const labeler = 'did:plc:labeler'
const label = (val: string, did = labeler) =>
  ({type: 'label', label: {val}, source: {type: 'labeler', did}}) as never
const mute = {type: 'muted', source: {type: 'user'}} as never

test('causes that say the same are shown once', () => {
  const causes = [label('spam'), label('spam'), label('spam', 'did:plc:two'), mute]
  expect(causes.filter(unique).map(getModerationCauseKey)).toEqual([
    'label:spam:did:plc:labeler',
    'label:spam:did:plc:two',
    'muted:user',
  ])
})

test.each([
  ['a mute', [mute], [mute], true],
  ['a mute and a label', [mute, label('spam')], [mute], false],
  ['a mute and a warning', [mute], [label('!warn'), mute], false],
  ['nothing', [], [], false],
])('whether %s is just a mute', (_, filters, blurs, expected) => {
  expect(isJustAMute({filters, blurs})).toBe(expected)
})

const own = (identifier: string, langs: string[]) =>
  ({
    identifier,
    definedBy: labeler,
    severity: 'alert',
    locales: langs.map(lang => ({lang, name: `${identifier} ${lang}`, description: ''})),
  }) as never as InterpretedLabelValueDefinition

test.each([
  ['en-GB', 'rude en'],
  ['fr', 'rude fr'],
  ['de', 'rude fr'],
])('a label speaks the language %s as far as its labeler does', (locale, name) => {
  expect(getLabelStrings(locale, {}, own('rude', ['fr', 'en'])).name).toBe(name)
})

test('nobody redefines the common labels, and an unknown one neither hides nor warns', () => {
  const defs = {[labeler]: [own('!hide', ['en']), own('rude', ['en'])]}
  const find = (val: string, src = labeler) => getDefinition(defs, {val, src})
  expect(find('!hide').definedBy).toBeUndefined()
  expect(find('rude').severity).toBe('alert')
  expect(find('rude', 'did:plc:two')).toMatchObject({severity: 'none', defaultSetting: 'ignore'})
  expect(getLabelStrings('en', {}, find('toString')).description).toBe('Labeled "toString"')
})
