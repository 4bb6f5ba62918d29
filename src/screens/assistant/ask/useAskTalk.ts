import {i18n} from '@lingui/core'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {useStore} from '@/base/store'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {businessAnswers} from '@/screens/account/Onboarding/business-kinds'
import {focusAskInput, setAskAnswering, setAskSubmitter} from '@/state/assistant/ask/composer'
import {type AskIntent, clearAskIntent, useAskIntent} from '@/state/assistant/ask/intent'
import {onCardConfirmed} from '@/state/assistant/cards/buyer'
import {useAssistantQuestionAnswers} from '@/state/assistant/cards/question'
import {CONVERSATIONS} from '@/state/assistant/conversations/keep'
import {useSellerRole} from '@/state/assistant/talk/seller-role'
import {createTalk} from '@/state/assistant/talk/talk'
import {queryClient} from '@/state/queries/client'
import {openWorkAsked} from '@/state/rides/drive/asked'
import type {ScreenProps} from '@/state/shell/navigation/params'

const setupChoices = () =>
  businessAnswers(message => i18n._(message))
    .filter(({answer}) => answer !== 'exploring')
    .map(({title}) => title)

const titleOf = (id: string) =>
  queryClient.getQueryData<VornChatSummary[]>(CONVERSATIONS)?.find(chat => chat.id === id)?.title

/** The screen's conversation, with the field and those who open it from elsewhere. */
export function useAskTalk({route, navigation}: ScreenProps<'AskMirvak'>) {
  const linked = route.params?.conversation
  const [talk] = useState(() => createTalk({setupChoices}))
  const role = useSellerRole()
  const state = useStore(talk.store)
  const {streaming} = useStore(talk.answer.store)
  const isBusy = streaming || !!state.work || (!!state.loading && !state.loading.hasFailed)

  useEffect(() => talk.setRole(role), [talk, role])
  useEffect(() => talk.end, [talk])
  useEffect(() => {
    // To a question of the app, "I deliver" is an answer.
    const isAsked = (words: string) => !talk.isSettingUp() && openWorkAsked(words)
    return setAskSubmitter(words => isAsked(words) || talk.send(words))
  }, [talk])
  useEffect(() => {
    setAskAnswering(isBusy)
    return () => setAskAnswering(false)
  }, [isBusy])
  const isInFront = useIsFocused()
  useAssistantQuestionAnswers(talk.answerQuestion, isInFront)
  useEffect(() => {
    if (!isInFront) return
    return onCardConfirmed(({cards}) => talk.noteMade(cards))
  }, [talk, isInFront])

  const intent = useAskIntent()
  const open = useEffectEvent((wish: AskIntent) => {
    if (wish.kind === 'chat') void talk.loadChat(wish.id, wish.title, wish.about)
    else if (wish.kind === 'new') talk.startChat(wish.about)
    else {
      talk.startSetup(wish.seed)
      if (!wish.seed) focusAskInput()
    }
    clearAskIntent()
  })
  useEffect(() => {
    if (intent) open(intent)
  }, [intent])
  useEffect(() => {
    if (!linked) return
    // The same link works again.
    navigation.setParams({conversation: undefined})
    void talk.loadChat(linked, titleOf(linked) ?? '')
  }, [talk, linked, navigation])
  return {talk, role, state, streaming, isBusy}
}
