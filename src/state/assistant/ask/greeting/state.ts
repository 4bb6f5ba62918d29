import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The line with which the assistant greets over the explore page. */
export interface AskGreetingState {
  open: boolean
  /** Empty while it was opened from the bar. */
  text: string
  thinking: boolean
  /** Counts them since the start. */
  opens: number
  /** It found its place when it opened. */
  placed: boolean
  /** The assistant's mark is on its way. */
  flying: boolean
  viaBar: boolean
}

const CLOSED: AskGreetingState = {
  open: false,
  text: '',
  thinking: false,
  opens: 0,
  placed: false,
  flying: false,
  viaBar: false,
}

export const askGreeting = createStore(CLOSED)

export const isAskGreetingOpen = () => askGreeting.get().open
export const greetingLine = () => askGreeting.get().text

registerAccountReset('ask greeting', () => askGreeting.set(({opens}) => ({...CLOSED, opens})))
