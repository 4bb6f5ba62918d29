/**
 * What waits to be drawn, and whether nobody scrolls there. The others get one frame each, so that no frame of
 * the scrolling waits for two.
 */
const waiting = new Map<() => void, boolean>()
/** So many come together where nobody scrolls: a press waits for no more of them. */
const TOGETHER = 4
let isRunning = false

function run() {
  const [first] = waiting
  isRunning = Boolean(first)
  if (!first) return
  const still = [...waiting].filter(([, isStill]) => isStill)
  for (const [draw] of first[1] ? still.slice(0, TOGETHER) : [first]) {
    waiting.delete(draw)
    draw()
  }
  requestAnimationFrame(run)
}

/** Runs `draw` when it is its turn. Returns what gives up the place. */
export function takeTurn(draw: () => void, isStill: boolean): () => void {
  waiting.set(draw, isStill)
  if (!isRunning) {
    isRunning = true
    requestAnimationFrame(run)
  }
  return () => {
    waiting.delete(draw)
  }
}
