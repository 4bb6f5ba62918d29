/** Turns drawings (SVG) into pictures, in the browser that the tests use: light, grain and blur are its work. */
import {mkdir, writeFile} from 'node:fs/promises'
import {dirname} from 'node:path'
import {chromium} from 'playwright-core'
import sharp from 'sharp'
import {findChromium} from '../../scripts/chromium.mjs'

export interface Drawing {
  /** Where the picture goes: a `.webp` file. */
  file: string
  /** A whole `<svg>`, with a view box. */
  svg: string
  width: number
  height: number
  quality?: number
}

/** Each drawing is made twice as large and then halved, so that fine lines stay clean. */
export async function drawPictures(drawings: Drawing[]) {
  const browser = await chromium.launch({executablePath: findChromium(), args: ['--no-sandbox']})
  const page = await browser.newPage({deviceScaleFactor: 2})
  for (const {file, svg, width, height, quality = 82} of drawings) {
    await page.setViewportSize({width, height})
    await page.setContent(
      `<style>body{margin:0}svg{display:block;width:${width}px;height:${height}px}</style>${svg}`,
    )
    const drawn = await page.screenshot({omitBackground: true, timeout: 120_000})
    const picture = await sharp(drawn)
      .resize(width, height)
      .webp({quality, alphaQuality: 88, effort: 6, smartSubsample: true})
      .toBuffer()
    await mkdir(dirname(file), {recursive: true})
    await writeFile(file, picture)
    console.log(`${file}: ${Math.ceil(picture.length / 1024)} KB`)
  }
  await browser.close()
}
