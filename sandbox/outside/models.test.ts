/*
 * Starts a whole sandbox and downloads each listed model in two ranges, to check its length and
 * digest against the manifest.
 */
import {createHash} from 'node:crypto'
import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../server'

/**
 * Port 0 lets the system pick a free port.
 */
const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())

test('models are as their list says, all but one, and go on from any byte', async () => {
  const {models} = await (await fetch(sandbox.settings.MODEL_MANIFEST_URL)).json()
  const isTrue = await Promise.all(
    models.map(async ({url, bytes, sha256}: {url: string; bytes: number; sha256: string}) => {
      const rest = await fetch(url, {headers: {range: 'bytes=1000-'}})
      const begin = await fetch(url, {headers: {range: 'bytes=0-999'}})
      // Of 300000 bytes, a range from 1000 on leaves 299000.
      expect([rest.status, rest.headers.get('content-length')]).toEqual([206, `${bytes - 1000}`])
      const file = Buffer.concat(
        await Promise.all([begin, rest].map(async one => Buffer.from(await one.arrayBuffer()))),
      )
      return createHash('sha256').update(file).digest('hex') === sha256
    }),
  )
  // Promise.all keeps the manifest's order, in which the spoilt model comes last.
  expect(isTrue).toEqual([true, true, true, false])
})
