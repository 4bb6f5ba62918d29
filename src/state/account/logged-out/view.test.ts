import {renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import type {SessionAccount} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'
import {activeStarterPack} from './starter-pack'
import {inviteWithStarterPack, useLoggedOutView} from './view'

test('only a guest whom a starter pack has led here is asked to join', () => {
  const pack = {uri: 'at://did:plc:abc/app.zudi.graph.starterpack/3k'}
  const member = {did: 'did:plc:amina'} as SessionAccount
  const asked = (led?: typeof pack, account?: SessionAccount) => {
    activeStarterPack.set(led)
    currentAccount.set(account)
    inviteWithStarterPack()
    return renderHook(useLoggedOutView).result.current
  }
  expect(asked().showLoggedOut).toBe(false)
  expect(asked(pack, member).showLoggedOut).toBe(false)
  expect(asked(pack)).toMatchObject({showLoggedOut: true, requestedAccountSwitchTo: 'new'})
})
