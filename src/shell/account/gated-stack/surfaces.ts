import {late} from '@/components/late'

/** The surface for guests gets `onClose` where there is something open to go back to. */
export const LoggedOut = late(() => import('@/screens/account/LoggedOut/LoggedOut'), 'LoggedOut')
export const SignupQueued = late(
  () => import('@/screens/account/Signup/SignupQueued'),
  'SignupQueued',
)
export const Onboarding = late(
  () => import('@/screens/account/Onboarding/Onboarding'),
  'Onboarding',
)
export const Takendown = late(() => import('@/screens/account/AccountState/Takendown'), 'Takendown')
export const Deactivated = late(
  () => import('@/screens/account/AccountState/Deactivated'),
  'Deactivated',
)
