/*
 * Holds the state of the e-mail forms as pure reducers, without requests or timers. Update and
 * Verify share the fields of Common and hand what they do not treat themselves to change; the page
 * for turning codes off has a reducer of its own, with two statuses. In all three, setError also
 * ends whatever was pending, and setting a status clears the old error.
 */
import {validate} from '@/lib/strings/email-address'

export type Status = 'default' | 'pending' | 'success' | 'error'

interface Common {
  mutationStatus: Status
  error: string
  token: string
}

type CommonAction =
  | {type: 'setError'; error: string}
  | {type: 'setMutationStatus'; status: Status}
  | {type: 'setToken'; token: string}

/**
 * The spread keeps the fields that State adds to Common, such as step and email.
 */
function change<State extends Common>(state: State, action: CommonAction): State {
  switch (action.type) {
    case 'setError':
      return {...state, error: action.error, mutationStatus: 'error'}
    case 'setMutationStatus':
      return {...state, error: '', mutationStatus: action.status}
    case 'setToken':
      // Typing takes the old error away, but leaves the status as it is.
      return {...state, error: '', token: action.token}
  }
}

interface UpdateState extends Common {
  step: 'email' | 'token'
  email: string
  emailValid: boolean
}

type UpdateAction =
  CommonAction | {type: 'setStep'; step: UpdateState['step']} | {type: 'setEmail'; email: string}

export const UPDATE: UpdateState = {
  step: 'email',
  mutationStatus: 'default',
  error: '',
  email: '',
  emailValid: false,
  token: '',
}

export function updateReducer(state: UpdateState, action: UpdateAction): UpdateState {
  switch (action.type) {
    case 'setStep':
      return {...state, step: action.step}
    // A code belongs to the address that it was asked for.
    case 'setEmail': {
      const {email} = action
      // Typing another address in the token step therefore hides the code field, and the next
      // submit starts over without a code.
      return {...state, step: 'email', email, emailValid: validate(email.trim()), token: ''}
    }
    default:
      return change(state, action)
  }
}

interface VerifyState extends Common {
  step: 'start' | 'token' | 'success'
}

type VerifyAction = CommonAction | {type: 'setStep'; step: VerifyState['step']}

export const verifyFrom = (step: VerifyState['step']): VerifyState => ({
  step,
  mutationStatus: 'default',
  error: '',
  token: '',
})

/**
 * Unlike in updateReducer, a new step also clears the error and the status: send goes from
 * 'pending' straight to 'token' with a free button.
 */
export const verifyReducer = (state: VerifyState, action: VerifyAction): VerifyState =>
  action.type === 'setStep'
    ? {...state, step: action.step, error: '', mutationStatus: 'default'}
    : change(state, action)

interface DisableState {
  step: 'request' | 'token'
  emailStatus: Status
  tokenStatus: Status
  error: string
}

type DisableAction =
  | {type: 'setError'; error: string}
  | {type: 'setStep'; step: DisableState['step']}
  | {type: 'setEmailStatus'; status: Status}
  | {type: 'setTokenStatus'; status: Status}

export const DISABLE: DisableState = {
  step: 'request',
  emailStatus: 'default',
  tokenStatus: 'default',
  error: '',
}

export function disableReducer(state: DisableState, action: DisableAction): DisableState {
  switch (action.type) {
    case 'setError':
      // One error serves both steps, so both statuses leave 'pending' whichever request failed.
      return {...state, error: action.error, emailStatus: 'error', tokenStatus: 'error'}
    case 'setStep':
      return {...state, error: '', step: action.step}
    case 'setEmailStatus':
      return {...state, error: '', emailStatus: action.status}
    case 'setTokenStatus':
      return {...state, error: '', tokenStatus: action.status}
  }
}
