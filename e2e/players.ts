import type {Page} from 'playwright-core'

declare const players: HTMLVideoElement[]

/** Follows every video player that the page makes from now on, also those that nobody sees. */
export async function followPlayers(page: Page) {
  await page.evaluate(() => {
    const made: HTMLVideoElement[] = []
    const create = document.createElement.bind(document)
    document.createElement = ((name: string, options?: ElementCreationOptions) => {
      const element = create(name, options)
      if (name === 'video') made.push(element as HTMLVideoElement)
      return element
    }) as typeof document.createElement
    Object.assign(globalThis, {players: made})
  })
  return {
    /** What plays now. */
    playing: () =>
      page.evaluate(() =>
        players
          .filter(({paused}) => !paused)
          .map(({muted, volume, currentTime, currentSrc, isConnected}) => ({
            isHeard: !muted && volume > 0,
            isShown: isConnected,
            at: currentTime,
            film: currentSrc,
          })),
      ),
    /** How many players there are by now. */
    count: () => page.evaluate(() => players.length),
  }
}
