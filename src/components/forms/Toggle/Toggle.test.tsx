import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {themes} from '@/components/theme'
import * as Toggle from '.'

afterEach(cleanup)

type GroupProps = Partial<Parameters<typeof Toggle.Group>[0]>

interface OwnerProps extends GroupProps {
  start: string[]
  heard: (values: string[]) => void
}

/** It adopts what the group tells. */
function Owner({start, heard, ...props}: OwnerProps) {
  const [values, setValues] = useState(start)
  const onChange = (next: string[]) => {
    heard(next)
    setValues(next)
  }
  return (
    <Toggle.Group label="Delivery" {...props} values={values} onChange={onChange}>
      {['a', 'b', 'c', 'd'].map(name => (
        <Toggle.Item key={name} name={name} label={name}>
          <Toggle.Checkbox />
        </Toggle.Item>
      ))}
    </Toggle.Group>
  )
}

function show(start: string[], props: GroupProps = {}) {
  const heard = vi.fn()
  render(<Owner start={start} heard={heard} {...props} />)
  return heard
}

const press = (name: string) => fireEvent.click(screen.getByLabelText(name))
const isDisabled = (name: string) =>
  screen.getByLabelText(name).getAttribute('aria-disabled') === 'true'

test('a checkbox is added at the end and taken out from where it is', () => {
  const heard = show(['c', 'a'])
  press('b')
  press('a')
  expect(heard.mock.calls).toEqual([[['c', 'a', 'b']], [['c', 'b']]])
})

test('of a radio group one holds, whatever it was given', () => {
  const heard = show(['b', 'c'], {type: 'radio'})
  const checked = () =>
    screen.getAllByRole('radio', {checked: true}).map(item => item.getAttribute('aria-label'))
  expect(screen.getByRole('radiogroup', {name: 'Delivery'})).toBeTruthy()
  expect(checked()).toEqual(['b'])
  press('d')
  expect(heard).toHaveBeenCalledWith(['d'])
  expect(checked()).toEqual(['d'])
})

test('with the most chosen, the others wait until one is given up', () => {
  show(['a', 'b', 'c'], {maxSelections: 3})
  expect(['a', 'b', 'c', 'd'].map(isDisabled)).toEqual([false, false, false, true])
  press('a')
  expect(isDisabled('d')).toBe(false)
})

test('an item by itself follows its own value', () => {
  const onChange = vi.fn()
  render(<Toggle.Item name="x" label="Alone" value onChange={onChange} type="switch" />)
  fireEvent.click(screen.getByRole('switch', {name: 'Alone', checked: true}))
  expect(onChange).toHaveBeenCalledWith(false)
})

test('the colours of a mark follow its state, the later ones first', () => {
  const theme = themes.light
  const {palette} = theme
  const state = {theme, hovered: true, selected: true, disabled: false, isInvalid: true}
  const last = (of: object[]) => Object.assign({}, ...of).backgroundColor
  const invalid = Toggle.createSharedToggleStyles(state)
  expect([last(invalid.baseStyles), last(invalid.baseHoverStyles)]).toEqual([
    palette.negative_500,
    palette.negative_400,
  ])
  const disabled = Toggle.createSharedToggleStyles({...state, disabled: true})
  expect([last(disabled.baseStyles), disabled.baseHoverStyles]).toEqual([palette.primary_100, []])
})
