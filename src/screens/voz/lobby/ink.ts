import {S} from '@/lib/voz/look/look'

/** What the lobby and its cards are drawn with. */
export interface LobbyInk {
  accent: string
  accentBright: string
  accentInk: string
  glass: string
  glassLine: string
}

export const LOBBY_INK: LobbyInk = {
  accent: S.gold,
  accentBright: S.goldBright,
  accentInk: S.ink,
  glass: 'rgba(35, 26, 20, 0.78)',
  glassLine: S.glassLine,
}
