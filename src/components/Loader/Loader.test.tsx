import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {Loader} from './Loader'
import {useTurningSlot} from './turning'

afterEach(cleanup)

const Slot = ({wants = true}: {wants?: boolean}) => (useTurningSlot(wants) ? 'turns ' : 'rests ')

const slots = (ids: number[]) => ids.map(id => <Slot key={id} />)
const count = (text: string | null, word: string) => (text ?? '').split(word).length - 1

test('twelve loaders turn; the thirteenth starts when one before it leaves', () => {
  const ids = Array.from({length: 13}, (_, id) => id)
  const {container, rerender} = render(slots(ids))
  expect(count(container.textContent, 'turns')).toBe(12)
  expect(container.textContent?.endsWith('rests ')).toBe(true)
  rerender(slots(ids.slice(1)))
  expect(count(container.textContent, 'turns')).toBe(12)
  expect(container.textContent).not.toContain('rests')
})

test('a loader that may not move takes nobody’s place', () => {
  const {container} = render([<Slot key="still" wants={false} />, ...slots([0, 1])])
  expect(container.textContent).toBe('rests turns turns ')
})

test('a loader tells that it is busy, in the size asked for', () => {
  render(<Loader size={12} />)
  const loader = screen.getByRole('progressbar')
  expect([loader.style.width, loader.style.height]).toEqual(['12px', '12px'])
  expect(loader.getAttribute('aria-busy')).toBe('true')
})
