type Linked =
  | 'SigTable'
  | 'SigRoom'
  | 'Mariass'
  | 'Voz'
  | 'Ronda'
  | 'GamerProfile'
  | 'Profile'
  | 'LiveViewer'
  | 'GamesStore'

/** The screens that links may open in the games edition, above its first one. */
export function gamesLinkRoutes(hasOtherGames = false, hasTables = false): Linked[] {
  const table: Linked[] = hasTables ? ['SigTable'] : []
  const people: Linked[] = ['GamerProfile', 'Profile']
  return hasOtherGames
    ? [...table, 'SigRoom', 'Mariass', 'Voz', 'Ronda', ...people, 'LiveViewer', 'GamesStore']
    : [...table, ...(hasTables ? [] : (['SigRoom'] as const)), ...people]
}
