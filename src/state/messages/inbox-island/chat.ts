import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The assistant's conversation that the island shows. One that is not kept yet has no id. */
interface ShownChat {
  id: string | null
  title: string | null
  /** Put aside for the island's pages: a press opens it again. */
  isSmall?: boolean
}

/** Null while the island shows none. */
export const shownChat = createStore<ShownChat | null>(null)

registerAccountReset('inbox island chat', () => shownChat.set(null))
