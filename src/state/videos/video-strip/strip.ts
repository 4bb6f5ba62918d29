import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The clip that plays, as its player announces it. What else it carries is for the bar. */
interface VideoStripClip {
  owner: unknown
  hasProgress: boolean
  [more: string]: unknown
}

export interface VideoStripOffer {
  verb: string
  price: string | number
  currency: string
  title: string
  [more: string]: unknown
}

interface VideoStripControls {
  muted: boolean
  speed: number
  immersive: boolean
}

type VideoStrip = VideoStripClip & VideoStripControls & {offer: VideoStripOffer | null}

export const VIDEO_SPEEDS = [1, 1.5, 2]

let clip: VideoStripClip | null = null
let controls: VideoStripControls = {muted: false, speed: 1, immersive: false}
let slot: {owner: unknown; value: VideoStripOffer} | null = null
let actions: Record<string, () => void> = {}
const strip = createStore<VideoStrip | null>(null, 'always')

/** For what asks once; the app's own road is `useVideoStrip`. */
export const getVideoStrip = strip.get
export const useVideoStrip = () => strip.useValue()
/** One of the controls, while there is a clip. Another clip alone draws nobody anew who reads it. */
export const useVideoStripControl = <Name extends keyof VideoStripControls>(name: Name) =>
  strip.useValue((now): VideoStripControls[Name] | undefined => now?.[name])
export const useOwnsVideoStrip = (owner: unknown) => strip.useValue(now => now?.owner === owner)

const rebuild = () =>
  strip.set(
    clip && {...clip, ...controls, offer: slot && slot.owner === clip.owner ? slot.value : null},
  )

export function setVideoStripClip(next: VideoStripClip) {
  if (clip && clip.owner === next.owner && clip.hasProgress === next.hasProgress) return
  clip = next
  rebuild()
}

/** Only the clip's own player takes it away. */
export function clearVideoStrip(owner: unknown) {
  if (!clip || clip.owner !== owner) return
  clip = null
  actions = {}
  rebuild()
}

/** What the bar can ask of the player, by name: "close" and "park" leave the video. */
export function setVideoStripActions(next: Record<string, () => void>) {
  actions = next
}
export function videoStripAction(name: string) {
  if (Object.hasOwn(actions, name)) actions[name]()
}

const sameOffer = (one: VideoStripOffer, other: VideoStripOffer) =>
  (['verb', 'price', 'currency', 'title'] as const).every(key => one[key] === other[key])

export function setVideoStripOffer(owner: unknown, offer?: VideoStripOffer | null) {
  const held = slot?.owner === owner ? slot?.value : undefined
  if (!offer) {
    if (!held) return
    slot = null
    return rebuild()
  }
  slot = {owner, value: offer}
  // A player can announce the same offer with every render.
  const shown = strip.get()
  if (!held || !sameOffer(held, offer)) rebuild()
  else if (shown && shown.owner === owner) shown.offer = offer
}

function control(change: Partial<VideoStripControls>) {
  controls = {...controls, ...change}
  rebuild()
}
export const toggleVideoStripMute = () => control({muted: !controls.muted})
export const toggleVideoStripImmersive = () => control({immersive: !controls.immersive})
export const cycleVideoStripSpeed = () =>
  control({speed: VIDEO_SPEEDS[(VIDEO_SPEEDS.indexOf(controls.speed) + 1) % VIDEO_SPEEDS.length]})

registerAccountReset('video strip', () => {
  clip = null
  slot = null
  actions = {}
  rebuild()
})
