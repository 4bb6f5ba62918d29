/**
 * What a frame of the game of pillars costs on the phone's script engine, beside the drawing of forty plain
 * things: everything is in view, and the surface does nothing.
 */
import {onPhoneEngine} from './phone/engine'
import {silentSurface} from './phone/silent-surface'

/**
 * Timed frames for each of the two tasks. `time` runs a task 30 times before its clock starts, so
 * that first-time work stays out of the average.
 */
const FRAMES = 600
/**
 * A limit on a ratio, not on milliseconds: both sides are timed on the same engine, so the speed
 * of the machine largely cancels out.
 */
const MOST = 2

/**
 * The engine gets this as text: only `FRAMES` and the source of `silentSurface` are filled in from
 * here. Two runs are played until 24 have landed, one to become the ghost and one to be drawn. Six
 * tier events arrive together at frames 1, 31, 61 and so on, so the average includes them. `drawn`
 * is divided by `frames`, which counts the 30 untimed turns as well, because `draws` does too.
 */
const script = `
  globalThis.performance = globalThis.performance || {now: () => Date.now()}
  globalThis.console = globalThis.console || {log() {}, warn() {}, error() {}}
  const {BoxGeometry, Mesh, MeshBasicMaterial, PerspectiveCamera, Scene} = require('three')
  const {DrellinRun, ticksToCentre} = require('./src/lib/drellin/run')
  const {Ghost} = require('./src/lib/drellin/ghost')
  const {finalRecording} = require('./src/lib/drellin/results')
  const {INK} = require('./src/screens/drellin/driver/scene/colors')
  const {openPicture} = require('./src/screens/drellin/driver/scene/picture')

  const {context, draws} = (${silentSurface})()

  const play = (run, each) => {
    while (run.landed < 24) {
      if (run.lockT === 0 && ticksToCentre(run, 60) === 0) run.input('tap')
      run.step()
      if (each) each()
    }
  }
  const picture = openPicture(context)
  const {scene} = picture
  const best = new DrellinRun(20)
  play(best)
  const run = new DrellinRun(20)
  play(run)
  run.drain()
  scene.setRun(run)
  scene.setGhost(new Ghost(finalRecording(best)))
  const point = run.anchor

  const time = task => {
    for (let i = 0; i < 30; i++) task()
    const from = Date.now()
    for (let i = 0; i < ${FRAMES}; i++) task()
    return (Date.now() - from) / ${FRAMES}
  }
  const before = draws()
  let frames = 0
  const game = time(() => {
    frames++
    if (frames % 30 === 1) {
      for (let i = 0; i < 6; i++) scene.onEvents([{type: 'tier', from: 3, to: 4}])
    }
    run.update(1 / 60)
    run.drain()
    scene.render(1 / 60, true)
  })
  const drawn = (draws() - before) / frames

  const plain = new Scene()
  const camera = new PerspectiveCamera(60, 0.5, 0.1, 100)
  camera.position.z = 20
  for (let i = 0; i < 40; i++) {
    const thing = new Mesh(new BoxGeometry(), new MeshBasicMaterial())
    thing.position.x = i / 10 - 2
    plain.add(thing)
  }
  const things = time(() => scene.renderer.render(plain, camera))
  print(JSON.stringify({game, things, drawn}))
`

/**
 * The names must be those in the JSON that the script prints: the compiler can't look into its
 * text.
 */
const {game, things, drawn} = onPhoneEngine<{game: number; things: number; drawn: number}>(script)
/**
 * A game frame of 3 ms against 2 ms for the things gives 1.5 and passes; 5 ms gives 2.5 and fails.
 */
const share = game / things
console.log(
  `a frame ${game.toFixed(2)} ms in ${drawn.toFixed(0)} draws; forty plain things ${things.toFixed(2)} ms`,
)
console.log(`${share.toFixed(2)} times as long (at most ${MOST})`)
if (share > MOST) process.exitCode = 1
