import type {Facet} from '@/atproto/lexicon/richtext'
import {RichText} from '@/atproto/rich-text/rich-text'
import {utf8Length} from '@/atproto/rich-text/utf8'
import {TITLE_FEATURE} from './finish'
import {appendSoundNotice} from './sound-notice'
import type {ComposerPostState, ComposerThread} from './state'

export interface Additions {
  title?: string
  /** The thread's sound is told to readers of other clients. */
  hasSound?: boolean
}

const lengthOf = (text: string) => new RichText({text}).graphemeLength

/** How much longer the first post is when it goes out. */
export function addedLength({posts}: ComposerThread, {title, hasSound}: Additions): number {
  const text = posts[0]!.richtext.text
  const heading = title?.trim()
  const before = heading ? lengthOf(heading) + (text ? 1 : 0) : 0
  // It stands in the last place, whatever is there.
  return before + (hasSound ? lengthOf(appendSoundNotice('')) : 0)
}

/** What is sent is made once for each wording, so that a second try is known for the same post. */
const made = new WeakMap<ComposerPostState, {wording: string; post: ComposerPostState}>()

/** The thread as it goes out: its title over the first post, and what tells of its sound. */
export function withAdditions(thread: ComposerThread, {title, hasSound}: Additions) {
  const [first, ...rest] = thread.posts
  const heading = title?.trim()
  if (!first || !(heading || hasSound)) return thread
  const wording = JSON.stringify([heading, !!hasSound])
  const known = made.get(first)
  const post = known?.wording === wording ? known.post : addTo(first, heading, hasSound)
  made.set(first, {wording, post})
  return {...thread, posts: [post, ...rest]}
}

function addTo(post: ComposerPostState, heading: string | undefined, hasSound = false) {
  const {text, facets = []} = post.richtext
  const before = heading ? heading + (text ? '\n' : '') : ''
  const shift = utf8Length(before)
  const moved: Facet[] = facets.map(({index, ...facet}) => ({
    ...facet,
    index: {byteStart: index.byteStart + shift, byteEnd: index.byteEnd + shift},
  }))
  if (heading) {
    const index = {byteStart: 0, byteEnd: utf8Length(heading)}
    moved.unshift({index, features: [{$type: TITLE_FEATURE}]})
  }
  const whole = before + text
  const richtext = new RichText({text: hasSound ? appendSoundNotice(whole) : whole, facets: moved})
  return {...post, richtext}
}
