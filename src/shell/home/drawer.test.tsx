import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {panelWidth} from '@/components/layer/SidePanel'
import {Text} from '@/components/Text/Text'
import {useIsDrawerOpen, useSetDrawerOpen} from '@/state/shell/drawer/open'
import {DrawerLayout} from './DrawerLayout'
import {DRAWER_CONTENT} from './drawer-content'

afterEach(cleanup)

test('a drawer leaves some of the screen free', () => {
  expect(panelWidth({width: 360, height: 800})).toBe(288)
  expect(panelWidth({width: 1024, height: 1366})).toBe(400)
})

const shell = {setOpen: (_open: boolean) => {}, isOpen: false}
function Shell() {
  shell.setOpen = useSetDrawerOpen()
  shell.isOpen = useIsDrawerOpen()
  return null
}

test('the shell opens the drawer, and a press beside it closes it', async () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  DRAWER_CONTENT['studio-menu'] = () => <Text>Orders</Text>
  render(
    <I18nProvider i18n={i18n}>
      <Shell />
      <DrawerLayout />
    </I18nProvider>,
  )
  act(() => shell.setOpen(true))
  screen.getByText('Orders')
  // Sooner, it would be the second tap of a double tap.
  await new Promise(done => setTimeout(done, 600))
  fireEvent.click(screen.getByLabelText('Close the menu'))
  expect(shell.isOpen).toBe(false)
  await waitFor(() => expect(screen.queryByText('Orders')).toBeNull())
})
