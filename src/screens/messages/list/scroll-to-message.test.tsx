/*
 * Checks the search for a message that is not loaded yet, against a made-up history that grows by
 * one message with each fetch. The hook has to go on fetching until the message turns up, the
 * history ends or a fetch brings nothing more. Success shows as a highlighted row key, failure as
 * the words of a toast.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, renderHook, waitFor} from '@testing-library/react'
import {type PropsWithChildren, useState} from 'react'
import {beforeEach, expect, test, vi} from 'vitest'
import type {ConvoItem} from '@/lib/messages/items'
import {useScrollToMessage} from './useScrollToMessage'

/**
 * `vi.mock` is lifted above the imports, so the array that it writes to has to be lifted too.
 */
const told = vi.hoisted(() => [] as string[])
vi.mock('@/components/Toast', () => ({show: (words: string) => told.push(words)}))

i18n.loadAndActivate({locale: 'en', messages: {}})
const Words = ({children}: PropsWithChildren) => <I18nProvider i18n={i18n}>{children}</I18nProvider>

beforeEach(() => {
  // Emptied in place, as the mock holds this very array; words left from one test could satisfy
  // the next.
  told.length = 0
})

const rowOf = (page: number) =>
  ({type: 'message', key: `row ${page}`, message: {id: `${page}`}}) as ConvoItem

/** One message a page, of which there are so many. The network goes after some. */
function open({pages, reach = pages}: {pages: number; reach?: number}) {
  return renderHook(
    () => {
      const [read, setRead] = useState(1)
      return useScrollToMessage({current: null} as never, {
        backend: 'own',
        isActive: true,
        isFetchingHistory: false,
        items: Array.from({length: read}, (_, page) => rowOf(page)),
        historyFrom: read < pages ? `${read}` : null,
        // With 9 pages and a reach of 4, `read` stops at 4 while `historyFrom` still promises
        // more. With 3 pages it becomes null at the third.
        fetchMessageHistory: async () => setRead(now => Math.min(now + 1, reach)),
      })
    },
    {wrapper: Words},
  )
}

test('a message thirty pages back is found', async () => {
  const {result} = open({pages: 60})
  // Page numbers start at 0, so '30' is there only after thirty fetches. The promise is left
  // alone, and `waitFor` watches the outcome.
  act(() => void result.current.scrollToMessage('30'))
  await waitFor(() => expect(result.current.highlighted).toBe('row 30'), {timeout: 5000})
})

test.each([
  ['the history has ended', {pages: 3}, /can’t be found any more/],
  ['the network has gone', {pages: 9, reach: 4}, /can’t reach the network/],
])('why one is not found: %s', async (_, history, words) => {
  const {result} = open(history)
  act(() => void result.current.scrollToMessage('none'))
  await waitFor(() => expect(told.at(-1)).toMatch(words), {timeout: 4000})
})
