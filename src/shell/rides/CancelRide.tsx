import {useLingui} from '@lingui/react/macro'
import * as Prompt from '@/components/Prompt'
import {SecondAction} from '../hub/pieces'

interface Props {
  testID: string
  label: string
  /** What speaks against it, or when the ride is. */
  description: string | undefined
  onConfirm: () => void
}

/** Ends a ride that somebody counts on, once the rider has said so twice. */
export function CancelRide({testID, label, description, onConfirm}: Props) {
  const {t} = useLingui()
  const prompt = Prompt.usePromptControl()
  return (
    <>
      <SecondAction testID={testID} label={label} hint={t`Asks first`} onPress={prompt.open} />
      <Prompt.Basic
        control={prompt}
        title={t`Cancel this ride?`}
        description={description}
        confirmButtonCta={t`Cancel the ride`}
        confirmButtonColor="negative"
        cancelButtonCta={t`Keep it`}
        onConfirm={onConfirm}
      />
    </>
  )
}
