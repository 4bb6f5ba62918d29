/*
 * Checks which choices the reader gets before a post is deleted, depending on the product that the
 * cache holds for it. The notice and the deletion are mocked, so only the question itself is
 * tested.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClientProvider} from '@tanstack/react-query'
import {renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {queryClient} from '@/state/queries/client'
import type {NoticeRequest} from '@/state/shell/notices'
import {productByPostKey} from '@/state/shop/queries/product-by-post'

/**
 * `vi.mock` is moved above the imports, so the function its factory uses has to be hoisted too. It
 * answers "keep", which ends the hook before anything is deleted.
 */
const showNotice = vi.hoisted(() => vi.fn(async (_: NoticeRequest) => 'keep'))
vi.mock('@/state/shell/notices', () => ({showNotice}))
vi.mock('./queries/delete', () => ({usePostDeleteMutation: () => ({mutateAsync: vi.fn()})}))

const {useDeletePost} = await import('./useDeletePost')

i18n.loadAndActivate({locale: 'en', messages: {}})
// Clears the calls but keeps the answer, so `calls[0]` belongs to the current test.
afterEach(() => showNotice.mockClear())

const App = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>
    <I18nProvider i18n={i18n}>{children}</I18nProvider>
  </QueryClientProvider>
)

const OWN = 'did:plc:amina'
const URI = `at://${OWN}/app.zudi.feed.post/1`
const bowl = {id: 'bowl', title: 'Bowl', status: 'active', sellerDid: OWN, postUri: URI}

// Each later row breaks one of the three conditions for an announced thing: status, address or
// seller. Only the first keeps them all and gets "end".
test.each([
  ['announces', {}, ['end', 'delete', 'keep']],
  ['announced, and that is sold no more', {status: 'archived'}, ['delete', 'keep']],
  ['only leads to', {postUri: `${URI}2`}, ['delete', 'keep']],
  ['recommends, of somebody else’s', {sellerDid: 'did:plc:omar'}, ['delete', 'keep']],
])('who deletes a post is asked about the thing that it %s', async (_, of, keys) => {
  queryClient.setQueryData(productByPostKey(URI), {...bowl, ...of})
  const post = {uri: URI, author: {did: OWN}} as PostView
  const {result} = renderHook(() => useDeletePost(post), {wrapper: App})
  await result.current()
  expect(showNotice.mock.calls[0]![0].actions.map(({key}) => key)).toEqual(keys)
})
