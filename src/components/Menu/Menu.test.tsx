import {i18n} from '@lingui/core'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {Fragment, type ReactNode} from 'react'
import {Pressable, Text} from 'react-native'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import {SheetStage} from '@/components/BottomSheet/testing'
import * as Menu from '.'

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
afterEach(cleanup)

const show = (view: ReactNode) => render(<SheetStage>{view}</SheetStage>)

const Trigger = () => (
  <Menu.Trigger label="More">{({props}) => <Pressable {...props} />}</Menu.Trigger>
)

test('an item closes the menu and acts then; a disabled one does neither', async () => {
  const onPress = vi.fn(() => screen.queryByRole('dialog'))
  const never = vi.fn()
  show(
    <Menu.Root>
      <Trigger />
      <Menu.Outer>
        <Menu.Item label="Report" onPress={onPress}>
          <Menu.ItemText>Report</Menu.ItemText>
        </Menu.Item>
        <Menu.Item label="Mute" onPress={never} disabled>
          <Menu.ItemText style={{color: 'red'}}>Mute</Menu.ItemText>
        </Menu.Item>
      </Menu.Outer>
    </Menu.Root>,
  )
  fireEvent.click(screen.getByLabelText('More'))
  expect(screen.queryByText('Cancel')).toBeNull()
  expect(screen.getByText('Mute').style.color).not.toBe('red')
  fireEvent.click(screen.getByLabelText('Mute'))
  fireEvent.click(screen.getByLabelText('Report'))
  await waitFor(() => expect(onPress).toHaveReturnedWith(null))
  expect(never).not.toHaveBeenCalled()
})

test('another surface can show a menu’s items: then it closes, and they act', () => {
  const log: string[] = []
  const control = {
    id: 'island',
    ref: {current: {open() {}, close() {}}},
    isOpen: true,
    open() {},
    close(then?: () => void) {
      log.push('island closed')
      then?.()
    },
  }
  show(
    <Menu.IslandEmbedContext.Provider value>
      <Menu.Root control={control}>
        <Menu.Outer showCancel>
          <Menu.Item label="Save" onPress={() => log.push('saved')} />
        </Menu.Outer>
      </Menu.Root>
    </Menu.IslandEmbedContext.Provider>,
  )
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(screen.queryByText('Cancel')).toBeNull()
  fireEvent.click(screen.getByLabelText('Save'))
  expect(log).toEqual(['island closed', 'saved'])
})

test('a group shows its items alone, parted by lines, without styles of their own', () => {
  show(
    <Menu.Root>
      <Menu.IslandEmbedContext.Provider value>
        <Menu.Group style={{width: 300}}>
          <Text>lost</Text>
          <Menu.Item label="one" style={{borderRadius: 30}} />
          {[
            <Menu.ContainerItem key="two">
              <Text>two</Text>
            </Menu.ContainerItem>,
          ]}
          <Fragment key="more">
            <Menu.Item label="three" />
          </Fragment>
          <Fragment key="last">
            <Menu.Item label="four" />
          </Fragment>
        </Menu.Group>
      </Menu.IslandEmbedContext.Provider>
    </Menu.Root>,
  )
  const one = screen.getByLabelText('one')
  expect(screen.queryByText(/lost/)).toBeNull()
  expect(one.parentElement?.children).toHaveLength(4 + 3)
  expect(one.style.borderRadius || getComputedStyle(one).borderTopLeftRadius).toBe('0px')
})
