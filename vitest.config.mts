import {globSync, readFileSync} from 'node:fs'
import {fileURLToPath} from 'node:url'
import {transformAsync} from '@babel/core'
import {lingui} from '@lingui/vite-plugin'
import {defineConfig} from 'vitest/config'

/** The same source transforms that Metro applies: message macros and worklets. */
const appTransforms = {
  name: 'app-transforms',
  enforce: 'pre' as const,
  async transform(code: string, id: string) {
    const [file] = id.split('?')
    if (file.includes('/node_modules/') || !/\.tsx?$/.test(file)) return
    if (!/lingui|worklet|reanimated|gesture/.test(code)) return
    const result = await transformAsync(code, {
      filename: file,
      babelrc: false,
      configFile: false,
      sourceMaps: true,
      parserOpts: {plugins: file.endsWith('x') ? ['typescript', 'jsx'] : ['typescript']},
      plugins: ['@lingui/babel-plugin-lingui-macro', 'react-native-worklets/plugin'],
    })
    return {code: result!.code!, map: result!.map as never}
  },
}

const conditions = ['module', 'browser', 'import', 'default']
const mainFields = ['module', 'browser', 'main']
const shared = {
  plugins: [appTransforms, lingui()],
  define: {__DEV__: 'true', 'process.env.EXPO_OS': '"web"'},
  resolve: {
    alias: [
      {find: /^react-native$/, replacement: 'react-native-web'},
      {
        find: '@react-native/assets-registry/registry',
        replacement: 'react-native-web/asset-registry',
      },
      {find: /^@\//, replacement: fileURLToPath(new URL('./src/', import.meta.url))},
    ],
    extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    mainFields,
    conditions,
  },
  ssr: {resolve: {conditions, mainFields} as never, noExternal: true as const},
}

/** Plain rules run in Node; whatever draws or keeps state runs against a browser's document. */
const plain = ['src/{atproto,env,lib}/**/*.test.ts', 'sandbox/**/*.test.ts', 'scripts/**/*.test.ts']
const having = (words: RegExp) =>
  globSync('{src,sandbox,scripts}/**/*.test.{ts,tsx}').filter(file =>
    words.test(readFileSync(file, 'utf8')),
  )
/** Threads are quicker, but have one time zone: tests that travel are processes. */
const travelling = having(/\bTZ\b/)
const fresh = './test/fresh-modules.js'
const views = {
  environment: 'jsdom',
  environmentOptions: {jsdom: {url: 'http://localhost/'}},
  setupFiles: ['./test/browser-gaps.js', fresh],
  server: {deps: {inline: [/node_modules\/(?!react\/|react-dom\/|scheduler)/]}},
  testTimeout: 60000,
  hookTimeout: 60000,
}

const rules = globSync(plain)
const isView = (file: string) => !rules.includes(file)
/** Files share a few workers, and leave nothing behind in them. */
const unit = (name: string, include: string[], options: object) => ({
  ...shared,
  test: {
    testTimeout: 60000,
    hookTimeout: 60000,
    setupFiles: [fresh],
    ...options,
    name,
    pool: 'threads' as const,
    isolate: false,
    include,
    exclude: travelling,
  },
})

export default defineConfig({
  test: {
    env: {EXPO_PUBLIC_SANDBOX: '1'},
    projects: [
      unit('rules', rules, {environment: 'node'}),
      unit('views', globSync('src/**/*.test.{ts,tsx}').filter(isView), views),
      {...shared, test: {...views, name: 'zones', pool: 'forks', include: travelling}},
      {
        ...shared,
        test: {
          name: 'flows',
          environment: 'node',
          // The sandbox, its pictures and the browser are there for the next file, too.
          isolate: false,
          include: ['e2e/**/*.test.ts'],
          setupFiles: ['./e2e/after-each.ts'],
          testTimeout: 90000,
          hookTimeout: 90000,
          expect: {poll: {timeout: 20000}},
          maxWorkers: 7,
          sequence: {groupOrder: 1},
          // A busy machine can be late once; a fault is there twice.
          retry: 1,
        },
      },
      {
        ...shared,
        test: {
          name: 'phone',
          environment: 'node',
          isolate: false,
          include: ['standin/roads/*.test.ts'],
          // Each look of a road has its own end, far sooner.
          testTimeout: 240000,
          hookTimeout: 90000,
          maxWorkers: 2,
          sequence: {groupOrder: 2},
          // A busy machine can be late once. What the app throws is a fault at once.
          retry: {count: 1, condition: /^(?!The app threw)/},
        },
      },
    ],
  },
})
