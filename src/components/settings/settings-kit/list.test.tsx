import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {Text} from '@/components/Text/Text'
import {Group, Item, ItemText} from './list'

afterEach(cleanup)

test('what names a group stands in its head, and each row decides for itself whether it warns', () => {
  render(
    <Group destructive>
      <Text>Below</Text>
      <ItemText>Delete</ItemText>
      <Item destructive={false}>
        <ItemText>Keep</ItemText>
      </Item>
    </Group>,
  )
  const [warning, plain, below] = ['Delete', 'Keep', 'Below'].map(words => screen.getByText(words))
  expect(warning!.compareDocumentPosition(below!)).toBe(Node.DOCUMENT_POSITION_FOLLOWING)
  expect(getComputedStyle(plain!).color).toBe(getComputedStyle(below!).color)
  expect(getComputedStyle(warning!).color).not.toBe(getComputedStyle(plain!).color)
})
