import {expect, test} from 'vitest'
import {contradictions, fillKnown, textsOf, typesetFrench} from './catalogues.mjs'

const catalogue = (...entries: string[]) => ['msgid ""\nmsgstr ""', ...entries].join('\n\n')

test('a text on several lines is one, and what is left out counts for nothing', () => {
  const lines = 'msgid ""\n"A long "\n"text"\nmsgstr ""\n"Un texte "\n"long"\n'
  expect(textsOf(catalogue(lines, '#~ msgid "Old"\n#~ msgstr "Vieux"'))).toEqual([
    {context: '', text: 'A long text', translation: 'Un texte long'},
  ])
})

test('two areas may not translate one text in two ways, unless its context tells them apart', () => {
  const command = 'msgid "Go live"\nmsgstr "Passer en direct"'
  const label = 'msgid "Go live"\nmsgstr "En direct"'
  const empty = 'msgid "Go live"\nmsgstr ""'
  const found = (...areas: string[]) =>
    contradictions(areas.map((entry, i) => [`area ${i}`, catalogue(entry)]))
  expect(found(command, command, empty, `msgctxt "label"\n${label}`)).toEqual([])
  expect(found(command, label)).toEqual([
    '"Go live" is "Passer en direct" in area 0, but "En direct" in area 1',
  ])
})

test('a text that moves to another area keeps its translation', () => {
  const old = catalogue('msgid "Price: $1"\nmsgstr "Prix : $1"', 'msgid "Sea"\nmsgstr "Mer"')
  const moved = ['msgid "Price: $1"', 'msgctxt "a"\nmsgid "Sea"', 'msgid "New"']
  const empty = catalogue(...moved.map(text => `${text}\nmsgstr ""`))
  expect(textsOf(fillKnown(empty, [old])).map(({translation}) => translation)).toEqual([
    'Prix : $1',
    '',
    '',
  ])
})

test('no French line begins with a mark', () => {
  const french = catalogue('msgid "a : b"\nmsgstr "« Prêt » : {0} ?"')
  expect(typesetFrench(french)).toBe(
    catalogue('msgid "a : b"\nmsgstr "«\u00a0Prêt\u00a0»\u00a0: {0}\u00a0?"'),
  )
})

test('what a French name may shorten is marked once', () => {
  const marked = typesetFrench('msgid "x de {0}"\nmsgstr "Vue de {0}, monde {1}, ce que {2} dit"')
  expect(marked).toBe(
    'msgid "x de {0}"\nmsgstr "Vue de \u2060{0}, monde {1}, ce que \u2060{2} dit"',
  )
  expect(typesetFrench(marked)).toBe(marked)
})
