/*
 * Renders one fixed sentence of shape 'switch', whose start part reads "Start another one" and
 * calls startBusiness with 'switch' when pressed.
 */
import {useLingui} from '@lingui/react/macro'
import {startBusiness} from '@/state/business/pill/start'
import {BusinessSentence} from '../BusinessSentence'

/** Above all businesses of the user. */
export function SwitchHead() {
  const {t} = useLingui()
  const start = {label: t`Start another one`, onPress: () => startBusiness('switch')}
  return <BusinessSentence keep model={{shape: 'switch', parts: {start}}} />
}
