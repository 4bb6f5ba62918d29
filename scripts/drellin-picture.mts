/**
 * Takes the picture of the game of pillars, for its card: `node --import tsx scripts/drellin-picture.mts`.
 * Run it after its scene has changed.
 */
import {build} from 'esbuild'
import {chromium} from 'playwright-core'
import sharp from 'sharp'
import {findChromium} from '../scripts/chromium.mjs'

const {outputFiles} = await build({
  entryPoints: ['scripts/pictures/drellin-scene.ts'],
  bundle: true,
  write: false,
  format: 'iife',
  tsconfig: 'tsconfig.json',
  logLevel: 'error',
})
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--no-sandbox', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
})
const page = await browser.newPage()
await page.addScriptTag({content: outputFiles[0].text})
const picture: string = await page.evaluate('drawDrellin(1800, 2250)')
await browser.close()
await sharp(Buffer.from(picture.split(',')[1], 'base64'))
  .resize(900, 1125)
  .webp({quality: 86})
  .toFile('assets/games/drellin.webp')
