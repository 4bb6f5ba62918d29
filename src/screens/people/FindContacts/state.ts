/*
 * Keeps the state of the contact search as a chain of steps: number, code, contacts, matches. The
 * screens dispatch actions, and the reducer checks that each one fits the current step and builds
 * the next state, carrying over only what that step needs. The types tie each screen to the state
 * of its own step. Apart from that, a context lets the host of the flow say how to go back.
 */
import {createContext, type Dispatch, useContext, useReducer} from 'react'
import type {GestureResponderEvent} from 'react-native'
import type {ProfileView} from '@/atproto/lexicon/actor'
import type {DeviceContact} from '@/platform/contacts'

/** An account of the network, and whom of the address book it was found for. */
export interface ContactMatch {
  profile: ProfileView
  /**
   * Without it, the account can be searched for by its own names only.
   */
  contact?: DeviceContact
}

interface Phone {
  /** As the phone step formatted it, without the country's code. */
  phoneNumber: string
  /**
   * The country's letters, such as 'US'; the calling code is worked out from them when the full
   * number is needed.
   */
  phoneCountryCode: string
}

/**
 * The step's name tells the members apart, so TypeScript allows a token, say, only after the step
 * has been checked. In the first step the number is optional, as it is there only after coming
 * back.
 */
export type FindContactsFlowState =
  | ({step: '1: phone input'} & Partial<Phone>)
  | ({step: '2: verify number'; lastSentAt: Date | null} & Phone)
  | ({step: '3: get contacts'; token: string; contacts?: DeviceContact[]} & Phone)
  | {
      step: '4: view matches'
      /** Those who matched nobody. */
      contacts: DeviceContact[]
      /**
       * May hold the same account more than once; foundIn shows it once.
       */
      matches: ContactMatch[]
      /**
       * Kept beside the matches instead of removing them, so that a failed dismissal brings the
       * person back to the same place.
       */
      dismissedMatches: ReadonlySet<string>
    }

type StepName = FindContactsFlowState['step']
/**
 * Picks the member with the given step: StateOf<'2: verify number'> is the one with lastSentAt.
 */
export type StateOf<Step extends StepName> = Extract<FindContactsFlowState, {step: Step}>

export type FindContactsAction =
  | {type: 'SUBMIT_PHONE_NUMBER'; payload: Phone}
  | {type: 'RESEND_VERIFICATION_CODE'}
  | {type: 'VERIFY_PHONE_NUMBER_SUCCESS'; payload: {token: string}}
  | {type: 'BACK'}
  | {type: 'GET_CONTACTS_SUCCESS'; payload: {contacts: DeviceContact[]}}
  | {
      type: 'SYNC_CONTACTS_SUCCESS'
      payload: {contacts: DeviceContact[]; matches: ContactMatch[]}
    }
  | {type: 'DISMISS_MATCH'; payload: {did: string}}
  | {type: 'DISMISS_MATCH_FAILED'; payload: {did: string}}

export class InvalidStateTransitionError extends Error {
  override name = 'InvalidStateTransitionError'
}

/**
 * Throws when an action comes in the wrong step, such as an answer that arrives after the user has
 * gone back. Past the call, TypeScript knows the state as that step's, so the cases can read its
 * fields.
 */
function assertStep<Step extends StepName>(
  state: FindContactsFlowState,
  step: Step,
): asserts state is StateOf<Step> {
  if (state.step === step) return
  throw new InvalidStateTransitionError(
    `Invalid state transition: expecting ${step}, got ${state.step}`,
  )
}

export function reducer(
  state: FindContactsFlowState,
  action: FindContactsAction,
): FindContactsFlowState {
  switch (action.type) {
    case 'SUBMIT_PHONE_NUMBER':
      assertStep(state, '1: phone input')
      // No time is set for the first code; the code step counts from its own opening instead.
      return {step: '2: verify number', ...action.payload, lastSentAt: null}
    case 'RESEND_VERIFICATION_CODE':
      assertStep(state, '2: verify number')
      return {...state, lastSentAt: new Date()}
    case 'VERIFY_PHONE_NUMBER_SUCCESS': {
      assertStep(state, '2: verify number')
      const {phoneNumber, phoneCountryCode} = state
      const {token} = action.payload
      // The fields are named one by one, so that lastSentAt does not come along.
      return {step: '3: get contacts', token, phoneNumber, phoneCountryCode}
    }
    case 'BACK': {
      assertStep(state, '2: verify number')
      const {phoneNumber, phoneCountryCode} = state
      // The number goes back with the user, and the phone step fills its field from it.
      return {step: '1: phone input', phoneNumber, phoneCountryCode}
    }
    case 'GET_CONTACTS_SUCCESS':
      assertStep(state, '3: get contacts')
      // Stays in the same step: the contacts are read, but not yet compared with the accounts.
      return {...state, contacts: action.payload.contacts}
    case 'SYNC_CONTACTS_SUCCESS':
      assertStep(state, '3: get contacts')
      // The old state is not spread here, so token and phone number are left behind. The contacts
      // come from the action, not from those stored before.
      return {step: '4: view matches', ...action.payload, dismissedMatches: new Set()}
    case 'DISMISS_MATCH': {
      assertStep(state, '4: view matches')
      // Copied before adding, because the old state must not change under React. A did that is
      // already there makes no difference.
      const dismissedMatches = new Set(state.dismissedMatches).add(action.payload.did)
      return {...state, dismissedMatches}
    }
    case 'DISMISS_MATCH_FAILED': {
      assertStep(state, '4: view matches')
      const dismissedMatches = new Set(state.dismissedMatches)
      // Makes the account visible again; if the did is not in the set, nothing happens.
      dismissedMatches.delete(action.payload.did)
      return {...state, dismissedMatches}
    }
  }
}

const START: FindContactsFlowState = {step: '1: phone input'}

/**
 * The initial state counts at the first render only; a different one passed later does not restart
 * the flow.
 */
export const useFindContactsFlowState = (initial: FindContactsFlowState = START) =>
  useReducer(reducer, initial)

export type FlowContext = 'Standalone' | 'Onboarding'

export interface StepProps<Step extends StepName> {
  state: StateOf<Step>
  dispatch: Dispatch<FindContactsAction>
  context: FlowContext
}

/** How the host of the flow goes back, where it does so itself. */
export const FindContactsGoBackContext = createContext<(() => void) | undefined>(undefined)
FindContactsGoBackContext.displayName = 'FindContactsGoBackContext'

/** For the steps' back controls; nothing where the usual way back will do. */
export function useOnPressBackButton() {
  // Undefined without a provider, and then the hook returns undefined too. Otherwise the handler
  // stops the event's default action before it calls goBack, so that the two do not both take
  // effect; it also works without an event.
  const goBack = useContext(FindContactsGoBackContext)
  return (
    goBack &&
    ((event?: GestureResponderEvent) => {
      event?.preventDefault?.()
      goBack()
    })
  )
}
