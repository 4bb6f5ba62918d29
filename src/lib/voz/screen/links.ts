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

/** What a link may say of a table, and of a room. The rest would act in the name of who follows it. */
const SAFE: {[route: string]: readonly string[] | undefined} = {
  SigTable: ['code', 'watch', 'invite', 'team', 'seat'],
  SigRoom: ['code'],
}

/** A link leads to a table that there is, and never opens one. */
export function safeGamesLink<Name extends string, Value>(
  name: Name,
  params: Record<string, Value>,
): [Name | 'Games', Record<string, Value>] {
  const safe = SAFE[name]
  if (!safe) return [name, params]
  if (!params.code) return ['Games', {}]
  return [name, Object.fromEntries(Object.entries(params).filter(([key]) => safe.includes(key)))]
}
