import {render, screen} from '@testing-library/react'
import {Text, View} from 'react-native'
import {expect, test} from 'vitest'
import {createPortalGroup} from './Portal'

const a = createPortalGroup()
const b = createPortalGroup()

test('a portal’s children are shown by the outlet of its nearest provider, as long as it is mounted', () => {
  const page = (open: boolean) => (
    <a.Provider>
      <b.Provider>
        <View testID="outer">
          <a.Outlet />
        </View>
        <View testID="other">
          <b.Outlet />
        </View>
        <a.Portal>
          <Text>far</Text>
        </a.Portal>
        <b.Portal>
          <Text>other</Text>
        </b.Portal>
        <a.Provider>
          {open && (
            <a.Portal>
              <Text>near</Text>
            </a.Portal>
          )}
          <View testID="inner">
            <a.Outlet />
          </View>
        </a.Provider>
      </b.Provider>
    </a.Provider>
  )
  const view = render(page(true))
  const shown = () => ['outer', 'inner', 'other'].map(id => screen.getByTestId(id).textContent)
  expect(shown()).toEqual(['far', 'near', 'other'])
  view.rerender(page(false))
  expect(shown()).toEqual(['far', '', 'other'])
})
