import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The post that a thread is about, as the reply bar shows it. */
export interface ThreadReplyPost {
  liked: boolean
  likes: number
  replies: number
  saved: boolean
  saves: number
}

/** The reply that the open thread offers, for the bar that shows and presses it. */
export interface ThreadReply {
  /** Whoever publishes it; only the same one can clear it. */
  owner: unknown
  author: {did: string; name: string; avatar?: string}
  composing: boolean
  hasMedia: boolean
  mediaFull: boolean
  canSend: boolean
  sending: boolean
  post?: ThreadReplyPost
}

/** By name: "reply", "send", "like", "save", "share". */
export type ThreadReplyActions = Record<string, () => void>

const reply = createStore<ThreadReply | null>(null)
let actions: ThreadReplyActions = {}

const FLAGS = ['owner', 'composing', 'hasMedia', 'mediaFull', 'canSend', 'sending'] as const
const AUTHOR = ['did', 'name', 'avatar'] as const
const POST = ['liked', 'likes', 'replies', 'saved', 'saves'] as const

const isSame = (one: ThreadReply, other: ThreadReply) =>
  FLAGS.every(key => one[key] === other[key]) &&
  AUTHOR.every(key => one.author[key] === other.author[key]) &&
  POST.every(key => one.post?.[key] === other.post?.[key])

/**
 * Replaces what the bar's buttons do, and nothing that it shows. For a bar whose buttons change by
 * themselves; the app's own road is `setThreadReply`.
 */
export function setThreadReplyActions(next: ThreadReplyActions) {
  actions = next
}

export function setThreadReply(next: ThreadReply, nextActions: ThreadReplyActions) {
  actions = nextActions
  reply.set(held => (held && isSame(held, next) ? held : next))
}

export function clearThreadReply(owner: unknown) {
  if (reply.get()?.owner !== owner) return
  actions = {}
  reply.set(null)
}

export function threadReplyAction(name: string) {
  if (Object.hasOwn(actions, name)) actions[name]()
}

export const useThreadReply = () => reply.useValue()
/** For what asks once; the app's own road is `useThreadReply`. */
export const getThreadReply = () => reply.get()

registerAccountReset('thread reply', () => {
  actions = {}
  reply.set(null)
})
