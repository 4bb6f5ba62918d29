import {useLingui} from '@lingui/react/macro'
import type {InfoProblem} from '@/lib/account/sign-up'

/** What the first step says when something keeps somebody there. */
export function useInfoTexts(minAge = 0) {
  const {t} = useLingui()
  const problems: Record<InfoProblem, string> = {
    'phone-invalid': t`Please enter the whole number, with the country code: +212 …`,
    'email-missing': t`Please enter your e-mail address.`,
    'email-invalid': t`That is not an e-mail address. Please check it.`,
    'email-doubtful': t`Is the address right? If it is, tap Next again.`,
    'password-missing': t`Please choose a password.`,
    'password-short': t`The password needs 8 characters or more.`,
    'birth-date-missing': t`Please enter your date of birth.`,
    'too-young': t`To have an account you need to be ${minAge} or older.`,
  }
  const phoneErrors: Record<string, string> = {
    WRONG_CODE: t`That code is not right. Please check it.`,
    INVALID_PHONE: t`This number does not exist. Please check it.`,
    PHONE_TAKEN: t`This number has an account already. Go back to sign in with it.`,
    RATE_LIMITED: t`That was a bit fast. Please wait a moment and try again.`,
    UNREACHABLE: t`We can’t reach the network. Check your connection and try again.`,
  }
  return {
    problemText: (problem: InfoProblem) => problems[problem],
    sendErrorText: (code: string) =>
      phoneErrors[code] ?? t`The code could not be sent. Please try again in a moment.`,
    checkErrorText: (code: string) =>
      phoneErrors[code] ?? t`The code could not be checked. Please try again in a moment.`,
  }
}
