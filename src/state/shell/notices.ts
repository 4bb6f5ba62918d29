import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {logger} from '@/logger'

interface NoticeAction {
  /** The caller's answer when this is chosen. */
  key: string
  label: string
  tone?: 'strong'
  hint?: string
}

export interface NoticeRequest {
  title: string
  /** A paragraph or several. */
  body?: string | string[]
  actions: NoticeAction[]
}

export interface Notice extends NoticeRequest {
  id: number
  /** The question came in a dark room, whatever the app's theme. */
  isDusk: boolean
  answer: (key: string | null) => void
}

interface Current {
  /** On screen, or closing. */
  notice: Notice | null
  open: boolean
}

/** The time in which a closing notice leaves the screen, before its caller hears the answer. */
const ANSWER_DELAY = 300

const nobody: Current = {notice: null, open: false}
export const currentNotice = createStore(nobody)

let queue: Notice[] = []
let hosts = 0
let duskRooms = 0
let lastId = 0
let answering: ReturnType<typeof setTimeout> | undefined

/**
 * Asks one question above everything. Resolves to the key of the chosen action, or to null when the
 * notice was sent away. Notices wait for one another.
 */
export function showNotice(request: NoticeRequest): Promise<string | null> {
  if (hosts === 0) {
    logger.warn('NoticeSheet: no host is mounted', {title: request.title})
    return Promise.resolve(null)
  }
  return new Promise(answer => {
    lastId += 1
    queue.push({...request, id: lastId, isDusk: duskRooms > 0, answer})
    if (!currentNotice.get().notice) showNext()
  })
}

function showNext() {
  const notice = queue.shift() ?? null
  currentNotice.set({notice, open: notice !== null})
}

/** Closes an open notice. A second answer, or one for another notice, changes nothing. */
export function answerNotice(id: number, key: string | null) {
  const {notice, open} = currentNotice.get()
  if (!open || notice?.id !== id) return
  currentNotice.set({notice, open: false})
  answering = setTimeout(() => {
    answering = undefined
    notice.answer(key)
    showNext()
  }, ANSWER_DELAY)
}

/** Notices are as dark as the room in front from now on. Returns what ends it. */
export function askInDusk() {
  duskRooms += 1
  return () => {
    duskRooms -= 1
  }
}

/** Counts a host in, and out again. Without any, whoever still waits is told null. */
export function registerHost() {
  hosts += 1
  return () => {
    hosts -= 1
    if (hosts === 0) dropAll()
  }
}

function dropAll() {
  clearTimeout(answering)
  answering = undefined
  const {notice} = currentNotice.get()
  const waiting = notice ? [notice, ...queue] : queue
  queue = []
  currentNotice.set(nobody)
  for (const {answer} of waiting) answer(null)
}

// Whoever comes next was asked nothing.
registerAccountReset('notices', dropAll)
