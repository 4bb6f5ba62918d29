import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {afterEach, expect, test} from 'vitest'
import * as SegmentedControl from '.'

afterEach(cleanup)

function Orders({type}: {type?: 'radio' | 'tabs'}) {
  const [value, setValue] = useState('sent')
  return (
    <SegmentedControl.Root label="Orders" type={type} value={value} onChange={setValue}>
      {['sent', 'received'].map(name => (
        <SegmentedControl.Item key={name} value={name} label={name}>
          <SegmentedControl.ItemText>{name}</SegmentedControl.ItemText>
        </SegmentedControl.Item>
      ))}
    </SegmentedControl.Root>
  )
}

test('one option holds, as a choice or as a tab', () => {
  const {rerender} = render(<Orders />)
  expect(screen.getByRole('radiogroup', {name: 'Orders'})).toBeTruthy()
  fireEvent.click(screen.getByRole('radio', {name: 'received'}))
  expect(screen.getAllByRole('radio', {checked: true})).toHaveLength(1)
  rerender(<Orders type="tabs" />)
  expect(screen.getByRole('tablist', {name: 'Orders'})).toBeTruthy()
  expect(screen.getByRole('tab', {selected: true}).textContent).toBe('received')
})

test('an option’s text has no place elsewhere', () => {
  expect(() => render(<SegmentedControl.ItemText>Sent</SegmentedControl.ItemText>)).toThrow(
    'SegmentedControl.ItemText must be used within a SegmentedControl.Item',
  )
})
