/**
 * What waits to be drawn, and whether nobody scrolls there by now. Where somebody does, each gets a frame of its
 * own, so that no frame of the scrolling waits for two.
 */
const waiting = new Map<() => void, () => boolean>()
/** So many come together while nobody scrolls: a press waits for no more of them. */
const TOGETHER = 4
let isRunning = false

function run() {
  isRunning = waiting.size > 0
  if (!isRunning) return
  const next = [...waiting].slice(0, TOGETHER)
  const isStill = next.every(([, isStillThere]) => isStillThere())
  for (const [draw] of isStill ? next : next.slice(0, 1)) {
    waiting.delete(draw)
    draw()
  }
  requestAnimationFrame(run)
}

/** Runs `draw` when it is its turn. Returns what gives up the place. */
export function takeTurn(draw: () => void, isStill: () => boolean): () => void {
  waiting.set(draw, isStill)
  if (!isRunning) {
    isRunning = true
    requestAnimationFrame(run)
  }
  return () => {
    waiting.delete(draw)
  }
}
