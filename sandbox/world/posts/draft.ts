/** How the seeded posts are written down. */

/** An "unmeasured" picture comes without its size, as older apps send them. */
export type Shape = 'wide' | 'tall' | 'square' | 'long' | 'panorama' | 'slim' | 'unmeasured'

/** What the picture shows (see the drawings), what its text says, and its shape. */
export type Picture = [scene: string, alt: string, shape?: Shape]

export type Reply = [by: string, text: string, replies?: Reply[]]

export type Draft = {
  by: string
  /** Hours before now. */
  ago: number
  /** "@name" mentions a person of this world. */
  text: string
  /** A name for posts that others quote or that tests look for. */
  id?: string
  images?: Picture[]
  link?: {uri: string; title: string; description: string; picture?: string}
  gif?: {title: string; picture: string}
  video?: Picture
  /** The lines that are said in the video, by language. */
  captions?: Record<string, string[]>
  /** The video is shown as a GIF: it loops, and has no sound. */
  isLoop?: boolean
  /** The name of a post that was written before, or of a feed, a list or a starter pack. */
  quote?: string
  label?: string
  /** Likes from outside this small world. */
  liked?: number
  replies?: Reply[]
  /** Who may reply: people whom the author follows, or nobody. */
  gate?: 'following' | 'nobody'
  /** The author deleted it; what others said to it is still there. */
  takenBack?: boolean
}
