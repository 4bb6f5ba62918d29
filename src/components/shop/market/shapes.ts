import {useEffect, useEffectEvent, useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {afterFrame} from '@/base/after-frame'
import {createStore} from '@/base/store'
import {
  clampTileAspect,
  getClampedAspectRatio,
  type Scales,
} from '@/components/feeds/masonry/layout'
import {isCovered} from '@/components/moderation/ContentHider'
import {
  estimateCardWordsHeight,
  getVideoPostCardText,
} from '@/components/videos/video-card/measures'
import {knownAspect, rememberAspect} from '@/lib/media/aspects'
import type {MarketThing} from '@/lib/shop/market/things'
import {pictureSize} from '@/platform/picture-size'
import {useDeletedPosts} from '@/state/cache/post-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {marketNote, useMarketNotes, useNoteAnswers} from '@/state/shop/market/notes'

/** A thing whose card keeps its shape from now on, with what else it is drawn from. */
export type SettledThing = MarketThing & {
  note: PostView | null
  /** Width by height of its picture. */
  aspect: number
}

const WITHOUT_PICTURE = 1
/** For a picture that takes too long to be measured. */
const UNMEASURED = 0.75
const WAITS_AT_MOST_MS = 1200
const MOST = 1000

/** The shapes that were decided for pictures, by their address. They never change. */
const shapes = new Map<string, number>()
const measured = new Set<string>()
const decisions = createStore(0)

let isTelling = false
/** Pictures come in crowds, and each would draw the list anew. */
const TOGETHER_MS = 150
function tell() {
  if (isTelling) return
  isTelling = true
  setTimeout(() => {
    isTelling = false
    decisions.set(count => count + 1)
  }, TOGETHER_MS)
}

function decide(image: string, aspect: number) {
  if (shapes.has(image)) return
  shapes.set(image, clampTileAspect(aspect))
  if (shapes.size <= MOST) return
  const oldest = shapes.keys().next().value!
  shapes.delete(oldest)
  measured.delete(oldest)
}

async function measure(image: string) {
  if (measured.has(image)) return
  measured.add(image)
  try {
    const {width, height} = await pictureSize(image)
    rememberAspect(image, width, height)
    if (width > 0 && height > 0) decide(image, width / height)
  } catch {
    // Its shape is decided when the wait is over.
  }
  tell()
}

/** Pictures that are still to be measured. A crowd of them at once would hold up a frame. */
const line: string[] = []
const A_FRAME = 3

function goOn() {
  for (const image of line.splice(0, A_FRAME)) void measure(image)
  if (line.length) afterFrame(goOn)
}

function measureInTurn(images: readonly string[]) {
  const isUnderway = line.length > 0
  line.push(...images.filter(image => !measured.has(image) && !line.includes(image)))
  if (!isUnderway && line.length) afterFrame(goOn)
}

/** The shape of a picture, as far as it is known. */
function shapeOf(image: string): number | undefined {
  if (!shapes.has(image)) {
    const known = knownAspect(image)
    if (known) decide(image, known)
  }
  return shapes.get(image)
}

/** Width by height of a thing's picture on its card. */
export const thingAspect = ({image}: Pick<MarketThing, 'image'>, note: PostView | null) => {
  if (note) return getClampedAspectRatio(note)
  return image ? (shapeOf(image) ?? UNMEASURED) : WITHOUT_PICTURE
}

/** A post that only announces the thing goes on with the price, which the card's tag tells already. */
export function cardText({title}: Pick<MarketThing, 'title'>, note: PostView | null) {
  const text = note && getVideoPostCardText(note)
  return text && text.split('\n', 1)[0] !== title.trim() ? text : title
}

interface CardSize extends Partial<Scales> {
  note?: PostView | null
}

export function marketCardHeight(
  thing: MarketThing,
  width: number,
  aspect: number,
  {note = null, ...scales}: CardSize = {},
) {
  const aside = (note?.likeCount ?? 0) > 0 || thing.km !== null || !!thing.minutes
  const words = estimateCardWordsHeight({text: cardText(thing, note), aside, width, ...scales})
  return width / aspect + words
}

/** A post that its reader may not want to see announces nothing. */
function shownNote(thing: MarketThing, opts: ModerationOpts | undefined) {
  const note = marketNote(thing.postUri)
  if (!note) return note
  if (!opts) return null
  const decision = moderatePost(note, opts)
  const isHidden =
    isCovered(decision.ui('contentMedia')) || decision.ui('contentList').filters.length > 0
  return isHidden ? null : note
}

type Kept = Map<string, {thing: MarketThing; settled: SettledThing}>

/** The things up to the first whose shape is open, and the pictures that are still to be measured. */
function settle(
  things: readonly MarketThing[],
  kept: Kept,
  opts: ModerationOpts | undefined,
  // What it reads beside its arguments has changed when these have.
  _answers: number,
  _decisions: number,
) {
  const settled: SettledThing[] = []
  const open: string[] = []
  let isLeading = true
  for (const thing of things) {
    const before = kept.get(thing.key)
    if (before) {
      // A record that was loaded anew is drawn in the old shape.
      if (before.thing !== thing) {
        const {note, aspect} = before.settled
        kept.set(thing.key, {thing, settled: {...thing, note, aspect}})
      }
    } else {
      const note = shownNote(thing, opts)
      if (note !== undefined && (note || !thing.image || shapeOf(thing.image))) {
        kept.set(thing.key, {thing, settled: {...thing, note, aspect: thingAspect(thing, note)}})
      } else {
        isLeading = false
        if (note !== undefined && thing.image) open.push(thing.image)
      }
    }
    if (isLeading) settled.push(kept.get(thing.key)!.settled)
  }
  return {settled, open}
}

/**
 * No card moves once it shows: a thing comes when its shape is known, and never before those above it. Until they are
 * shown, nothing is drawn for each picture that has been measured.
 */
export function useSettledThings(things: readonly MarketThing[], isShown = true): SettledThing[] {
  const answers = useNoteAnswers()
  const decided = decisions.useValue(count => (isShown ? count : 0))
  const opts = useModerationOpts()
  const deleted = useDeletedPosts()
  const [kept] = useState<Kept>(() => new Map())
  const {settled, open} = settle(things, kept, opts, answers, decided)
  useMarketNotes(things.slice(settled.length))

  const measureAll = useEffectEvent(() => {
    measureInTurn(open)
    const waiting = open
    return setTimeout(() => {
      for (const image of waiting) decide(image, UNMEASURED)
      tell()
    }, WAITS_AT_MOST_MS)
  })
  const key = open.join('|')
  useEffect(() => {
    if (!key) return
    const timer = measureAll()
    return () => clearTimeout(timer)
  }, [key])
  // Its card keeps its shape, and stands for the thing alone.
  return settled.map(thing =>
    thing.note && deleted.has(thing.note.uri) ? {...thing, note: null} : thing,
  )
}
