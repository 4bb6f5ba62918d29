import {createContext, type Dispatch, type RefObject, useContext} from 'react'
import type {ImageFile} from '@/platform/photos'

export interface ProfileStepResults {
  displayName: string
  /** The photo that was picked. */
  image?: ImageFile
  /** The avatar's file: the photo's, or the placeholder's; "" without one. */
  imageUri: string
  imageMime: string
  /** No photo was picked. */
  isCreatedAvatar: boolean
  creatorState?: undefined
}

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

/** After the last step comes the finish, which has no way back. */
export function reducer(state: OnboardingState, action: OnboardingAction): OnboardingState {
  switch (action.type) {
    case 'setProfileStepResults': {
      const {type, ...profileStepResults} = action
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
  dispatch: Dispatch<OnboardingAction>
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
