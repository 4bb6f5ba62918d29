/** What waits to be drawn. It gets one frame each, so that no frame of the scrolling waits for two. */
const waiting = new Set<() => void>()
let isRunning = false
/** The list itself has just worked, and that is enough for one frame. */
let listHasWorked = false

function run() {
  const [next] = waiting
  isRunning = Boolean(next)
  if (!next) return
  if (!listHasWorked) {
    waiting.delete(next)
    next()
  }
  listHasWorked = false
  requestAnimationFrame(run)
}

/** Runs `draw` when it is its turn. Returns what gives up the place. */
export function takeTurn(draw: () => void, isNewRow: boolean): () => void {
  waiting.add(draw)
  if (isNewRow) listHasWorked = true
  if (!isRunning) {
    isRunning = true
    requestAnimationFrame(run)
  }
  return () => {
    waiting.delete(draw)
  }
}
