import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

export interface SpineAsk {
  open: boolean
  /** What the ask is about, as its opener gives it. */
  context: unknown
  /** It opens on the assistant's chat and not on the context. */
  vorn: boolean
  whole: boolean
  conversation: string | null
  query: string
  /** With what was asked before beside it. */
  drawer: boolean
}

interface AskOptions {
  vorn?: boolean
  drawer?: boolean
  whole?: boolean
  conversation?: string
  query?: string
}

const CLOSED: SpineAsk = {
  open: false,
  context: null,
  vorn: false,
  whole: false,
  conversation: null,
  query: '',
  drawer: false,
}
const store = createStore(CLOSED)

export const useSpineAsk = () => store.useValue()

export function openSpineAsk(context: unknown, options: AskOptions = {}) {
  const {vorn = false, whole = false, conversation = null, query = '', drawer = false} = options
  store.set({
    open: true,
    context,
    vorn: vorn || conversation !== null,
    whole,
    conversation,
    query: query.trim(),
    drawer,
  })
}

/** On the same subject, but afresh. */
export const reopenSpineAsk = () =>
  store.set(ask => ({
    ...ask,
    open: true,
    whole: false,
    conversation: null,
    query: '',
    drawer: false,
  }))

export const closeSpineAsk = () => store.set(ask => (ask.open ? {...ask, open: false} : ask))

registerAccountReset('ask island', () => store.set(CLOSED))
