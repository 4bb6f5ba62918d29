/** What waits to be drawn. It gets one frame each, so that no frame of the scrolling waits for two. */
const waiting = new Set<() => void>()
let isRunning = false

function run() {
  const [next] = waiting
  isRunning = Boolean(next)
  if (!next) return
  waiting.delete(next)
  next()
  requestAnimationFrame(run)
}

/** Runs `draw` when it is its turn. Returns what gives up the place. */
export function takeTurn(draw: () => void): () => void {
  waiting.add(draw)
  if (!isRunning) {
    isRunning = true
    requestAnimationFrame(run)
  }
  return () => {
    waiting.delete(draw)
  }
}
