interface Who {
  hasSession: boolean
  signupQueued?: boolean
  /** The sign-in surface was asked for, to add an account for example. */
  showLoggedOut: boolean
  /** The screen in front needs an account. */
  gated: boolean
}

export type Surface = 'logged-out' | 'signup-queued'

/** What lies over the screens of a stack until whoever is there may use them. */
export function surfaceFor({hasSession, signupQueued, showLoggedOut, gated}: Who) {
  if (showLoggedOut || gated) return 'logged-out'
  if (hasSession && signupQueued) return 'signup-queued'
  return undefined
}
