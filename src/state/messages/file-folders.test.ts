import {expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {removeCached} from '@/platform/cached-files'
import {currentAccount} from '@/state/session/current-account'
import './file-folders'

vi.mock('@/platform/cached-files', () => ({removeCached: vi.fn(async () => {})}))

test('files from an earlier run go with their account, too, but not when the app begins', () => {
  resetAccountData({entered: 'did:plc:amina'})
  expect(removeCached).not.toHaveBeenCalled()
  currentAccount.set({did: 'did:plc:amina'} as Parameters<typeof currentAccount.set>[0])
  resetAccountData()
  const folders = vi.mocked(removeCached).mock.calls.map(([folder]) => folder)
  expect(folders).toEqual(['voice-messages', 'chat-videos', 'chat-documents'])
})
