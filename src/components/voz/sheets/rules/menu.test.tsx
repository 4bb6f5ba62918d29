/*
 * Tests the menu sheet as a player meets it: which switches appear for each kind of table, that a
 * switch reaches the settings store, and that the rules page leads back to the menu. `Menu` plays
 * the part of the owner and keeps the open page in state, while `open` wraps it in the providers
 * it runs under. A last table of cases pins down the invisible marks that `throwName` puts around
 * a name.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {type ComponentProps, useState} from 'react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterEach, expect, test} from 'vitest'
import {Outlet, Provider} from '@/components/Portal/Portal'
import {rulesFor} from '@/lib/voz/engine/rules'
import {SafeAreaProvider} from '@/platform/safe-area'
import {getSigSettings} from '@/state/voz/settings'
import {type MoundPage, MoundSheet} from './MoundSheet'
import {throwName} from './throws'

afterEach(cleanup)
// The catalogue is empty, so the English texts of the source are what the tests find on screen.
i18n.loadAndActivate({locale: 'en', messages: {}})

type More = Partial<ComponentProps<typeof MoundSheet>>

/**
 * `more` is spread last, so a test can add props such as `onNewGame` or replace the defaults.
 */
function Menu(more: More) {
  const [page, setPage] = useState<MoundPage | null>('menu')
  return (
    <MoundSheet
      page={page}
      rules={rulesFor('tagant', {edition: 2, oct31: true, sharib: true})}
      onPage={setPage}
      onClose={() => setPage(null)}
      {...more}
    />
  )
}

const open = (more: More) =>
  render(
    <GestureHandlerRootView>
      <I18nProvider i18n={i18n}>
        <SafeAreaProvider>
          <Provider>
            <Menu {...more} />
            <Outlet />
          </Provider>
        </SafeAreaProvider>
      </I18nProvider>
    </GestureHandlerRootView>,
  )

/**
 * Returns the test ids in the order of the document, so the comparison below checks the order of
 * the switches as well as their presence.
 */
const switches = () => screen.getAllByRole('switch').map(one => one.getAttribute('data-testid'))

// None of these cases passes `onNewGame`, which is why the row for a new game must be missing each
// time.
test.each<[string, More, string[]]>([
  ['against the house', {}, ['Sound', 'AutoMove', 'AutoThrow']],
  ['on a shared phone', {passing: true}, ['Sound', 'AutoMove', 'AutoThrow', 'ShowTurn']],
  ['at an online table', {online: true}, ['Sound']],
])('what can be set while one plays %s', (_, more, names) => {
  open(more)
  expect(switches()).toEqual(names.map(name => `sigMenu${name}`))
  expect(screen.queryByTestId('sigMenuNew')).toBeNull()
})

test('a switch counts at once, and the rules lead back to the menu', () => {
  open({onNewGame() {}})
  // Read before the click instead of assuming a default, so the test holds whatever is stored.
  // Comparing the whole object also proves that the other settings stayed as they were.
  const before = getSigSettings()
  fireEvent.click(screen.getByTestId('sigMenuAutoThrow'))
  expect(getSigSettings()).toEqual({...before, autoThrow: !before.autoThrow})

  fireEvent.click(screen.getByTestId('sigMenuRules'))
  expect(screen.getByTestId('sigRules').textContent).toContain('Take all the pieces')
  fireEvent.click(screen.getByRole('button', {name: 'Back'}))
  expect(screen.getByTestId('sigMenuNew')).toBeTruthy()
  // The menu is the first page, so the way back has to vanish along with the rules.
  expect(screen.queryByRole('button', {name: 'Back'})).toBeNull()
})

// A name for a line read from the left gets U+200E in front and is wrapped in the isolates U+2068
// and U+2069. Its exclamation mark stays outside them, so it follows the name in the direction of
// the line. With `plain` no marks are added.
test.each([
  ['حمار!', false, '\u200E\u2068حمار\u2069!  Donkey'],
  ['3 · 5 · 6', false, '\u200E\u20683 · 5 · 6\u2069  Donkey'],
  ['حمار!', true, 'حمار!  Donkey'],
])('the name of a throw stays whole in a line: %s, %s', (name, plain, line) =>
  expect(throwName(name, 'Donkey', plain)).toBe(line),
)
