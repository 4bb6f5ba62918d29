import {LayoutAnimation} from 'react-native'
import type {ServiceDescription} from '@/atproto/lexicon/server'
import type {Direction} from '@/components/forms/ScreenTransition'
import type {SignupField, SignupMethod} from '@/lib/account/sign-up'

export enum SignupStep {
  INFO,
  HANDLE,
}

/** One wish to create the account. Each press makes a new one. */
export interface SubmitTask {
  handle: string
}

/** An account that was asked for. Whether it was made is not known: the answer got lost. */
export interface UnansweredSignUp {
  email: string
  handle: string
  password: string
  birthDate?: Date
}

/** What the reducer reports through. */
interface Analytics {
  metric(event: string, payload: Record<string, unknown>): void
  logger: {debug(message: string, context?: Record<string, unknown>): void}
}

export interface SignupState {
  activeStep: SignupStep
  screenTransitionDirection: Direction
  hasPrev: boolean
  method: SignupMethod
  email: string
  /** In E.164 form. */
  phone: string
  /** Proves that `phone` received its code. */
  phoneTicket: string
  password: string
  dateOfBirth?: Date
  handle: string
  serviceDescription?: ServiceDescription
  /** The domain under which the handle is made. */
  userDomain: string
  isLoading: boolean
  error: string
  errorField?: SignupField
  /** How many errors each field has shown. */
  fieldErrors: Partial<Record<SignupField, number>>
  pendingSubmit?: SubmitTask
  unanswered?: UnansweredSignUp
  /** How often the app was left during this sign-up. */
  backgroundCount: number
  analytics?: Analytics
}

export const initialState: SignupState = {
  activeStep: SignupStep.INFO,
  screenTransitionDirection: 'Forward',
  hasPrev: false,
  method: 'email',
  email: '',
  phone: '',
  phoneTicket: '',
  password: '',
  handle: '',
  userDomain: '',
  isLoading: false,
  error: '',
  fieldErrors: {},
  backgroundCount: 0,
}

export type SignupAction =
  | {type: 'setAnalytics'; value?: Analytics}
  | {type: 'prev' | 'next' | 'clearError' | 'incrementBackgroundCount'}
  | {type: 'setStep'; value: SignupStep}
  | {type: 'setServiceDescription'; value?: ServiceDescription}
  | {
      type: 'setEmail' | 'setPhone' | 'setPhoneTicket' | 'setPassword' | 'setHandle'
      value: string
    }
  | {type: 'setMethod'; value: SignupMethod}
  | {type: 'setDateOfBirth'; value?: Date}
  | {type: 'setIsLoading'; value: boolean}
  | {type: 'setError'; value: string; field?: SignupField}
  | {type: 'submit'; task: SubmitTask}
  | {type: 'setUnanswered'; value?: UnansweredSignUp}

const noError = {error: '', errorField: undefined}

function change(state: SignupState, action: SignupAction): Partial<SignupState> {
  const {activeStep, analytics} = state
  switch (action.type) {
    case 'setAnalytics':
      return {analytics: action.value}
    case 'prev':
      if (activeStep === SignupStep.INFO) return {}
      return {...noError, activeStep: activeStep - 1, screenTransitionDirection: 'Backward'}
    case 'next':
      if (activeStep === SignupStep.HANDLE) return {}
      return {...noError, activeStep: activeStep + 1, screenTransitionDirection: 'Forward'}
    case 'setStep':
      return {activeStep: action.value}
    case 'setServiceDescription':
      LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut)
      return {
        serviceDescription: action.value,
        userDomain: action.value?.availableUserDomains[0] ?? '',
        isLoading: false,
      }
    case 'setEmail':
      return {email: action.value}
    case 'setMethod':
      return {...noError, method: action.value}
    case 'setPhone':
      // The ticket is good for the number that it was given for.
      if (action.value === state.phone) return {}
      return {phone: action.value, phoneTicket: ''}
    case 'setPhoneTicket':
      return {phoneTicket: action.value}
    case 'setPassword':
      return {password: action.value}
    case 'setDateOfBirth':
      return {dateOfBirth: action.value}
    case 'setHandle':
      return {handle: action.value}
    case 'setIsLoading':
      return {isLoading: action.value}
    case 'setError':
      return {error: action.value, errorField: action.field, ...countError(state, action)}
    case 'clearError':
      return noError
    case 'submit':
      return {pendingSubmit: action.task}
    case 'setUnanswered':
      return {unanswered: action.value}
    case 'incrementBackgroundCount': {
      const backgroundCount = state.backgroundCount + 1
      analytics?.metric('signup:backgrounded', {activeStep, backgroundCount})
      return {backgroundCount}
    }
    default:
      return {}
  }
}

function countError(
  {fieldErrors, activeStep, analytics}: SignupState,
  {value, field}: {value: string; field?: SignupField},
) {
  if (!field) return
  const errorCount = (fieldErrors[field] ?? 0) + 1
  analytics?.metric('signup:fieldError', {field, errorCount, errorMessage: value, activeStep})
  return {fieldErrors: {...fieldErrors, [field]: errorCount}}
}

/** The reducer also reports, so it must run once an action: hand it to a store, not to a view's reducer hook. */
export function reducer(state: SignupState, action: SignupAction): SignupState {
  const next = {...state, ...change(state, action)}
  next.hasPrev = next.activeStep !== SignupStep.INFO
  const {activeStep, method, errorField, fieldErrors, isLoading, backgroundCount} = next
  // Named one by one: nothing that was typed may reach a log.
  state.analytics?.logger.debug('signup', {
    activeStep,
    method,
    errorField,
    fieldErrors,
    isLoading,
    backgroundCount,
  })
  if (activeStep !== state.activeStep) {
    state.analytics?.logger.debug('signup: step changed', {activeStep})
  }
  return next
}
