import {act, cleanup, render, screen} from '@testing-library/react'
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
    <Pager {...usePagerDrag()} ref={ref} readsAll={readsAll}>
      {WORDS.slice(0, count).map(word => (
        <Text key={word}>{word}</Text>
      ))}
    </Pager>
  )
}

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
  expect(heard()).toEqual(['Media'])
  view.rerender(<Row readsAll />)
  expect(heard()).toEqual(WORDS)
})
