import {useReducer} from 'react'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {readKeptForm, useKeeping} from '@/state/kept-forms'

export const STEPS = ['Details', 'Profiles', 'Feeds'] as const
export type Step = (typeof STEPS)[number]

/** What a pack is made of, until it is written. */
export interface WizardContent {
  name?: string
  description?: string
  /** Beside the one who is in the pack in any case. */
  profiles: AnyProfileView[]
  feeds: GeneratorView[]
}

export interface WizardState extends WizardContent {
  currentStep: Step
  /** The pack is being written. */
  processing: boolean
  /** Who is in the pack in any case; its maker, where absent. */
  targetDid?: string
}

export type WizardAction =
  | {type: 'Next' | 'Back'}
  | {type: 'SetName'; name: string}
  | {type: 'SetDescription'; description: string}
  | {type: 'SetProcessing'; processing: boolean}
  | {type: 'AddProfile'; profile: AnyProfileView}
  | {type: 'RemoveProfile'; profileDid: string}
  | {type: 'AddFeed'; feed: GeneratorView}
  | {type: 'RemoveFeed'; feedUri: string}

type WizardDispatch = (action: WizardAction) => void

export interface WizardProps {
  state: WizardState
  dispatch: WizardDispatch
}

const stepBeside = (step: Step, way: 1 | -1) => STEPS[STEPS.indexOf(step) + way] ?? step

export function reduce(state: WizardState, action: WizardAction): WizardState {
  switch (action.type) {
    case 'Next':
      return {...state, currentStep: stepBeside(state.currentStep, 1)}
    case 'Back':
      return {...state, currentStep: stepBeside(state.currentStep, -1)}
    case 'SetName':
      return {...state, name: action.name}
    case 'SetDescription':
      return {...state, description: action.description}
    case 'SetProcessing':
      return {...state, processing: action.processing}
    case 'AddProfile':
      return {...state, profiles: [...state.profiles, action.profile]}
    case 'RemoveProfile':
      return {...state, profiles: state.profiles.filter(({did}) => did !== action.profileDid)}
    case 'AddFeed':
      return {...state, feeds: [...state.feeds, action.feed]}
    case 'RemoveFeed':
      return {...state, feeds: state.feeds.filter(({uri}) => uri !== action.feedUri)}
  }
}

const NOTHING: WizardContent = {profiles: [], feeds: []}

const contentOf = ({name, description, profiles, feeds}: WizardContent): WizardContent => ({
  name,
  description,
  profiles,
  feeds,
})

/** What a pack is made of waits for its maker, under `about`. */
export function useWizardState(about: string, content = NOTHING, targetDid?: string) {
  const [state, dispatch] = useReducer(reduce, undefined, () => ({
    ...readKeptForm(about, content),
    targetDid,
    currentStep: 'Details' as const,
    processing: false,
  }))
  useKeeping(about, content, contentOf(state))
  return [state, dispatch] as const
}

const textOf = ({name = '', description = '', profiles, feeds}: WizardContent) =>
  [name, description, ...profiles.map(({did}) => did), ...feeds.map(({uri}) => uri)].join('\n')

/** Whether something would be lost. */
export const hasChanged = (state: WizardState, before = NOTHING) => textOf(state) !== textOf(before)
