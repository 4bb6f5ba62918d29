import {expect, test} from 'vitest'
import {emailCodeOf} from './links'

test.each([
  ['mirvak://intent/verify-email?code=ABCDE-FGH23', 'ABCDE-FGH23'],
  ['https://mirvak.test/intent/verify-email?x=1&code=%20ABCDE-FGH23', 'ABCDE-FGH23'],
  ['mirvak://intent/verify-email', undefined],
  ['mirvak://intent/compose?code=ABCDE-FGH23', undefined],
  ['https://evil.example/intent/verify-email?code=ABCDE-FGH23', undefined],
  [null, undefined],
])('the link %s brings the code %s', (link, code) => {
  expect(emailCodeOf(link)).toBe(code)
})
