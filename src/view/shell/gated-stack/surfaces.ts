import {late} from '../late'

/** The surface for guests gets `onClose` where there is something open to go back to. */
export const LoggedOut = late(() => import('./SignInSlot'), 'SignInSlot')
export const SignupQueued = late(() => import('./SignInSlot'), 'SignInSlot')
