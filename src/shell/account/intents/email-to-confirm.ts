import {createStore} from '@/base/store'

/** What a link from a mail brings: the code that confirms an address. It opens its dialog over whatever is showing. */
export const emailToConfirm = createStore<{code: string} | undefined>(undefined)
