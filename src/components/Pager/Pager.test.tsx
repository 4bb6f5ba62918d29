/*
 * Checks which pages a screen reader can reach as the pager is told to turn, loses pages or gets a
 * stray scroll event. `Row` draws up to three pages, and `heard` lists those not hidden.
 */
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {createRef} from 'react'
import {afterEach, expect, test} from 'vitest'
import {Text} from '@/components/Text/Text'
import {Pager, type PagerHandle, usePagerDrag} from './Pager'

afterEach(cleanup)

const WORDS = ['Posts', 'Media', 'Shop']

function Row({
  ref,
  count = 3,
  readsAll,
}: {
  ref?: React.Ref<PagerHandle>
  count?: number
  readsAll?: boolean
}) {
  return (
    <Pager {...usePagerDrag()} ref={ref} readsAll={readsAll} testID="row">
      {WORDS.slice(0, count).map(word => (
        <Text key={word}>{word}</Text>
      ))}
    </Pager>
  )
}

/**
 * Hidden pages stay in the document, so finding the word is not enough: its ancestors are checked
 * too.
 */
const heard = () =>
  WORDS.filter(word => {
    const page = screen.queryByText(word)
    return page && !page.closest('[aria-hidden="true"]')
  })

test('a screen reader finds the page in front alone, and each picture of a row', () => {
  const pager = createRef<PagerHandle>()
  const view = render(<Row ref={pager} />)
  expect(heard()).toEqual(['Posts'])
  act(() => pager.current?.setPage(2))
  expect(heard()).toEqual(['Shop'])
  // The one in front can go.
  view.rerender(<Row ref={pager} count={2} />)
  // The front is still page 2, but the last is now 1, and the smaller of the two is shown to the
  // reader.
  expect(heard()).toEqual(['Media'])
  view.rerender(<Row readsAll />)
  expect(heard()).toEqual(WORDS)
})

test('the first page is not left for where a browser shows the row before it is placed', async () => {
  render(<Row />)
  const row = screen.getByTestId('row')
  // Two widths along would be "Shop". The pager still awaits page 0, so it chooses nothing from
  // this event.
  Object.defineProperty(row, 'scrollLeft', {value: innerWidth * 2})
  await act(async () => {
    fireEvent.scroll(row)
    // Gives a late page change time to show; without it the check could pass too early.
    await new Promise(done => setTimeout(done, 200))
  })
  expect(heard()).toEqual(['Posts'])
})
