import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {PLACED, useOnce} from '@/base/useOnce'
import {Still} from '@/components/forms/Still'
import {
  SheetButton,
  SheetField,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {LONGEST_POLL_ANSWER, LONGEST_POLL_QUESTION} from '@/lib/live/limits'
import {pollOf} from '@/lib/live/polls'
import {useSureCreatePollMutation} from '@/state/live/queries/polls'
import type {ToolPageProps} from './pages'

const SECONDS = [60, 120, 300, 600]

export function PollPage({streamId, onClose}: ToolPageProps) {
  const {t} = useLingui()
  const [question, setQuestion] = useState('')
  const [options, setOptions] = useState(['', '', '', ''])
  const [seconds, setSeconds] = useState(120)
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useSureCreatePollMutation(streamId)
  const poll = pollOf(question, options)

  const ask = async () => {
    if (!poll) return
    try {
      await mutateAsync({streamId, ...poll, seconds})
      return PLACED
    } catch (error) {
      const isRunning = error instanceof Error && /active poll/i.test(error.message)
      Toast.showError(
        error,
        isRunning ? t`A poll is already running` : t`The poll could not be started.`,
      )
    }
  }
  return (
    <SheetScroll
      foot={
        <SheetButton
          tone="strong"
          testID="pollAsk"
          label={t`Start the poll`}
          disabled={!poll || isBusy}
          onPress={() => once(ask, onClose)}
        />
      }
    >
      <SheetHead title={t`Poll`} />
      <Still isOn={isBusy}>
        <SheetField
          autoFocus
          testID="pollQuestion"
          label={t`Question`}
          placeholder={t`What do you want to know?`}
          maxLength={LONGEST_POLL_QUESTION}
          value={question}
          onChangeText={setQuestion}
        />
        {options.map((text, at) => {
          const number = at + 1
          return (
            <SheetField
              key={number}
              testID={`pollOption${number}`}
              label={at === 0 ? t`Choices` : undefined}
              placeholder={at < 2 ? t`Choice ${number}` : t`Choice ${number}, if you like`}
              maxLength={LONGEST_POLL_ANSWER}
              value={text}
              onChangeText={typed => setOptions(options.with(at, typed))}
            />
          )
        })}
        <SheetSectionTitle title={t`How long`} />
        <SheetGroup>
          {SECONDS.map(length => {
            const minutes = length / 60
            return (
              <SheetRow
                key={length}
                label={t`${plural(minutes, {one: '# minute', other: '# minutes'})}`}
                checked={length === seconds}
                onPress={() => setSeconds(length)}
              />
            )
          })}
        </SheetGroup>
      </Still>
    </SheetScroll>
  )
}
