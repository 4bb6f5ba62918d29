/**
 * Draws the pictures of Voz into assets/sig/ and makes its sounds in assets/sounds/sig/, in the tests'
 * browser: light, grain and shadow cost the phone nothing there. It reads from the app's own modules
 * where holes lie and how pieces stand. With names ("board-sand-12 win-music") it makes only those.
 */
import {mkdir, writeFile} from 'node:fs/promises'
import {dirname} from 'node:path'
import {ART_HOLES, boardArt} from '../src/lib/sig/look/board-art'
import {pieceFoot, STICK_ASPECT} from '../src/lib/sig/look/pieces'
import {boardShot} from './voz-art/board'
import {openSoundStudio} from './voz-art/sound'
import {openStudio, type Shot} from './voz-art/studio'
import {cupShot, pieceShots, stickShot} from './voz-art/things'
import {drum, sting, winMusic} from './voz-art/tunes'

const {twigs, shells, dung} = pieceShots(kind => pieceFoot(kind, 'sand'))
const pictures: Record<string, Shot> = {
  'piece-twigs': twigs,
  'piece-shells': shells,
  'piece-dung': dung,
  'stick-bare': stickShot(true, STICK_ASPECT),
  'stick-painted': stickShot(false, STICK_ASPECT),
  trophy: cupShot,
}
for (const kind of ['sand', 'wood'] as const) {
  for (const holes of ART_HOLES) {
    pictures[`board-${kind}-${holes}`] = boardShot(boardArt(holes, kind), kind)
  }
}

const asked = process.argv.slice(2)
const wanted = (name: string) => !asked.length || asked.some(word => name.startsWith(word))

const studio = await openStudio()
for (const [name, shot] of Object.entries(pictures)) {
  if (!wanted(name)) continue
  const picture = await studio.draw(shot)
  const quality = name.startsWith('board') ? 66 : 86
  await save(
    `assets/sig/${name}.webp`,
    await picture.webp({quality, alphaQuality: 80, effort: 6, smartSubsample: true}).toBuffer(),
  )
}

const tunes = Object.entries({'win-music': winMusic, sting, drum}).filter(([name]) => wanted(name))
if (tunes.length) {
  const band = await openSoundStudio(studio.page)
  for (const [name, tune] of tunes) {
    await save(`assets/sounds/sig/${name}.m4a`, await band.play(tune))
  }
  band.close()
}
await studio.close()

async function save(file: string, bytes: Uint8Array) {
  await mkdir(dirname(file), {recursive: true})
  await writeFile(file, bytes)
  console.log(`${file}: ${Math.ceil(bytes.length / 1024)} KB`)
}
