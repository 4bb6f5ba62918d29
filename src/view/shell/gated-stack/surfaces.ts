import {late} from '@/components/late'

/** The surface for guests gets `onClose` where there is something open to go back to. */
export const LoggedOut = late(() => import('@/screens/LoggedOut/LoggedOut'), 'LoggedOut')
export const SignupQueued = late(() => import('@/screens/Signup/SignupQueued'), 'SignupQueued')
export const Onboarding = late(() => import('@/screens/Onboarding/Onboarding'), 'Onboarding')
export const Takendown = late(() => import('@/screens/AccountState/Takendown'), 'Takendown')
export const Deactivated = late(() => import('@/screens/AccountState/Deactivated'), 'Deactivated')
