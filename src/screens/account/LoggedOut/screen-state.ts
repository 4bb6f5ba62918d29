/** What the surface for guests shows. */
export enum LoggedOutScreenState {
  S_LoginOrCreateAccount,
  S_Login,
  S_CreateAccount,
  S_StarterPack,
}

export type SetScreenState = (state: LoggedOutScreenState) => void

/** Each edition has a splash of its own, with the same two ways on. */
export interface SplashProps {
  /** Why it came up, where somebody wanted to see something else. */
  reason?: string
  onPressSignIn: () => void
  onPressCreateAccount: () => void
}

/** What the surface opens with, by what it was opened for. */
export function firstScreen(requested?: string): LoggedOutScreenState {
  if (!requested) return LoggedOutScreenState.S_LoginOrCreateAccount
  if (requested === 'new') return LoggedOutScreenState.S_CreateAccount
  if (requested === 'starterpack') return LoggedOutScreenState.S_StarterPack
  return LoggedOutScreenState.S_Login
}
