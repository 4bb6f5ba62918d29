/**
 * Makes the sounds of the card tables in `assets/sounds/mariass/`, equally loud:
 * `node --import tsx scripts/card-sounds.mts [name …]`.
 */
import {writeFile} from 'node:fs/promises'
import {BAND, CARDS} from './voz-art/card-sounds'
import {level} from './voz-art/level'
import {openSoundStudio, RATE} from './voz-art/sound'
import {openStudio} from './voz-art/studio'

const LUFS = -22
const MOST_BYTES = 39_000
const BITRATES = [80_000, 96_000, 128_000, 160_000, 192_000]

const asked = process.argv.slice(2)
const studio = await openStudio()
const band = await openSoundStudio(studio.page)
const sounds = {
  ...CARDS,
  ...Object.fromEntries(
    Object.entries(BAND).map(([name, tune]) => [name, () => band.play({...tune, byFinger: true})]),
  ),
}
for (const [name, make] of Object.entries(sounds)) {
  if (asked.length && !asked.includes(name)) continue
  const {bytes, fault} = await packTruly(level(await make(), LUFS))
  await writeFile(`assets/sounds/mariass/${name}.m4a`, bytes)
  console.log(`${name}: ${(bytes.length / 1024).toFixed(1)} KB, true to ${fault.toFixed(3)}`)
}
band.close()
await studio.close()

/** The encoder stumbles over the beginning of a sound at one bitrate and not at the next: the truest is kept. */
async function packTruly(sound: Float32Array) {
  const tries = []
  for (const bitrate of BITRATES) {
    const bytes = await band.pack([sound], bitrate)
    if (bytes.length < MOST_BYTES)
      tries.push({bytes, fault: worst(sound, await band.unpack(bytes))})
  }
  return tries.reduce((best, next) => (next.fault < best.fault ? next : best))
}

/** How far two sounds are apart in the 20 ms in which they differ most. */
function worst(sound: Float32Array, packed: Float32Array) {
  const span = 0.02 * RATE
  let most = 0
  for (let start = 0; start < sound.length; start += span) {
    let sum = 0
    for (let i = start; i < Math.min(start + span, sound.length); i++) {
      sum += (sound[i] - packed[i]) ** 2
    }
    most = Math.max(most, sum)
  }
  return Math.sqrt(most / span)
}
