/*
 * Renders Separator after each letter of a short string, one letter standing for one rule, and
 * checks the joined text in both reading directions.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {KitDirection} from '@/components/kit/direction'
import {Separator} from './WhoCanReply'

afterEach(cleanup)
// The catalogue is empty, so the English source text is what gets rendered.
i18n.loadAndActivate({locale: 'en', messages: {}})

test.each([
  [false, 'ab', 'a and b'],
  [false, 'abc', 'a, b, and c'],
  // The Arabic word is written onto the next one.
  [true, 'ab', 'a andb'],
  [true, 'abc', 'a، b، andc'],
])('from right to left %s, the rules %s are joined', (rtl, rules, joined) => {
  const {container} = render(
    <I18nProvider i18n={i18n}>
      <KitDirection rtl={rtl}>
        {[...rules].map((rule, i) => (
          <span key={rule}>
            {rule}
            <Separator i={i} length={rules.length} />
          </span>
        ))}
      </KitDirection>
    </I18nProvider>,
  )
  // textContent runs all nested elements together, so a missing or doubled space in the separator
  // shows up here.
  expect(container.textContent).toBe(joined)
})
