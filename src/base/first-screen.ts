/** Who waits for it. Nobody does once it is on the glass. */
let waiting: (() => void)[] | undefined

/** The app begins: from now on the first screen comes before all else. */
export function holdForFirstScreen() {
  waiting = []
}

export function tellFirstScreen() {
  const rest = waiting ?? []
  waiting = undefined
  for (const go of rest) go()
}

/** For whatever the first screen does without: all that begins before it makes it come later. */
export const firstScreen = () =>
  new Promise<void>(resolve => {
    if (waiting) waiting.push(resolve)
    else resolve()
  })
