import {createInOneGo} from './in-one-go'

const inOneGo = createInOneGo()

/**
 * Runs a task once the next frame is on the glass. A press shows in that frame, however long it takes to
 * draw what it opens. Gives a way to take it back until then.
 */
export function afterFrame(task: () => void): () => void {
  let takeBack = () => {}
  const frame = requestAnimationFrame(() => {
    takeBack = inOneGo(task)
  })
  return () => {
    cancelAnimationFrame(frame)
    takeBack()
  }
}

/** Two frames on, what was drawn in the first has its place. */
export const twoFrames = () =>
  new Promise<void>(done => requestAnimationFrame(() => requestAnimationFrame(() => done())))

/** A frame to be waited for, until it is on the glass. */
export const nextFrame = () => new Promise<void>(resolve => void afterFrame(resolve))
