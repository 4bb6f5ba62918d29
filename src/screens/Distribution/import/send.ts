import {importPeopleForAgent} from '@/lib/api/distribution/requests'
import type {PeopleImport} from '@/lib/api/distribution/types'
import {createKeyed} from '@/lib/api/mirvak/commerce/request'
import {keepIntent} from '@/state/kept-intents'

const keep = keepIntent('people import')

/** An import whose answer was lost is sent as the same one. The file's digest stands for its thousands of rows. */
export const sendImport = (file: PeopleImport, digest: string) =>
  createKeyed(importPeopleForAgent, wish => keep({...wish, rows: digest}))(file)
