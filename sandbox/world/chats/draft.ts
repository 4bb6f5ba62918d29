/** What a message carries beside its words. */
export type Carried =
  | {photo: string; shape?: 'wide' | 'tall' | 'square'}
  | {film: true}
  /** In seconds. */
  | {voice: number}
  | {paper: string}
  | {place: string; address: string; latitude: number; longitude: number}
  /** The first post of somebody. */
  | {postOf: string}
  | {link: string; title?: string; description?: string}
  /** To a card table, or to watch something live. */
  | {invite: {to: 'table'; code: string} | {to: 'live'; streamId: string; title: string}}

export type Line = [
  by: string,
  text: string,
  more?: {
    carries?: Carried
    /** How many lines above stands what it answers. */
    answers?: number
    reactions?: Record<string, string[]>
    /** "early": as the service's first version kept it. */
    is?: 'edited' | 'deleted' | 'forwarded' | 'early'
  },
]

/** Lines that follow each other within minutes, from so many hours ago. */
export type Talk = {ago: number; lines: Line[]}

export type ChatDraft = {
  with: string[]
  /** A group with this name; "amina" made it unless somebody else did. */
  group?: string
  about?: string
  /** What its picture shows. */
  picture?: string
  madeBy?: string
  talks: Talk[]
  /** How many of the last messages the demo account has not read. */
  unread?: number
  is?: 'pinned' | 'archived' | 'muted' | 'request'
  /** What changed last: the group's new name. */
  renamed?: string
}
