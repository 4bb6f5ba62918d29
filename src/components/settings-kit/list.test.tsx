/*
 * Renders the parts of a settings list into a DOM and checks where titles land, which row decides
 * a warning colour, how presses arrive and how rows mirror. Colours and insets are read as
 * computed styles, so the tests hold to what is seen and not to how it is styled.
 */
import {cleanup, render, screen, within} from '@testing-library/react'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {KitDirection} from '@/components/kit/direction'
import {themes} from '@/components/theme'
import {SettingsRow} from '.'
import {BadgeText, Group, Item, ItemText, PressableItem} from './list'

afterEach(cleanup)

const colorOf = (text: string) => getComputedStyle(screen.getByText(text)).color

/**
 * Computed styles report colours as rgb(), while the theme's are written in hex. Two digits are
 * read at 1, 3 and 5, so “#161823” becomes “rgb(22, 24, 35)”. Only the six-digit form works.
 */
function rgb(hex: string) {
  const [r, g, b] = [1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16))
  return `rgb(${r}, ${g}, ${b})`
}

test('a group lifts its title out of wherever it stands, and leaves the controls', () => {
  const title: ReactNode = <ItemText>Sounds</ItemText>
  render(
    <>
      <View testID="alone">{title}</View>
      <Group>
        <View testID="deep">
          <ItemText>Alerts</ItemText>
          <BadgeText>on</BadgeText>
        </View>
      </Group>
    </>,
  )
  expect(within(screen.getByTestId('alone')).queryByText('Sounds')).toBeTruthy()
  // The title is written inside the deep view, yet must not be found there; the badge beside it
  // must be.
  expect(within(screen.getByTestId('deep')).queryByText('Alerts')).toBeNull()
  expect(within(screen.getByTestId('deep')).queryByText('on')).toBeTruthy()
  const [head, body] = [screen.getByText('Alerts'), screen.getByText('on')]
  // An exact match: if the title's element contained the badge, a further bit would be set and
  // this would fail.
  expect(head.compareDocumentPosition(body)).toBe(Node.DOCUMENT_POSITION_FOLLOWING)
})

test('the nearest row that says so decides whether a text warns', () => {
  render(
    <Group destructive>
      <ItemText>Group</ItemText>
      <Item>
        <ItemText>Inherits</ItemText>
      </Item>
      <Item destructive={false}>
        <ItemText>Calm</ItemText>
      </Item>
    </Group>,
  )
  const {palette, atoms} = themes.light
  // “Inherits” stands in a row that says nothing, so the group's warning reaches it. “Calm” stands
  // in one that says false, which must count as an answer and not as silence.
  expect(['Group', 'Inherits', 'Calm'].map(colorOf)).toEqual([
    rgb(palette.negative_500),
    rgb(palette.negative_500),
    rgb(atoms.text.color),
  ])
})

test('a row that is pressed takes plain children and such that follow the finger', () => {
  const onPress = vi.fn()
  render(
    <>
      <PressableItem label="Plain" onPress={onPress}>
        <ItemText>Plain</ItemText>
      </PressableItem>
      <PressableItem label="Follows" onPress={onPress}>
        {({pressed}) => <ItemText>{pressed ? 'down' : 'up'}</ItemText>}
      </PressableItem>
    </>,
  )
  screen.getByRole('button', {name: 'Plain'}).click()
  screen.getByRole('button', {name: 'Follows'}).click()
  expect(onPress).toHaveBeenCalledTimes(2)
  // click() alone sends no pointer down, so the child function is seen at rest.
  expect(screen.getByText('up')).toBeTruthy()
})

test('rows and insets are mirrored', () => {
  // Draws the same row in one direction and clears it away, so that the second call finds a single
  // “in”.
  const look = (rtl: boolean) => {
    render(
      <KitDirection rtl={rtl}>
        <Item iconInset>
          <View testID="in" />
        </Item>
      </KitDirection>,
    )
    const item = screen.getByTestId('in').parentElement as HTMLElement
    // Copied out before the cleanup, because a computed style is live and would lose its values
    // with the element.
    const {flexDirection, paddingLeft, paddingRight} = getComputedStyle(item)
    cleanup()
    return [flexDirection, paddingLeft, paddingRight]
  }
  // The icon's inset adds 32 to the plain 20 on the side where reading begins: left at first,
  // right once mirrored.
  expect(look(false)).toEqual(['row', '52px', '20px'])
  expect(look(true)).toEqual(['row-reverse', '20px', '52px'])
})

test('a row that leads nowhere is no button', () => {
  render(
    <>
      <SettingsRow title="Version" subtitle="1.0" />
      <SettingsRow title="Terms" onPress={vi.fn()} />
    </>,
  )
  // Comparing the whole list proves both halves: “Terms” is a button, and “Version”, which has no
  // onPress, is none.
  expect(screen.getAllByRole('button').map(button => button.textContent)).toEqual(['Terms'])
})
