/** Runs in a page: a frame of the real game, in the middle of a run among the stars. */
import {DrellinRun, ticksToCentre} from '@/lib/drellin/run'
import {openPicture} from '@/screens/drellin/driver/scene/picture'

const SEED = 21
const LANDINGS = 40

function drawDrellin(width: number, height: number): string {
  const canvas = Object.assign(document.createElement('canvas'), {width, height})
  const context = canvas.getContext('webgl2', {preserveDrawingBuffer: true, alpha: false})!
  const {scene} = openPicture(Object.assign(context, {endFrameEXP() {}}))
  const run = new DrellinRun(SEED)
  scene.setRun(run)
  const frame = () => {
    run.update(1 / 60)
    const events = run.drain()
    if (events.length) scene.onEvents(events)
    scene.render(1 / 60, false)
  }
  while (run.landed < LANDINGS) {
    if (run.phase === 'choice') run.input('ride')
    else if (run.lockT === 0 && ticksToCentre(run, 30) <= 1) run.input('tap')
    frame()
  }
  // Where the light swings out in front, its trail behind it.
  for (let i = 0; i < 17; i++) frame()
  scene.render(0, true)
  return canvas.toDataURL('image/png')
}

Object.assign(globalThis, {drawDrellin})
