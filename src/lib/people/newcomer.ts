import {NEW_FOR_DAYS} from './limits'

const DAY_SECONDS = 86_400

/** Whether an account has joined within the last week. One that does not say when is not new. */
export function isNewcomer(createdAt: string | undefined, now: number): boolean {
  const seconds = Math.trunc((now - Date.parse(createdAt ?? '')) / 1000)
  return seconds / DAY_SECONDS <= NEW_FOR_DAYS
}
