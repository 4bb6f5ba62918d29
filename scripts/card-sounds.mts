/**
 * Makes the sounds of the card tables in `assets/sounds/mariass/`, equally loud:
 * `node --import tsx scripts/card-sounds.mts [name …]`.
 */
import {writeFile} from 'node:fs/promises'
import {BAND, CARDS} from './voz-art/card-sounds'
import {level} from './voz-art/level'
import {openSoundStudio} from './voz-art/sound'
import {openStudio} from './voz-art/studio'

const LUFS = -22

const asked = process.argv.slice(2)
const studio = await openStudio()
const band = await openSoundStudio(studio.page)
const sounds = {
  ...CARDS,
  ...Object.fromEntries(Object.entries(BAND).map(([name, tune]) => [name, () => band.play(tune)])),
}
for (const [name, make] of Object.entries(sounds)) {
  if (asked.length && !asked.includes(name)) continue
  // Noise is harder to pack than strings.
  const bytes = await band.pack([level(await make(), LUFS)], name in CARDS ? 160_000 : 96_000)
  await writeFile(`assets/sounds/mariass/${name}.m4a`, bytes)
  console.log(`${name}: ${(bytes.length / 1024).toFixed(1)} KB`)
}
band.close()
await studio.close()
