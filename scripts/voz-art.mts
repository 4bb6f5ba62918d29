/**
 * Draws the pictures of Voz into assets/sig/ and makes its sounds in assets/sounds/sig/, in the tests'
 * browser: light, grain and shadow cost the phone nothing there. It reads from the app's own modules
 * where holes lie and how pieces stand. With names ("board-sand-12 win-music") it makes only those.
 */
import {mkdir, writeFile} from 'node:fs/promises'
import {dirname} from 'node:path'
import sharp, {type Sharp} from 'sharp'
import {ART_HOLES, boardArt} from '../src/lib/voz/look/board-art'
import {pieceFoot, STICK_ASPECT} from '../src/lib/voz/look/pieces'
import {FACE, FIGURE, REACH, SCENE_12} from '../src/lib/voz/look/scene-12'
import {boardShot} from './voz-art/board'
import {CLIPS, FACES, REST} from './voz-art/figure'
import {sceneShot} from './voz-art/scene'
import {openSoundStudio, press} from './voz-art/sound'
import {openStudio, type Shot} from './voz-art/studio'
import {cupShot, pieceShots, SHADOWS, shadowSvg, stickShot} from './voz-art/things'
import {drum, sting, winMusic} from './voz-art/tunes'

/**
 * One set of pieces is drawn, with the foot that `pieceFoot` gives for sand; no piece here is
 * drawn with a foot for wood.
 */
const {twigs, shells, dung} = pieceShots(kind => pieceFoot(kind, 'sand'))
/**
 * Each key is two things at once: the path below assets/sig/ without its ending, and what the
 * words of the command line are compared with.
 */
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

pictures['scene-12'] = sceneShot(SCENE_12, REST)
for (const [face, pose] of Object.entries(FACES)) {
  pictures[`figure/${face}`] = sceneShot(SCENE_12, pose, FACE)
}
for (const [action, poses] of Object.entries(CLIPS)) {
  // These two actions are framed by `REACH`, the others by `FIGURE`. Poses count from 0, so the
  // first of a throw is figure/throw-0.
  const part = action === 'throw' || action === 'move' ? REACH : FIGURE
  for (const [i, pose] of poses.entries()) {
    pictures[`figure/${action}-${i}`] = sceneShot(SCENE_12, pose, part, 750)
  }
}

const asked = process.argv.slice(2)
/**
 * A word matches the beginning of a name: "board-sand" makes that board with every number of
 * holes, "figure/throw" each pose of the throw. Without words everything is made.
 */
const wanted = (name: string) => !asked.length || asked.some(word => name.startsWith(word))

/**
 * Opened even when only sounds are asked for, since the sound studio works in this studio's page.
 */
const studio = await openStudio()
for (const [name, shot] of Object.entries(pictures)) {
  if (!wanted(name)) continue
  const drawn = await studio.draw(shot)
  const picture = name.startsWith('board') ? await calmEdges(drawn) : drawn
  const quality = shot.relief ? 62 : 86
  const options = {quality, alphaQuality: 80, effort: 6, smartSubsample: true}
  await save(`assets/sig/${name}.webp`, await picture.webp(options).toBuffer())
}

// These need no studio: sharp turns the SVG into pixels itself.
for (const [name, shadow] of Object.entries(SHADOWS)) {
  if (!wanted(name)) continue
  const picture = sharp(Buffer.from(shadowSvg(shadow)))
  await save(`assets/sig/${name}.webp`, await picture.webp({quality: 60}).toBuffer())
}

/**
 * Chosen beforehand, so that no sound studio opens when no tune is wanted.
 */
const tunes = Object.entries({'win-music': winMusic, sting, drum}).filter(([name]) => wanted(name))
if (tunes.length) {
  const band = await openSoundStudio(studio.page)
  for (const [name, tune] of tunes) {
    await save(
      `assets/sounds/sig/${name}.m4a`,
      await band.pack(press(await band.play(tune)), 128_000),
    )
  }
  band.close()
}
await studio.close()

/** The grain of a soft edge takes half as much room as the whole picture, and nobody sees it. */
async function calmEdges(picture: Sharp) {
  // Sharp adds each step to the object it is called on. Without the clone, the colours below would
  // be read from the blurred alpha channel instead of the picture.
  const {data, info} = await picture
    .clone()
    .extractChannel(3)
    .blur(3)
    .raw()
    .toBuffer({resolveWithObject: true})
  const {width, height} = info
  const colours = await picture.removeAlpha().raw().toBuffer()
  // Raw bytes carry no size, so it is given again for both; neither the blur nor taking away the
  // alpha changes it.
  return sharp(colours, {raw: {width, height, channels: 3}}).joinChannel(data, {
    raw: {width, height, channels: 1},
  })
}

async function save(file: string, bytes: Uint8Array) {
  // A name such as figure/throw-0 needs a folder below assets/sig/.
  await mkdir(dirname(file), {recursive: true})
  await writeFile(file, bytes)
  console.log(`${file}: ${Math.ceil(bytes.length / 1024)} KB`)
}
