/** What the backend lists for the studio alone, under its own names. Any of it can be missing. */
export interface PlannedPost {
  id: string
  text?: string
  scheduled_at?: string
  status?: string
}

export interface CohostInvite {
  id: string
  streamId?: string
  title?: string
  hostName?: string
  createdAt?: string
}

export interface PostFigures {
  id: string
  uri?: string
  text?: string
  thumbnail?: string
  views?: number
  createdAt?: string
}

/** A video that somebody made with a part of one's own. */
export interface StitchFigures extends Omit<PostFigures, 'text'> {
  authorName?: string
}

export interface BroadcastChannel {
  id: string
  name?: string
  member_count?: number
  last_message_at?: string
}

export interface ConnectedDomain {
  id: string
  domain?: string
  status?: string
}

export interface Battle {
  opponentName?: string
  startsAt?: string
}

export interface RunningBattle extends Battle {
  yourScore?: number
  opponentScore?: number
  endsAt?: string
}
