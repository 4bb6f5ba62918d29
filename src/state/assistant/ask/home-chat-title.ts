import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

const title = createStore('')

/** The title of the conversation with the assistant that is under way; empty when there is none. */
export const setHomeChatTitle = (text: string) => title.set(text)
export const getHomeChatTitle = title.get
export const useHomeChatTitle = () => title.useValue()

registerAccountReset('home chat title', () => title.set(''))
