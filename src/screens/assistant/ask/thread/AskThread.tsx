import {type Ref, useEffect} from 'react'
import {type HostInstance, View} from 'react-native'
import type {Store} from '@/base/store'
import {SetupSteps} from '@/components/assistant/thread/setup'
import {useReading} from '@/components/kit/reading'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {atoms as a} from '@/components/theme'
import type {AskEntry} from '@/state/assistant/talk/entry'
import type {TalkState} from '@/state/assistant/talk/talk'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {type EntryActions, EntryRow} from './EntryRow'
import {ThreadList} from './ThreadList'
import {useHeardAnswer} from './useHeardAnswer'
import {useThreadPlace} from './useThreadPlace'

const keyOf = ({key}: AskEntry) => key

interface Props {
  state: Pick<TalkState, 'thread' | 'work' | 'isInSetup' | 'answerKey'>
  /** The answer so far, while it comes. */
  words: Store<string>
  isAnswering: boolean
  isStill: boolean
  actions: EntryActions
  /** Gets the view of the user's words when they are the last. */
  wordsRef?: Ref<HostInstance>
}

/** The conversation, with what is worked on at its end. */
export function AskThread({state, words, isAnswering, isStill, actions, wordsRef}: Props) {
  const {thread, work, isInSetup, answerKey} = state
  const steps = work?.steps
  const coming: AskEntry = {key: answerKey, role: 'assistant', text: ''}
  const rows = isAnswering ? [...thread, coming] : thread
  const last = thread.at(-1)
  const isWorking = isAnswering || !!steps
  const place = useThreadPlace(rows, isWorking, keyOf)
  const {selfStart} = useReading()
  // A press on the seat of the tab that is open.
  const {toEnd} = place
  useEffect(() => (isStill ? undefined : listenSoftReset(() => toEnd())), [isStill, toEnd])
  useHeardAnswer(!isWorking && last?.role === 'assistant' ? last : undefined, isStill)
  return (
    <ThreadList
      place={place}
      testID="askThread"
      data={rows}
      keyExtractor={keyOf}
      renderItem={({item}) => (
        <EntryRow
          entry={item}
          live={isAnswering && item.key === answerKey ? words : undefined}
          isLast={!isWorking && item === last}
          isInSetup={isInSetup}
          actions={actions}
          wordsRef={item === last ? wordsRef : undefined}
        />
      )}
      ListFooterComponent={
        <View style={[a.px_lg, a.pt_lg, a.pb_xl, a.gap_md]}>
          {!!steps?.length && <SetupSteps steps={steps} />}
          <View style={selfStart}>
            <AskMirvakMark size={28} thinking={isWorking} paused={isStill || !isWorking} />
          </View>
        </View>
      }
    />
  )
}
