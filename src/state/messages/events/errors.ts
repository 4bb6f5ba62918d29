import {isErrorMaybeAppPasswordPermissions, isNetworkError} from '@/lib/errors/kinds'

/** No connection, or a password that opens no chats: nothing that its developers have to know. */
export const isExpectedChatError = (error: unknown) =>
  isNetworkError(error) || isErrorMaybeAppPasswordPermissions(error)
