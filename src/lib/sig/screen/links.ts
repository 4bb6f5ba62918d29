import type {RouteName} from '@/state/shell/routes/table'

/** What links may open in the games edition, above its first screen. */
export function gamesLinkRoutes(hasOtherGames = false, hasTables = false): RouteName[] {
  const table: RouteName[] = hasTables ? ['SigTable'] : []
  const people: RouteName[] = ['GamerProfile', 'Profile']
  return hasOtherGames
    ? [...table, 'SigRoom', 'Mariass', 'Voz', 'Ronda', ...people, 'LiveViewer', 'GamesStore']
    : [...table, ...(hasTables ? [] : (['SigRoom'] as const)), ...people]
}
