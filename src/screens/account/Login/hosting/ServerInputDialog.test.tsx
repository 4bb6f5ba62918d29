/*
 * Checks which address the dialog reports when it closes. The real sheet is replaced by a plain
 * view that draws its content at once and hands its onClose to the tests, which call it in place
 * of a user closing the sheet.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {ServerInputDialog} from './ServerInputDialog'

/**
 * Filled by the mocked Outer on render, so it has to be called after render and not before.
 */
let close = () => {}
vi.mock('@/components/Dialog', async () => {
  const {View} = await import('react-native')
  return {
    Outer: ({onClose, children}: {onClose: () => void; children: React.ReactNode}) => {
      close = onClose
      return <View>{children}</View>
    },
    ScrollableInner: View,
    Handle: () => null,
    useDialogContext: () => ({close}),
  }
})
i18n.loadAndActivate({locale: 'en', messages: {}})

/** Opens the dialog while a service is in force, and closes it after the given steps. */
function choose(chosen: string, steps: () => void = () => {}) {
  const onSelect = vi.fn()
  render(
    <I18nProvider i18n={i18n}>
      <ServerInputDialog control={{} as never} chosen={chosen} onSelect={onSelect} />
    </I18nProvider>,
  )
  steps()
  close()
  // Each call has one argument, so the flat list holds one address per call, and comparing it also
  // proves that onSelect ran just once.
  return onSelect.mock.calls.flat()
}
const type = (value: string) =>
  fireEvent.change(screen.getByTestId('customServerTextInput'), {target: {value}})

afterEach(cleanup)

test('a look into the dialog changes nothing', () => {
  expect(choose(MIRVAK_SERVICE)).toEqual([MIRVAK_SERVICE])
  cleanup()
  // The service of a saved account, which nobody typed.
  expect(choose('https://pds.example')).toEqual(['https://pds.example'])
})

test('the address in the field is the choice, and an empty field means the own service', () => {
  expect(choose(MIRVAK_SERVICE, () => type(' PDS.example '))).toEqual(['https://pds.example'])
  // Without this the first dialog would still be on the page, and getByTestId fails when it finds
  // two fields.
  cleanup()
  expect(choose('https://pds.example', () => type('  '))).toEqual([MIRVAK_SERVICE])
})
