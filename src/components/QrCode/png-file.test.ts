import {expect, test, vi} from 'vitest'

const written = vi.hoisted(() => [] as string[])
vi.mock('expo-file-system', () => ({
  Paths: {cache: 'file:///cache'},
  File: class {
    uri: string
    constructor(folder: string, name: string) {
      this.uri = `${folder}/${name}`
    }
    async write(base64: string) {
      // The picture lands a timer turn later, so without the `await` in `savePng` the list would
      // still be empty when it is compared.
      await new Promise(done => setTimeout(done))
      written.push(base64)
    }
  },
}))

test('a picture is whole when its path is given', async () => {
  const {savePng}: typeof import('./png-file') = await import('./png-file.ts' as string)
  expect([await savePng('code', 'iVBO'), ...written]).toEqual(['/cache/code.png', 'iVBO'])
})
