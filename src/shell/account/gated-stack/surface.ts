interface Who {
  hasSession: boolean
  signupQueued?: boolean
  /** Why the account is not active. */
  status?: string
  /** The account was made just now. */
  isNewcomer: boolean
  /** The sign-in surface was asked for, to add an account for example. */
  showLoggedOut: boolean
  /** The screen in front needs an account. */
  gated: boolean
}

/** Why an account can't be used, as the screen that tells so is called. */
export function closedAs(status?: string): 'takendown' | 'deactivated' | undefined {
  if (status === 'takendown' || status === 'suspended') return 'takendown'
  return status === 'deactivated' ? status : undefined
}

export type Surface = 'logged-out' | 'takendown' | 'deactivated' | 'signup-queued' | 'onboarding'

/** What lies over the screens of a stack until whoever is there may use them. */
export function surfaceFor(who: Who): Surface | undefined {
  const {hasSession, signupQueued, status, isNewcomer, showLoggedOut, gated} = who
  if (showLoggedOut || gated) return 'logged-out'
  const closed = hasSession && closedAs(status)
  if (closed) return closed
  if (hasSession && signupQueued) return 'signup-queued'
  if (hasSession && isNewcomer) return 'onboarding'
  return undefined
}
