import {useEffect} from 'react'
import {FindContactsFlow} from '@/screens/people/FindContacts/FindContactsFlow'
import {useFindContactsFlowState} from '@/screens/people/FindContacts/state'
import {useOnboardingInternalState} from './state'

/** Finds the friends of a new account. */
export function StepContacts() {
  const {dispatch, ownBack} = useOnboardingInternalState()
  const [flow, dispatchFlow] = useFindContactsFlowState()
  const isAtCode = flow.step === '2: verify number'
  useEffect(() => {
    ownBack.current = isAtCode ? () => dispatchFlow({type: 'BACK'}) : undefined
    return () => {
      ownBack.current = undefined
    }
  }, [isAtCode, ownBack, dispatchFlow])
  return (
    <FindContactsFlow
      key={flow.step}
      state={flow}
      dispatch={dispatchFlow}
      context="Onboarding"
      onCancel={() => dispatch({type: 'next'})}
    />
  )
}
