import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, renderHook, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {readPersonDraft} from '@/state/distribution/person-draft'

const did = 'did:plc:agent'
const create = vi.hoisted(() => vi.fn<() => Promise<unknown>>())
const tell = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/toasts', () => ({showError: tell}))
vi.mock('@/state/distribution/queries/mutations', () => ({
  useSureCreatePerson: () => ({mutateAsync: create}),
}))
vi.mock('@/state/distribution/me', () => ({useDistributionMe: () => ({data: {agent: {id: 'a'}}})}))
vi.mock('@/state/distribution/sync', () => ({syncLocalPeople: vi.fn()}))
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: {did: 'did:plc:agent'}})}))
vi.mock('./useIsOwnAnswer', () => ({useIsOwnAnswer: () => () => true}))

i18n.loadAndActivate({locale: 'en', messages: {}})
const {usePersonForm} = await import('./usePersonForm')
const openForm = () =>
  renderHook(() => usePersonForm(undefined, () => {}), {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  })

/** Leaves the form while its person is being saved, and opens the next one. */
async function leaveWhileSaving(firstName: string) {
  const answer = Promise.withResolvers<unknown>()
  create.mockReturnValueOnce(answer.promise)
  const left = openForm()
  act(() => left.result.current.set({firstName}))
  await waitFor(async () => expect((await readPersonDraft(did))?.form.firstName).toBe(firstName))
  act(() => left.result.current.save())
  left.unmount()
  const {result, unmount} = openForm()
  expect([result.current.isBusy, result.current.form.firstName]).toEqual([true, ''])
  return {answer, next: result, unmount}
}

test('the next person waits for the one on the way, who comes back when that fails', async () => {
  const {answer, next, unmount} = await leaveWhileSaving('Fatima')
  answer.reject(new Error('No room'))
  await waitFor(() => expect(next.current.form.firstName).toBe('Fatima'))
  expect(next.current.isBusy).toBe(false)
  expect(tell).toHaveBeenCalledOnce()
  act(() => next.current.giveUp())
  unmount()
})

test('a saved person takes nothing of the next one along', async () => {
  const {answer, next} = await leaveWhileSaving('Youssef')
  answer.resolve({person: {code: 'P1'}})
  await waitFor(() => expect(next.current.isBusy).toBe(false))
  expect([next.current.form.firstName, await readPersonDraft(did)]).toEqual(['', undefined])
  act(() => next.current.set({firstName: 'Salma'}))
  await waitFor(async () => expect((await readPersonDraft(did))?.form.firstName).toBe('Salma'))
})
