/** One line of the lobby: a way to play, or what waits for the player. */
export type LobbyRow =
  | {row: 'invites'; shown: number; more: number}
  | {row: 'seat' | 'lesson' | 'quick' | 'teams' | 'here'}
  | {row: 'resume'; online: boolean}
  | {row: 'house'; lead: boolean}

export const LOBBY_INVITES_SHOWN = 2

interface Lobby {
  /** The lobby is the application's home. */
  home: boolean
  /** A match on this phone can be taken up again. */
  saved: boolean
  hasSession: boolean
  /** Online tables are on. */
  tables: boolean
  /** The online table at which the player has a seat. */
  liveTable: string | null
  /** The table that the player has left. */
  seatBack: object | null
  invites: number
  /** The lesson was taken. */
  taught: boolean
}

export function lobbyRows(lobby: Lobby): LobbyRow[] {
  const {home, saved, hasSession, tables, taught} = lobby
  if (!home) {
    return [
      ...(saved ? [{row: 'resume', online: false} as const] : []),
      {row: 'house', lead: !saved},
      {row: 'teams'},
      {row: 'here'},
    ]
  }
  const isOnline = hasSession && tables
  const isLive = isOnline && lobby.liveTable !== null
  const hasSeat = isOnline && lobby.seatBack !== null
  const invites = isOnline ? Math.max(0, lobby.invites) : 0
  const shown = Math.min(invites, LOBBY_INVITES_SHOWN)
  const rows: (LobbyRow | false)[] = [
    invites > 0 && {row: 'invites', shown, more: invites - shown},
    hasSeat && {row: 'seat'},
    !(taught || saved || isLive || hasSeat) && {row: 'lesson'},
    (saved || isLive) && {row: 'resume', online: isLive},
    tables && {row: 'quick'},
    {row: 'teams'},
    {row: 'here'},
  ]
  return rows.filter(row => row !== false)
}
