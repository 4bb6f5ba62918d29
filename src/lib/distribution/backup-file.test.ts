/*
 * Checks which texts pass as a backup, how its file is named, and how its counts are summed.
 */
import {expect, test} from 'vitest'
import {backupFileName, parseBackup, sumOf} from './backup-file'

test('a backup is told from any other JSON', () => {
  for (const text of ['{"version":2,"tables":{}}', '{"version":1}', '[]', 'null', '"1"']) {
    expect(parseBackup(text)).toBeUndefined()
  }
  expect(parseBackup('{"version":1,"tables":{}}')).toEqual({version: 1, tables: {}})
  expect(() => parseBackup('Nom;Prénom')).toThrow(SyntaxError)
})

test('its name tells when it was made, and its counts add up', () => {
  // Months count from 0, so 2 is March. Day, hour and minute have one digit here to show that the
  // name pads them.
  const at = new Date(2026, 2, 1, 9, 5)
  expect(backupFileName('backup', at)).toBe('distribution-backup-2026-03-01-0905.json')
  expect(backupFileName('before-delete', at)).toMatch(/^distribution-before-delete-2026/)
  expect([sumOf({people: 1200, agents: 8}), sumOf()]).toEqual([1208, 0])
})
