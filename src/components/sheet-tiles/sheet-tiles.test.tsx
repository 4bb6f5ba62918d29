import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {act} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {KitDirection} from '@/components/kit/direction'
import {SheetChips, SheetGroup} from './rows'
import {Tile, tileWidth} from './Tile'
import {ActionTile, StatusTile} from './tiles'

vi.mock('expo-image', () => ({Image: () => null}))
afterEach(cleanup)
const none = () => {}

test('what is read out is what is to be known, and no more', () => {
  render(
    <>
      <StatusTile label="Orders" state="" tone="positive" onPress={none} />
      <StatusTile label="Rooms" state="2 free" onPress={none} />
      <ActionTile label="Hours" text="Closed today" action="Open" onPress={none} />
      <SheetChips
        chips={[
          {key: 'a', label: 'New', count: 0, onPress: none},
          {key: 'b', label: 'Paid', count: 3, onPress: none},
        ]}
      />
    </>,
  )
  const read = screen.getAllByRole('button').map(button => button.getAttribute('aria-label'))
  expect(read).toEqual(['Orders', 'Rooms, 2 free', 'Hours, Closed today', 'New', 'Paid, 3'])
  expect(screen.getByLabelText('New').textContent).toBe('New')
})

test('a group without rows shows nothing, not even its title', () => {
  const {container} = render(<SheetGroup title="Today">{[null, false, undefined]}</SheetGroup>)
  expect(container.textContent).toBe('')
})

test('a tile acts first, and then tells where it stands', async () => {
  const log: string[] = []
  render(
    <Tile label="Rides" onPress={() => log.push('press')} onMeasure={() => log.push('rect')} />,
  )
  fireEvent.click(screen.getByLabelText('Rides'))
  await act(() => new Promise(done => setTimeout(done, 20)))
  expect(log).toEqual(['press', 'rect'])
})

test('the mark of what waits stands at the end of the line', () => {
  const marks = [false, true].map(rtl => {
    const {container} = render(
      <KitDirection rtl={rtl}>
        <Tile label="Rides" alert onPress={none} />
      </KitDirection>,
    )
    const {left, right} = (
      container.querySelector('[role=button]')!.lastElementChild as HTMLElement
    ).style
    return [left, right]
  })
  expect(marks).toEqual([
    ['', '10px'],
    ['10px', ''],
  ])
})

test.each([
  [0, 2, undefined],
  [352, undefined, undefined],
  [352, 1, 82],
  [352, 2, 172],
  [352, 4, 352],
])('in a row %s wide, a tile over %s columns is %s wide', (row, span, width) => {
  expect(tileWidth(row, span)).toBe(width)
})
