import {expect, test, vi} from 'vitest'
import {browserStorage} from '@/platform/browser-storage'
import {get, type SessionAccount} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'
import {becomeSeller, sellerRecord} from './seller-record'

const be = (did?: string) => currentAccount.set(did ? ({did} as SessionAccount) : undefined)

test('whether one sells belongs to an account, and comes back with it', async () => {
  be('did:plc:amina')
  await becomeSeller()
  expect(sellerRecord()).toEqual({role: 'seller', deferred: false, permanentlyDeferred: false})
  be('did:plc:zineb')
  expect(get('sellerOnboarding')).toBeUndefined()
  be()
  be('did:plc:amina')
  expect(sellerRecord().role).toBe('seller')
})

test('on a full phone everybody can sign in, and nobody has the record of another one', async () => {
  be('did:plc:amina')
  await becomeSeller()
  const full = vi.spyOn(browserStorage, 'setItem').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  be('did:plc:lea')
  expect(sellerRecord().role).toBe('none')
  full.mockRestore()
})
