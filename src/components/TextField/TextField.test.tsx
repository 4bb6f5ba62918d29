import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {createRef} from 'react'
import type {TextInputInstance} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {themes} from '@/components/theme'
import * as TextField from '.'
import {chromeLook} from './look'

afterEach(cleanup)

test('an input without a root hands on everything it was given', () => {
  const inputRef = createRef<TextInputInstance>()
  const heard = vi.fn()
  render(
    <TextField.Input
      label="Name"
      placeholder=""
      inputRef={inputRef}
      onFocus={() => heard('focus')}
      onBlur={() => heard('blur')}
      style={{minHeight: 77}}
    />,
  )
  const input = screen.getByLabelText<HTMLInputElement>('Name')
  fireEvent.focus(input)
  fireEvent.blur(input)
  expect(heard.mock.calls).toEqual([['focus'], ['blur']])
  expect(inputRef.current).toBe(input)
  expect([input.placeholder, input.style.minHeight]).toEqual(['Name', '77px'])
})

test('a placeholder can be left out', () => {
  render(<TextField.Input label="Name" placeholder={null} />)
  expect(screen.getByLabelText<HTMLInputElement>('Name').placeholder).toBe('')
})

const {palette} = themes.light
test.each([
  ['default', {focused: true, invalid: true}, palette.negative_500],
  ['default', {focused: false, invalid: true}, palette.negative_300],
  ['default', {focused: true, invalid: false}, palette.primary_500],
  ['kit', {focused: true, invalid: false}, palette.primary_500],
  ['kit', {focused: true, invalid: true}, palette.negative_600],
] as const)('the %s look with %o has a border of its own', (chrome, state, borderColor) => {
  const look = Object.assign({}, ...chromeLook(themes.light, chrome, {hovered: false, ...state}))
  expect(look.borderColor).toBe(borderColor)
})
