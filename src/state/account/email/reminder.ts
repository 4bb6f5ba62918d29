import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {simpleAreDatesEqual} from '@/lib/strings/dates'
import {isPhoneAccountEmail} from '@/lib/strings/phone-number'
import {logger} from '@/logger'
import {isOnboardingActive} from '@/state/device/onboarding'
import * as persisted from '@/state/persisted'

/** Whether the main edition reminds people, too. */
const V1_EMAIL_REMINDER: boolean = false

interface Case {
  account?: Pick<persisted.SessionAccount, 'email' | 'emailConfirmed'>
  /** Neither edition on the phone reminds anybody. */
  isGamesApp: boolean
  isMainApp: boolean
  isOnboarding: boolean
}

export const mayRemind = ({account, isGamesApp, isMainApp, isOnboarding}: Case) =>
  !!account &&
  !isGamesApp &&
  !isMainApp &&
  !account.emailConfirmed &&
  !isPhoneAccountEmail(account.email) &&
  !isOnboarding

/** Once a day, counted as the phone's calendar does. */
export const isDue = (snoozedAt: string | undefined, today: Date) =>
  !snoozedAt || !simpleAreDatesEqual(new Date(snoozedAt), today)

/**
 * Whether it is time to remind somebody that their address is not confirmed. Nothing in the app reminds by
 * itself: the settings tell.
 */
export function shouldRequestEmailConfirmation(account?: persisted.SessionAccount): boolean {
  const isMainApp = IS_MIRVAK_V1 && !V1_EMAIL_REMINDER
  const isOnboarding = isOnboardingActive()
  if (!mayRemind({account, isGamesApp: IS_GAMES_APP, isMainApp, isOnboarding})) return false
  const today = new Date()
  const snoozedAt = persisted.get('reminders').lastEmailConfirm
  logger.debug('Checking email confirmation reminder', {today, snoozedAt})
  return isDue(snoozedAt, today)
}

export function snoozeEmailConfirmationPrompt() {
  const snoozedAt = new Date().toISOString()
  logger.debug('Snoozing email confirmation reminder', {snoozedAt})
  void persisted.write('reminders', {...persisted.get('reminders'), lastEmailConfirm: snoozedAt})
}
