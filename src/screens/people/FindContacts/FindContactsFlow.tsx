/*
 * Shows the one screen that belongs to the current step of the search for friends. The state and
 * its dispatch come from outside, so the caller owns the progress. onBack travels by context and
 * not as a prop, so Step and the screens need not pass it on.
 */
import type {Dispatch} from 'react'
import {GetContacts} from './GetContacts'
import {ViewMatches} from './matches/ViewMatches'
import {PhoneInput} from './phone/PhoneInput'
import {VerifyNumber} from './phone/VerifyNumber'
import {
  type FindContactsAction,
  type FindContactsFlowState,
  FindContactsGoBackContext,
  type FlowContext,
} from './state'

interface Props {
  state: FindContactsFlowState
  dispatch: Dispatch<FindContactsAction>
  onBack?: () => void
  onCancel: () => void
  context?: FlowContext
}

/** Finds the people of the phone's address book on the network, step by step. */
export const FindContactsFlow = ({onBack, ...props}: Props) => (
  <FindContactsGoBackContext value={onBack}>
    <Step {...props} />
  </FindContactsGoBackContext>
)

/**
 * onCancel serves as skip, as cancel and, after the matches, as the way on: in each case the flow
 * is over for the caller. The switch narrows state to the type that the step's screen expects, so
 * a new step needs a case here.
 */
function Step({state, dispatch, onCancel, context = 'Standalone'}: Omit<Props, 'onBack'>) {
  const shared = {dispatch, context}
  switch (state.step) {
    case '1: phone input':
      return <PhoneInput state={state} {...shared} onSkip={onCancel} />
    case '2: verify number':
      return <VerifyNumber state={state} {...shared} onSkip={onCancel} />
    case '3: get contacts':
      return <GetContacts state={state} {...shared} onCancel={onCancel} />
    case '4: view matches':
      return <ViewMatches state={state} {...shared} onNext={onCancel} />
  }
}
