import {i18n} from '@lingui/core'
import {renderHook} from '@testing-library/react'
import {beforeAll, expect, test, vi} from 'vitest'
import {mayChangeAccount} from '@/base/account-scope'

const askFirst = vi.hoisted(() => vi.fn(async () => false))
vi.mock('@/state/shell/ask-first', () => ({askFirst}))
const {useAskBeforeChange} = await import('./hold')

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))

test.each([
  ['goes with its page', {isUnsaved: true, waits: false}, [false, false]],
  ['waits for its writer', {isUnsaved: true, waits: true}, [true, false]],
  ['holds nothing', {isUnsaved: false, waits: false}, [true, true]],
])(
  'a form that %s: another account, and a sign-out, go on without a question',
  async (_, form, goesOn) => {
    const {unmount} = renderHook(() => useAskBeforeChange(form.isUnsaved, form.waits))
    expect([await mayChangeAccount(), await mayChangeAccount(true)]).toEqual(goesOn)
    unmount()
    expect(await mayChangeAccount(true)).toBe(true)
  },
)
