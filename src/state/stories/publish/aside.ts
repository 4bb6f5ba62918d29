import {createTyped} from '@/base/account-scope'
import type {StoryProduct} from '@/lib/stories/api/stories'

/** What the camera took, or what was picked there from the phone's library. */
export interface Shot {
  uri: string
  mediaType: 'image' | 'video'
  width?: number
  height?: number
  /** Of a video that was taken, in whole seconds. */
  seconds?: number
  /** Its file was made by the camera, and goes with it. Those of the library stay. */
  isTaken: boolean
}

/** The sound that a video is made to, and the part of it that plays, in milliseconds. */
export interface CameraSound {
  id: string
  title?: string
  audioUrl: string
  startMs: number
  endMs: number
}

/** What is said of a shot before it goes out. */
export interface ShotNotes {
  text: string
  altText: string
  /** The story list that sees it; without one, everybody who follows. */
  listId?: string
  product?: StoryProduct & {title: string}
}

export const NO_NOTES: ShotNotes = {text: '', altText: ''}

export interface ShotAside {
  shot: Shot
  notes: ShotNotes
  sound?: CameraSound
  /** What it is to become. */
  mode: 'story' | 'post' | 'either'
}

/** The camera's shot while another page is open for it: it is cut there, and goes out at the editor's end. */
export const shotAside = createTyped<ShotAside | null>(() => null)

/** The shot in the camera over Home. What closes that leaves it here, and it is there when that opens again. */
export const shotLeft = createTyped<ShotAside | null>(() => null)
