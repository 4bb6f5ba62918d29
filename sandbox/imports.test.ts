import {createRequire} from 'node:module'
import {expect, test} from 'vitest'

const {build}: typeof import('esbuild') = createRequire(import.meta.url)('esbuild')

/** What reads the phone, its settings or its language as soon as it is loaded. */
const phone = ['env', 'locale', 'logger', 'storage', 'components', 'screens', 'view']

test('the sandbox runs in plain Node: nothing that it loads of the app leads to the phone', async () => {
  const {metafile} = await build({
    entryPoints: ['sandbox/main.ts'],
    bundle: true,
    write: false,
    metafile: true,
    packages: 'external',
    external: phone.flatMap(folder => [`@/${folder}`, `@/${folder}/*`]),
    platform: 'node',
    format: 'esm',
  })
  const loaded = Object.entries(metafile.inputs)
  expect(loaded.map(([file]) => file)).toContain('sandbox/server.ts')
  const wrong = loaded.flatMap(([file, {imports}]) =>
    imports
      .filter(({path}) => /^@\/|^(@?react|@?expo|@lingui)\b/.test(path))
      .map(({path}) => `${file} loads ${path}`),
  )
  expect(wrong).toEqual([])
})
