import {registerAccountReset} from '@/base/account-scope'

let pending: string | undefined

registerAccountReset('words for the assistant', () => setPendingChatPrefill(undefined))

/** Words for the next chat with the assistant that opens. */
export function setPendingChatPrefill(text: string | undefined) {
  pending = text
}

/** Hands them over once. */
export function consumePendingChatPrefill(): string | undefined {
  const taken = pending
  pending = undefined
  return taken
}
