import {expect, test} from 'vitest'
import {namesInCache} from '@/platform/cached-files'
import {forgetRegister} from './distribution/api/kept'
import {keepForOthers} from './files-for-others'

test('the files of a register go with it', async () => {
  await keepForOthers('people.csv', 'Amina;0612345678')
  expect(await namesInCache('for-other-apps')).toEqual(['people.csv'])
  forgetRegister('did:plc:agent')
  await expect.poll(() => namesInCache('for-other-apps')).toBeUndefined()
})
