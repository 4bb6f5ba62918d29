/*
 * Holds the fonts in the app's configuration against the names in the page's font module, which it
 * reads as text.
 */
import {existsSync, readFileSync} from 'node:fs'
import {expect, test} from 'vitest'
import config from '../../app.config'

test('the build holds every face that the code names', () => {
  const [, options] = config.plugins!.find(([name]) => name === 'expo-font') as [string, never]
  const {fonts} = (options as {android: {fonts: Record<string, never>[]}}).android
  const page = readFileSync('src/platform/faces.web.ts', 'utf8')
  // Finds quoted keys such as `'Inter-Bold': `; the import paths have no colon behind them and
  // stay out.
  const named = [...page.matchAll(/'([\w-]+)': /g)].map(([, name]) => name)
  expect(fonts.map(({fontFamily}) => fontFamily).sort()).toEqual(named.sort())
  const paths = fonts.flatMap(({fontDefinitions}) => fontDefinitions as {path: string}[])
  expect(paths.filter(({path}) => !existsSync(path))).toEqual([])
})
