/** The stage of "Voz" is the application's home where it is all there is; elsewhere it lies above other pages. */
interface Where {
  home: boolean
  /** A match is open. */
  game: boolean
}

/** Where a screen leads that nothing lies below. The app's own road is `useGoBack`. */
export const PUSHED_FALLBACK = 'Games'

export const leaveTo = ({home}: Pick<Where, 'home'>) => (home ? 'lobby' : 'close')

/**
 * What the back button does: in a match that runs it asks. The app's own road is each page's
 * `useBackButton`.
 */
export function backAt(at: 'playing' | 'game' | 'lobby', {home}: Pick<Where, 'home'>) {
  if (at === 'playing') return 'ask'
  if (at === 'game') return leaveTo({home})
  return home ? 'system' : 'close'
}

export const keepAwake = ({home, game}: Where) => !home || game

export const endCardLeave = ({home}: Pick<Where, 'home'>) => !home

/** Where the door of a match leads; nothing where there is none. */
export function hostDoor({home, game}: Where) {
  if (!home) return 'close'
  return game ? 'lobby' : null
}
