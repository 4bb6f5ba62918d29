import {readFile} from 'node:fs/promises'
import {fileURLToPath} from 'node:url'
import {transformAsync} from '@babel/core'
import {build} from 'esbuild'
import type {Page} from 'playwright-core'

/** Without the phone's own modules, which the browser's drawings ask for by name alone. */
const PHONE = `export * from 'react-native-web'
export const TurboModuleRegistry = {get: () => null, getEnforcing: () => ({})}
export const codegenNativeComponent = () => 'div'`

/** As the app's own build has it: without its worklets nothing moves, and nothing is drawn anew in vain. */
async function compiled(path: string): Promise<string> {
  const result = await transformAsync(await readFile(path, 'utf8'), {
    filename: path,
    babelrc: false,
    configFile: false,
    parserOpts: {plugins: path.endsWith('x') ? ['typescript', 'jsx'] : ['typescript']},
    plugins: ['babel-plugin-react-compiler', 'react-native-worklets/plugin'],
  })
  return result?.code ?? ''
}

/** Shows a page that is made of the app's own parts, and of nothing else of it. */
export async function showBundle(page: Page, entry: URL) {
  const {outputFiles} = await build({
    entryPoints: [fileURLToPath(entry)],
    bundle: true,
    minify: true,
    write: false,
    jsx: 'automatic',
    loader: {'.js': 'jsx', '.webp': 'dataurl'},
    alias: {'@react-native/assets-registry/registry': 'react-native-web/asset-registry'},
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.json'],
    mainFields: ['browser', 'module', 'main'],
    define: {
      'process.env.NODE_ENV': '"production"',
      'process.env.EXPO_OS': '"web"',
      'process.env': '{}',
      __DEV__: 'false',
      global: 'globalThis',
    },
    plugins: [
      {
        name: 'phone',
        setup({onResolve, onLoad}) {
          onResolve({filter: /^react-native$/}, () => ({path: 'phone', namespace: 'phone'}))
          onLoad({filter: /./, namespace: 'phone'}, () => ({
            contents: PHONE,
            resolveDir: fileURLToPath(new URL('.', import.meta.url)),
          }))
          onLoad({filter: /\.tsx?$/}, async ({path}) =>
            path.includes('/node_modules/')
              ? undefined
              : {contents: await compiled(path), loader: path.endsWith('x') ? 'tsx' : 'ts'},
          )
          // English stands in the code.
          onLoad({filter: /\.po$/}, () => ({contents: 'export const messages = {}'}))
        },
      },
    ],
  })
  await page.setContent(
    `<!doctype html><meta name="viewport" content="width=device-width,initial-scale=1">
    <style>html,body,#root{height:100%;margin:0;overflow:clip}#root{display:flex}</style>
    <div id="root"></div>`,
  )
  await page.addScriptTag({content: outputFiles[0].text})
  await page.waitForTimeout(500)
}
