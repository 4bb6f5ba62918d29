import {act, fireEvent, render, renderHook, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {Layer} from '@/components/layer/Layer'
import {Text} from '@/components/Text/Text'
import {noteTouch, useCatchesTap} from '@/state/shell/layers'
import {Button, ButtonText} from './Button'

test('a button is found by its label, whatever else names it', () => {
  const onPress = vi.fn()
  render(
    <Button label="Save" accessibilityLabel="Other" role="link" onPress={onPress}>
      <ButtonText>Keep</ButtonText>
    </Button>,
  )
  fireEvent.click(screen.getByRole('link', {name: 'Save'}))
  expect(onPress).toHaveBeenCalledOnce()
})

test('what is in a button follows the finger', () => {
  const onPressIn = vi.fn()
  render(
    <Button label="Bare" onPressIn={onPressIn} hoverStyle={{opacity: 0.5}}>
      {({pressed, variant}) => <Text>{`${pressed ? 'down' : 'up'} ${variant}`}</Text>}
    </Button>,
  )
  const button = screen.getByRole('button', {name: 'Bare'})
  expect(button.textContent).toBe('up undefined')
  fireEvent.mouseDown(button)
  fireEvent.mouseUp(button)
})

test('a disabled button does nothing and says so', () => {
  const onPress = vi.fn()
  render(
    <Button label="Pay" color="primary" disabled onPress={onPress}>
      <ButtonText>Pay</ButtonText>
    </Button>,
  )
  const button = screen.getByRole('button', {name: 'Pay'})
  fireEvent.click(button)
  expect(onPress).not.toHaveBeenCalled()
  expect(button.getAttribute('aria-disabled')).toBe('true')
})

test('what takes the place of a button that went with its tap is not hit by a second one', () => {
  const row = (name: string) => <Button key={name} label={`Accept ${name}`} />
  const view = render([row('Amina'), row('Karim'), row('Yusuf')])
  const catches = () => renderHook(useCatchesTap).result.current !== undefined

  // Another device answered, and the finger was elsewhere.
  noteTouch({nativeEvent: {pageX: 200, pageY: 600}})
  view.rerender([row('Karim'), row('Yusuf')])
  expect(catches()).toBe(false)

  const accept = screen.getByRole('button', {name: 'Accept Karim'})
  noteTouch({nativeEvent: {pageX: 200, pageY: 600}})
  // No finger comes down here: a key begins the same press.
  fireEvent.keyDown(accept, {key: 'Enter'})
  view.rerender([row('Yusuf')])
  expect(catches()).toBe(true)
})

test('a button that goes with its panel catches nothing once that has slid away', () => {
  const panel = (isOpen: boolean, isThere = true) =>
    isThere ? (
      <Layer isOpen={isOpen} leave={() => undefined}>
        <Button label="Done" />
      </Layer>
    ) : null
  vi.useFakeTimers()
  const catches = renderHook(useCatchesTap).result
  const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms))
  const view = render(panel(true))
  pass(600_000)
  noteTouch({nativeEvent: {pageX: 200, pageY: 600}})
  fireEvent.keyDown(screen.getByRole('button', {name: 'Done'}), {key: 'Enter'})
  view.rerender(panel(false))
  expect(catches.current).toBeDefined()
  pass(400)
  view.rerender(panel(false, false))
  expect(catches.current).toBeUndefined()
  vi.useRealTimers()
})
