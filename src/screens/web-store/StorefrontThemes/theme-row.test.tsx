/*
 * Renders a theme row with three kinds of `updatedAt` and reads the date back from the name of its
 * button.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {render, screen} from '@testing-library/react'
import {expect, test} from 'vitest'
import {ThemeRow} from './ThemeRow'

i18n.loadAndActivate({locale: 'en', messages: {}})
const press = () => {}
const deeds = {onActivate: press, onLook: press, onCopy: press, onDelete: press}

test.each([
  ['2026-03-05T12:00:00Z', /^Clay, Changed on .*5/],
  ['1772712000000', 'Clay'],
  [undefined, 'Clay'],
])('a look that was changed at %s stands there', (updatedAt, told) => {
  const theme = {id: 'clay', name: 'Clay', isActive: false, globalSettings: {}, updatedAt}
  const {unmount} = render(
    <I18nProvider i18n={i18n}>
      <ThemeRow theme={theme} isBusy={false} {...deeds} />
    </I18nProvider>,
  )
  // A plain string must match the whole name, so 'Clay' also proves that no comma or date trails
  // behind it.
  expect(screen.getByRole('button', {name: told})).toBeTruthy()
  unmount()
})
