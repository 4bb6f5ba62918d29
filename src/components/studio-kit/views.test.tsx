import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {Text} from '@/components/Text/Text'
import {Count} from './Count'
import {Field} from './Field'
import {Loading} from './Loading'
import {DoorPill, PillButton} from './pills'
import {Row} from './Row'
import {SiblingPills} from './SiblingPills'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})
const show = (view: ReactNode) => render(<I18nProvider i18n={i18n}>{view}</I18nProvider>)

test('a badge stops at 99 and says nothing of nothing', () => {
  show(
    <>
      <Count count={100} />
      <Count count={0} />
      <Count count={0} showZero accessibilityLabel="No messages" />
    </>,
  )
  expect(screen.getByLabelText('100 waiting').textContent).toBe('99+')
  expect(screen.getByLabelText('No messages').textContent).toBe('0')
  expect(screen.queryByLabelText('0 waiting')).toBeNull()
})

test('a pill reads out its number once', () => {
  show(
    <>
      <DoorPill label="Messages" count={5} />
      <PillButton role="tab" label="Orders" selected count={3.9} partialCount />
    </>,
  )
  expect(screen.getByRole('button', {name: 'Messages, 5 waiting'})).toBeTruthy()
  const orders = screen.getByRole('tab', {name: 'Orders, at least 3'})
  expect([orders.textContent, orders.getAttribute('aria-selected')]).toEqual(['Orders3+', 'true'])
})

test('a line of a name and its figure is read in one go, and no other line', () => {
  show(
    <>
      <Row title="Total" sum="120 DH" />
      <Row title="Colour" value="Red" trailing={<Text>Change</Text>} />
    </>,
  )
  expect(screen.getByLabelText('Total, 120 DH')).toBeTruthy()
  expect(screen.queryByLabelText('Colour, Red')).toBeNull()
})

test('a row of pills is chosen by touch and by keys', () => {
  const onSelect = vi.fn()
  const items = ['a', 'b', 'c'].map(key => ({key, label: key}))
  show(<SiblingPills items={items} selectedKey="c" onSelect={onSelect} />)
  fireEvent.click(screen.getByRole('tab', {name: 'a'}))
  fireEvent.keyDown(screen.getByRole('tab', {name: 'c'}), {key: 'ArrowRight'})
  fireEvent.keyDown(screen.getByRole('tab', {name: 'c'}), {key: 'ArrowLeft'})
  expect(onSelect.mock.calls).toEqual([['a'], ['b']])
})

test('a search can be cleared, and an error stands in the place of the help', async () => {
  const onChangeText = vi.fn()
  show(
    <>
      <Field kind="search" label="Find" defaultValue="bowl" onChangeText={onChangeText} />
      <Field label="Price" helper="What the buyer pays" error="Too low" />
    </>,
  )
  fireEvent.click(screen.getByRole('button', {name: 'Clear the search'}))
  expect(screen.getByLabelText<HTMLInputElement>('Find').value).toBe('')
  await vi.waitFor(() => expect(onChangeText).toHaveBeenCalledWith(''))
  expect(screen.queryByRole('button', {name: 'Clear the search'})).toBeNull()
  expect(screen.getByText('Too low')).toBeTruthy()
  expect(screen.queryByText('What the buyer pays')).toBeNull()
})

test('what loads is announced once, in the shape of at least one row', () => {
  show(<Loading rows={0} />)
  expect(screen.getByRole('progressbar', {name: 'Loading'}).childElementCount).toBe(1)
})
