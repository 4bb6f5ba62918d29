import {submitAsk, typeAskDraft, useAskComposer} from '@/state/ask/composer'
import {QuestionField, type QuestionFieldProps} from './QuestionField'

type Props = Pick<QuestionFieldProps, 'placeholder' | 'onStop' | 'leading' | 'trailing'>

/** Where one asks. What can't be sent yet stays in it. */
export function AskField(props: Props) {
  const {draft, answering, focusAt} = useAskComposer()
  return (
    <QuestionField
      {...props}
      words={draft}
      onType={typeAskDraft}
      onSend={() => submitAsk()}
      isBusy={answering}
      focusAt={focusAt}
    />
  )
}
