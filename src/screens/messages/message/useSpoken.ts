import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import type {MessageView} from '@/atproto/lexicon/chat'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {blockedWords} from '@/lib/messages/preview'
import {getMirvakExtensions} from '@/lib/messages/view'
import {useMessageChat} from './context'
import {useNameOf} from './ReplyQuote'
import {summaryOf} from './summary'

/** Gives `spoken(message)`: whose it is and what it says, for whoever doesn't see on which side it stands. */
export function useSpoken() {
  const {listed} = useReading()
  const {t} = useLingui()
  const named = useNamed()
  const {_} = useI18n()
  const nameOf = useNameOf()
  const {isUnheard} = useMessageChat()
  return (message: MessageView) => {
    if (isUnheard?.(message.sender.did)) return blockedWords({_})
    const {originalEmbed: own, isForwarded, isEdited} = getMirvakExtensions(message) ?? {}
    const who = nameOf(message.sender.did)
    const embedType = own?.type ?? message.embed?.$type
    const {words} = summaryOf({_}, {text: message.text, embedType, embedData: own?.data})
    return listed([named(who, words), isForwarded && t`Forwarded`, isEdited && t`Edited`])
  }
}
