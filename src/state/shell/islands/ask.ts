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
}

interface AskOptions {
  vorn?: boolean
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
}
const store = createStore(CLOSED)

export const useSpineAsk = () => store.useValue()

export function openSpineAsk(context: unknown, options: AskOptions = {}) {
  const {vorn = false, whole = false, conversation = null, query = ''} = options
  store.set({
    open: true,
    context,
    vorn: vorn || conversation !== null,
    whole,
    conversation,
    query: query.trim(),
  })
}

/** On the same subject, but afresh. */
export const reopenSpineAsk = () =>
  store.set(ask => ({...ask, open: true, whole: false, conversation: null, query: ''}))

export const closeSpineAsk = () => store.set(ask => (ask.open ? {...ask, open: false} : ask))

registerAccountReset('ask island', () => store.set(CLOSED))
