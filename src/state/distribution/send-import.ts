import {createKeyed} from '@/lib/api/mirvak/request'
import {importPeopleForAgent, listMyImports} from '@/lib/distribution/api/requests'
import type {PeopleImport} from '@/lib/distribution/api/types'
import {keepIntent} from '@/state/kept-intents'

const keep = keepIntent('people import')

/** An import whose answer was lost is sent as the same one. The file's digest stands for its thousands of rows. */
export async function sendImport(file: PeopleImport, digest: string) {
  let isAgain = false
  const send = createKeyed(importPeopleForAgent, wish => {
    const intent = keep({...wish, rows: digest})
    isAgain = intent.isAgain
    return intent
  })
  const answer = await send(file)
  return isAgain && (await isRolledBack(answer.batchId)) ? send(file) : answer
}

/** The first one may have been found in the list and taken back since: then this is a new import. */
async function isRolledBack(batchId: string | undefined) {
  const batches = await listMyImports().catch(() => [])
  return batches.some(({id, status}) => id === batchId && status === 'rolled_back')
}
