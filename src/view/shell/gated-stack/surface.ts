interface Who {
  hasSession: boolean
  signupQueued?: boolean
  /** The account was made just now. */
  isNewcomer: boolean
  /** The sign-in surface was asked for, to add an account for example. */
  showLoggedOut: boolean
  /** The screen in front needs an account. */
  gated: boolean
}

export type Surface = 'logged-out' | 'signup-queued' | 'onboarding'

/** What lies over the screens of a stack until whoever is there may use them. */
export function surfaceFor(who: Who): Surface | undefined {
  const {hasSession, signupQueued, isNewcomer, showLoggedOut, gated} = who
  if (showLoggedOut || gated) return 'logged-out'
  if (hasSession && signupQueued) return 'signup-queued'
  if (hasSession && isNewcomer) return 'onboarding'
  return undefined
}
