/*
 * Checks that an import whose answer was lost is sent again as the same one, unless that batch has
 * been rolled back since.
 */
import {afterEach, expect, test, vi} from 'vitest'
import type {PeopleImport} from '@/lib/distribution/api/types'
import {account} from '@/storage'
import {sendImport} from './send-import'

const {importPeopleForAgent, listMyImports} = vi.hoisted(() => ({
  importPeopleForAgent: vi.fn(),
  listMyImports: vi.fn(),
}))
vi.mock('@/lib/distribution/api/requests', () => ({importPeopleForAgent, listMyImports}))
afterEach(() => {
  account.removeAll()
  vi.resetAllMocks()
})

const FILE: PeopleImport = {
  targetAgentId: 'a',
  fileName: 'p.csv',
  fileKind: 'csv',
  columnMapping: {},
  rows: [{lastName: 'Haddad'}],
}

test.each([
  ['imported', 'first'],
  ['rolled_back', 'second'],
])('after a lost answer, a file that is %s gives the %s batch', async (status, batchId) => {
  // Plays the backend's memory: a key it has seen gives the same batch again. The first call notes
  // "first" and then loses its answer; only a new key can give "second", which sendImport asks for
  // when the list says "rolled_back".
  const batches = new Map<string, string>()
  importPeopleForAgent.mockImplementation(async ({requestKey}) => {
    const isLost = !batches.size
    if (!batches.has(requestKey)) batches.set(requestKey, isLost ? 'first' : 'second')
    if (isLost) throw {status: 0}
    return {batchId: batches.get(requestKey)}
  })
  listMyImports.mockResolvedValue([{id: 'first', status}])
  await sendImport(FILE, 'digest').catch(() => {})
  expect(await sendImport(FILE, 'digest')).toEqual({batchId})
})
