import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import {Pressable, TextInput, View} from 'react-native'
import {RichText} from '@/atproto/rich-text/rich-text'
import {ArrowsDiagonalOut_Stroke2_Corner0_Rounded as Expand} from '@/components/icons/ArrowsDiagonalOut'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {HITSLOP_10, MAX_GRAPHEME_LENGTH} from '@/lib/constants'
import {cleanError} from '@/lib/errors/texts'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {logger} from '@/logger'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {post} from '@/state/composer/post'
import {composerReducer, createComposerState} from '@/state/composer/state'
import {forget, getWritten, write as keep, useWritten} from '@/state/composer/written'
import {useAgent} from '@/state/session'
import {useComposerControls} from '@/state/shell/composer'
import {ReplyBar} from './ReplyBar'
import type {ReplyTarget} from './reply-context'

interface Props {
  replyTo: ReplyTarget
  /** The reply is written; `uri` is its address. */
  onSent: (uri: string) => void
  onClose: () => void
}

const WARN_FROM = 40
const TALLEST = 132

/** Answers a post from within its thread. */
export function InlineReplyComposer({replyTo, onSent, onClose}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const row = reading.row
  const agent = useAgent()
  const queryClient = useQueryClient()
  const at = replyTo.uri
  const [empty] = useState(() => ({state: createComposerState({})}))
  const {thread} = (useWritten(at) ?? empty).state
  const reply = thread.posts[0]!
  const {text} = reply.richtext
  const write = (typed: string) => {
    const richtext = new RichText({text: typed})
    richtext.detectFacetsWithoutResolution()
    const postAction = {type: 'update_richtext', richtext} as const
    const written = getWritten(at) ?? empty
    const action = {type: 'update_post', postId: reply.id, postAction} as const
    keep(at, {...written, state: composerReducer(written.state, action)})
  }
  const [isSending, setSending] = useState(false)
  const isBusy = useRef(false)
  const left = MAX_GRAPHEME_LENGTH - reply.shortenedGraphemeLength
  const canSend = text.trim() !== '' && left >= 0 && !isSending
  const name = createSanitizedDisplayName(replyTo.author)
  const {openComposer} = useComposerControls()
  useEnableKeyboardController(true)

  /** Goes on where there is room for pictures and for more posts. */
  const expand = () => {
    const onPostSuccess = ([uri]: string[]) => finish(uri!)
    openComposer({replyTo, logContext: 'PostReply', onPostSuccess})
    onClose()
  }
  const finish = (uri: string) => {
    forget(at)
    onSent(uri)
  }
  const send = async () => {
    if (!canSend || isBusy.current) return
    isBusy.current = true
    setSending(true)
    try {
      const {uris} = await post(agent, queryClient, {thread, replyTo: at})
      finish(uris[0]!)
    } catch (error) {
      logger.error('inline reply: post failed', {safeMessage: error})
      const message = cleanError(error)
      const isGone = message.includes('not locate record')
      Toast.show(isGone ? t`The post you are answering is gone` : message, {type: 'error'})
      setSending(false)
    }
    isBusy.current = false
  }

  return (
    <ReplyBar>
      <View style={[row, a.align_center, a.gap_sm, a.pb_sm]}>
        <Text numberOfLines={1} style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>
          {t`Replying to ${name}`}
        </Text>
        {left < WARN_FROM && (
          <Text
            style={[
              a.text_sm,
              a.tabular,
              left < 0 ? {color: palette.negative_500} : atoms.text_contrast_medium,
            ]}
          >
            {left}
          </Text>
        )}
        <Pressable
          testID="expandReply"
          accessibilityRole="button"
          accessibilityLabel={t`Add pictures and more`}
          disabled={isSending}
          hitSlop={HITSLOP_10}
          onPress={expand}
          style={a.px_sm}
        >
          <Expand size="sm" fill={atoms.text_contrast_medium.color} />
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Close the reply`}
          hitSlop={HITSLOP_10}
          onPress={onClose}
        >
          <Close size="sm" fill={atoms.text_contrast_medium.color} />
        </Pressable>
      </View>
      <View
        style={[
          row,
          a.align_end,
          atoms.bg_contrast_50,
          {borderRadius: RADIUS.bar, minHeight: MIN_TAP},
        ]}
      >
        <TextInput
          testID="replyInput"
          autoFocus
          multiline
          accessibilityLabel={t`Your reply`}
          placeholder={t`Your reply`}
          placeholderTextColor={atoms.text_contrast_medium.color}
          value={text}
          editable={!isSending}
          onChangeText={write}
          style={[
            a.flex_1,
            a.px_lg,
            atoms.text,
            {
              fontFamily: 'Inter-Regular',
              fontSize: 15,
              lineHeight: 21,
              paddingVertical: 11,
              maxHeight: TALLEST,
              outlineWidth: 0,
              outlineStyle: 'solid',
              ...reading.textStart,
            },
          ]}
        />
        <Pressable
          testID="replySend"
          accessibilityRole="button"
          accessibilityLabel={t`Send the reply`}
          accessibilityState={{disabled: !canSend}}
          disabled={!canSend}
          onPress={send}
          style={({pressed}) => [
            a.align_center,
            a.justify_center,
            a.rounded_full,
            {
              width: 36,
              height: 36,
              margin: 4,
              backgroundColor: canSend ? ACCENT_RAMP.primary_600 : palette.contrast_200,
              opacity: pressed ? 0.7 : 1,
              transform: [{scaleX: reading.sign}],
            },
          ]}
        >
          {isSending ? <Loader size="sm" /> : <MirvakSendGlyph size={20} color="#FFFFFF" />}
        </Pressable>
      </View>
    </ReplyBar>
  )
}
