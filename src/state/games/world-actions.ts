import type {GameId} from '@/lib/games/hub'
import type {WaitingInvite} from '@/lib/games/invites'
import type {OpenRoomEntry} from '@/lib/games/open-rooms'
import {type Gatherings, isGathering, placeById} from '@/lib/games/places'
import type {RecentGame} from '@/state/games/recent'

/** How the button of an action reads. */
export type Verb = 'play' | 'sit' | 'enter' | 'join' | 'watch' | 'tea'

/** What can be done at a place, and what that needs. */
export type WorldAction = {verb?: Verb} & (
  | {to: 'dismissInvite'; id: string}
  | {to: 'dismissResume'}
  | {to: 'friends'; game?: GameId}
  | {to: 'gift'}
  | {to: 'sig' | 'sigOpenRoom' | 'mariass' | 'ronda' | 'drellin'}
  | {to: 'store' | 'leaderboard' | 'profile'}
  | {to: 'room'; room: OpenRoomEntry}
  | {to: 'invite'; invite: WaitingInvite}
  | {to: 'resume'; recent: RecentGame}
)

/** What the sheet of a place offers. */
export interface Door {
  id: string
  /** What waits for the player there. */
  waiting: WorldAction[]
  choices: WorldAction[]
}

export interface Now {
  gatherings: Gatherings
  invites: readonly WaitingInvite[]
  recent?: RecentGame
  hasGift: boolean
  hasDrellin: boolean
  /** Whether one can ask friends to a game. */
  hasFriends: boolean
}

export function doorOf(id: string, now: Now): Door {
  const waiting: WorldAction[] = []
  const choices: WorldAction[] = []
  const door = {id, waiting, choices}
  if (isGathering(id)) {
    const room = now.gatherings.get(id)
    if (room) choices.push({to: 'room', room, verb: room.kind === 'live' ? 'watch' : 'join'})
    return door
  }
  const withFriends = (game: GameId, verb: Verb) => {
    if (now.hasFriends) choices.push({to: 'friends', game, verb})
  }
  switch (placeById(id)?.kind) {
    case 'sandCircle':
      choices.push({to: 'sig', verb: 'play'}, {to: 'sigOpenRoom'})
      withFriends('sig', 'sit')
      break
    case 'tent':
      choices.push({to: 'mariass', verb: 'play'})
      withFriends('mariass', 'enter')
      break
    case 'caravanserai':
      choices.push({to: 'ronda', verb: 'play'})
      withFriends('ronda', 'enter')
      break
    case 'well':
      if (now.hasDrellin) choices.push({to: 'drellin', verb: 'play'})
      break
    case 'tea':
      if (now.hasGift) choices.push({to: 'gift', verb: 'tea'})
      break
    case 'souk':
      choices.push({to: 'store'})
      break
    case 'pillars':
      choices.push({to: 'leaderboard'})
      break
    case 'emirCamp':
      choices.push({to: 'profile'})
      break
    case 'fire':
      if (now.recent) waiting.push({to: 'resume', recent: now.recent})
      for (const invite of now.invites) waiting.push({to: 'invite', invite, verb: 'join'})
      if (now.hasFriends) choices.push({to: 'friends'})
  }
  return door
}
