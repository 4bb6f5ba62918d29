import {createContext, type RefObject, useContext} from 'react'
import type {ProfileStepResults} from '@/state/account/onboarding/results'

export interface OnboardingState {
  activeStepIndex: number
  totalSteps: number
  direction: 'Forward' | 'Backward'
  profileStepResults: ProfileStepResults
  placeStepResults: {city?: string}
  /** Keys of the interest catalogue. */
  interests: string[]
  businessAnswer?: string
}

export type OnboardingAction =
  | ({type: 'setProfileStepResults'} & ProfileStepResults)
  | {type: 'setPlaceStepResults'; city: string}
  | {type: 'setInterestsStepResults'; interests: string[]}
  | {type: 'setBusinessStepResults'; answer?: string}
  | {type: 'next'}
  | {type: 'prev'}

export const initialState = (totalSteps: number): OnboardingState => ({
  activeStepIndex: 0,
  totalSteps,
  direction: 'Forward',
  profileStepResults: {
    displayName: '',
    imageUri: '',
    imageMime: 'image/jpeg',
    isCreatedAvatar: true,
  },
  placeStepResults: {},
  interests: [],
})

/**
 * After the last step comes the finish, which has no way back. A step can be left once: a second tap, or an
 * answer that comes when it is gone, moves nothing.
 */
export function reducer(
  state: OnboardingState,
  action: OnboardingAction & {from: number},
): OnboardingState {
  const isMove = action.type === 'next' || action.type === 'prev'
  if (isMove && action.from !== state.activeStepIndex) return state
  switch (action.type) {
    case 'setProfileStepResults': {
      const {type, from, ...profileStepResults} = action
      return {...state, profileStepResults}
    }
    case 'setPlaceStepResults':
      return {...state, placeStepResults: {city: action.city}}
    case 'setInterestsStepResults':
      return {...state, interests: action.interests}
    case 'setBusinessStepResults':
      return {...state, businessAnswer: action.answer}
    case 'next': {
      const activeStepIndex = Math.min(state.activeStepIndex + 1, state.totalSteps)
      return {...state, activeStepIndex, direction: 'Forward'}
    }
    case 'prev': {
      const activeStepIndex = Math.max(state.activeStepIndex - 1, 0)
      return {...state, activeStepIndex, direction: 'Backward'}
    }
  }
}

interface Shared {
  state: OnboardingState
  /** Moves on or back from the step that was shown when it was handed out. */
  dispatch: (action: OnboardingAction) => void
  /** For a step that has steps of its own: what the way back does there. */
  ownBack: RefObject<(() => void) | undefined>
}

export const OnboardingContext = createContext<Shared | undefined>(undefined)
OnboardingContext.displayName = 'OnboardingContext'

/** For steps that also run outside onboarding: nothing there. */
export const useMaybeOnboardingState = () => useContext(OnboardingContext)

export function useOnboardingInternalState(): Shared {
  const shared = useContext(OnboardingContext)
  if (!shared) throw new Error('Only the steps of onboarding share its state')
  return shared
}
