import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {MessageView} from '@/atproto/lexicon/chat'
import {createSerial} from '@/base/serial'
import {useStable} from '@/base/useStable'
import * as Toast from '@/components/Toast'
import type {ResolvedLink} from '@/lib/api/resolve'
import {LONGEST_MESSAGE} from '@/lib/messages/limits'
import {whileSignedIn} from '@/state/cache/toggle'
import {keepDraft} from '@/state/messages/drafts'
import {useOwnConvoPart} from '@/state/messages/own/provider'
import {useGetPost} from '@/state/posts/queries/query'
import {RQKEY_LINK} from '@/state/queries/resolve-link'
import {useAgent, useSession} from '@/state/session'
import type {ComposerApi} from '../composer/api'
import {useMessageEmbed} from '../composer/quoted-post'
import type {ChatActions} from './chat-actions'
import {composeMessage} from './send'

/** Messages of a conversation go out in the order of the presses. */
const inOrder = createSerial()

interface Composing {
  chatActions: ChatActions
  convoId: string
  replyingTo?: MessageView
  setReplyingTo: (message?: MessageView) => void
}

/** Actions of the field under the messages. They stay the same ones: it is not drawn for each message that comes. */
export function useComposerApi(
  {chatActions, convoId, replyingTo, setReplyingTo}: Composing,
  expectOwn: () => void,
): ComposerApi {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const getPost = useGetPost()
  const own = useOwnConvoPart(({sendMediaMessage, sendVoiceMessage, sendTyping}) => ({
    sendMediaMessage,
    sendVoiceMessage,
    sendTyping,
  }))
  const {embedUri, setEmbed} = useMessageEmbed(convoId)
  const {backend} = chatActions
  const userDid = useSession().currentAccount?.did ?? ''

  // Quote and reply are taken at the press: the next one begins with nothing.
  const onSendMessage = useStable(async (text: string) => {
    const replyToId = replyingTo?.id
    const isSameUser = whileSignedIn()
    setReplyingTo(undefined)
    // The preview over the field has found it already.
    const shown = queryClient.getQueryData<ResolvedLink>(RQKEY_LINK(embedUri ?? ''))
    const quoted = shown?.type === 'record' ? shown.record.uri : embedUri
    if (embedUri) setEmbed()
    return inOrder(convoId, async () => {
      const message = await composeMessage(
        {text, embedUri: quoted, backend},
        {getPost, resolver: agent},
      )
      if (!isSameUser()) {
        // Nothing goes out for them now: the words wait here.
        keepDraft(userDid, convoId, {text})
        return true
      }
      if (message) {
        expectOwn()
        // Also when the page was left meanwhile.
        chatActions.sendMessage?.(message, replyToId)
        if (embedUri && !message.embed) {
          setEmbed(embedUri)
          Toast.show(t`The post could not be loaded, so only your words were sent.`, {
            type: 'error',
          })
        }
        return true
      }
      if (embedUri) {
        setEmbed(embedUri)
        Toast.show(t`The post could not be loaded, so nothing was sent.`, {type: 'error'})
      }
      return !embedUri
    })
  })
  const onClearReply = useStable(() => setReplyingTo(undefined))
  const {sendMediaMessage, sendVoiceMessage, sendTyping} = own ?? {}
  return {
    onSendMessage,
    sendDisabled: !chatActions.sendMessage,
    replyingTo,
    onClearReply,
    onSendMedia:
      sendMediaMessage &&
      // A reply is words: it stays chosen for those that come next.
      ((type, params) => {
        void inOrder(convoId, async () => {
          expectOwn()
          sendMediaMessage(type, params)
        })
      }),
    onSendVoice:
      sendVoiceMessage &&
      ((uri, duration, waveform) => {
        expectOwn()
        sendVoiceMessage(uri, duration, waveform)
      }),
    onTyping: sendTyping,
    embedUri,
    setEmbed,
    convoId,
    maxLength: LONGEST_MESSAGE[backend],
  }
}
