import type {WorldPage} from '@/components/voz/sheets/world/WorldSheet'

/** What one can do in the lobby. */
export interface LobbyActions {
  resume: () => void
  lesson: () => void
  /** Against the house, with the settings as they are. */
  house: () => void
  /** Opens the sheet's page for a table with the house, or for people at this phone. */
  setUp: (page: 'house' | 'phone') => void
  door: (door: WorldPage) => void
  friends: () => void
  close: () => void
}
