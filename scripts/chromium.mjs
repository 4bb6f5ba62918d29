/** The browser that the flows and pictures are made with: one on this machine, installed if need be. */
import {existsSync} from 'node:fs'
import {delimiter, join} from 'node:path'
import {run} from './run.mjs'

/** Without a window of its own, whose parts a whole browser loads for every new page. */
const SHELL = 'chromium-headless-shell'
const names = [
  ...[SHELL, 'chromium', 'chromium-browser'],
  ...['google-chrome', 'google-chrome-stable', 'chrome'],
]

export function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH
  const folders = (process.env.PATH ?? '').split(delimiter)
  const mac = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'
  return [...folders.flatMap(folder => names.map(name => join(folder, name))), mac].find(existsSync)
}

export async function installChromium() {
  if (findChromium()) return
  if (process.platform === 'linux' && process.getuid?.() === 0) {
    console.log('Installing Chromium …')
    const quiet = {keep: true, env: {DEBIAN_FRONTEND: 'noninteractive'}}
    const fonts = ['fonts-noto-core', 'fonts-noto-color-emoji']
    await run('apt-get', ['update'], quiet)
    const get = browser =>
      run('apt-get', ['install', '-y', '--no-install-recommends', browser, ...fonts], quiet)
    let {code, output} = await get(SHELL)
    if (code !== 0) ({code, output} = await get('chromium'))
    if (code === 0 && findChromium()) return
    console.error(output)
  }
  console.error('The browser flows need Chromium: install it, or name it in CHROMIUM_PATH.')
  process.exit(1)
}
