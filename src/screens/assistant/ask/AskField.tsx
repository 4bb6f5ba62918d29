import {useLingui} from '@lingui/react/macro'
import {submitAsk, typeAskDraft, useAskComposer} from '@/state/assistant/ask/composer'
import {QuestionField, type QuestionFieldProps} from './QuestionField'

type Props = Pick<QuestionFieldProps, 'placeholder' | 'onStop' | 'leading' | 'trailing'>

/** Where one asks. What can't be sent yet stays in it. */
export function AskField({placeholder, ...props}: Props) {
  const {t} = useLingui()
  const {draft, answering, focusAt, listening} = useAskComposer()
  return (
    <QuestionField
      {...props}
      placeholder={listening ? t`I am listening…` : placeholder}
      words={draft}
      onType={typeAskDraft}
      onSend={() => submitAsk()}
      isBusy={answering}
      focusAt={focusAt}
    />
  )
}
