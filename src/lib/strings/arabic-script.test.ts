import {expect, test} from 'vitest'
import {isNonArabicProfile} from './arabic-script'

test.each([
  [{displayName: 'أمينة', description: 'من الرباط'}, false],
  [{displayName: 'علی', description: 'من الرباط'}, true],
  [{displayName: 'Ali', description: 'Since ۱۴۰۲'}, true],
  [{displayName: 'Ali', description: 'Bread and tea'}, false],
  [{}, false],
])('%o is in the Arabic script and not in Arabic: %s', (profile, expected) => {
  expect(isNonArabicProfile(profile)).toBe(expected)
})
