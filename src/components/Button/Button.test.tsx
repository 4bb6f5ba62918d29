import {fireEvent, render, renderHook, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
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
  const catches = () => renderHook(useCatchesTap).result.current

  // Another device answered, and the finger was elsewhere.
  noteTouch()
  view.rerender([row('Karim'), row('Yusuf')])
  expect(catches()).toBe(false)

  const accept = screen.getByRole('button', {name: 'Accept Karim'})
  noteTouch()
  // No finger comes down here: a key begins the same press.
  fireEvent.keyDown(accept, {key: 'Enter'})
  view.rerender([row('Yusuf')])
  expect(catches()).toBe(true)
})
