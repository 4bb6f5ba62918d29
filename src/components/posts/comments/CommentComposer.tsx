import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {Pressable, TextInput, type TextInputInstance, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {useIslandExpand} from '@/components/island/grow'
import {useIslandPress} from '@/components/island/press'
import {readingOf, useReading} from '@/components/kit/reading'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {useSheetInk} from '@/components/MirvakSheet/ink'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {MAX_GRAPHEME_LENGTH} from '@/lib/posts/limits'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useIsPicking} from '@/platform/picking'
import {openCameraForComment} from '@/state/composer/composer-camera'
import {lengthAsPost} from '@/state/composer/finish'
import {type Answered, useCameraReturn, useUnsentComment} from '@/state/posts/comments/unsent'
import {useRequireAltTextEnabled} from '@/state/preferences'
import {useRequireAuth} from '@/state/session'
import {ChosenMedia} from './writing/ChosenMedia'
import {MediaButtons} from './writing/MediaButtons'
import {TakeOut} from './writing/TakeOut'
import {useSendComment} from './writing/useSendComment'

interface Props {
  postUri: string
  post: PostView
  /** The comment that is answered; the post itself without one. */
  replyTo?: Answered
  onCancelReply: () => void
  onSent: () => void
  autoFocus?: boolean
}

const TALLEST = 110

/** Writes a comment, or an answer to one. What was typed stays until it has been sent. */
export function CommentComposer({postUri, post, replyTo, onCancelReply, onSent, autoFocus}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const ink = useSheetInk()
  const {row} = useReading()
  const requireAuth = useRequireAuth()
  const [{text, media}, change] = useUnsentComment(postUri)
  useCameraReturn(postUri, change)
  const {isSending, send, stop} = useSendComment({postUri, post, replyTo, onSent})
  const isLost = media?.type === 'image' && media.isLost
  const isPicking = useIsPicking()
  const hasContent = text.trim() !== '' || !!media
  const isWhole = !isLost && !isPicking
  const left = MAX_GRAPHEME_LENGTH - lengthAsPost(text)
  const canSend = hasContent && isWhole && left >= 0
  const needsAltText = useRequireAltTextEnabled()
  const lacksAltText = needsAltText && media?.type === 'image' && !media.image.alt?.trim()
  const [isReminded, setReminded] = useState(false)
  const press = () => {
    setReminded(lacksAltText)
    if (canSend && !lacksAltText) void send()
  }
  return (
    <View
      style={[
        a.px_lg,
        a.py_sm,
        a.gap_sm,
        a.border_t,
        {backgroundColor: ink.ground, borderColor: ink.rule},
      ]}
    >
      {replyTo && (
        <View style={[row, a.align_center, a.gap_sm]}>
          <Text numberOfLines={1} style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>
            {t`Replying to ${createSanitizedDisplayName(replyTo.value.post.author)}`}
          </Text>
          <TakeOut label={t`Reply to the post instead`} onPress={onCancelReply} />
        </View>
      )}
      {media && (
        <ChosenMedia
          media={media}
          isSending={isSending}
          onDescribe={alt =>
            media.type === 'image' && change({media: {...media, image: {...media.image, alt}}})
          }
          onStop={stop}
          onRemove={() => change({media: undefined})}
        />
      )}
      {isReminded && lacksAltText && (
        <Text role="alert" style={[a.text_sm, a.leading_snug, {color: palette.negative_500}]}>
          {t`Describe every picture and video first: you asked to be reminded.`}
        </Text>
      )}
      <View
        style={[
          row,
          a.align_end,
          {backgroundColor: ink.button, borderRadius: RADIUS.bar, minHeight: MIN_TAP},
        ]}
      >
        <MediaButtons
          disabled={isSending}
          onCamera={() => openCameraForComment(post, {text, media, replyTo})}
          onMedia={chosen => change({media: chosen})}
        />
        <Field
          text={text}
          answered={replyTo?.uri}
          autoFocus={autoFocus}
          editable={!isSending}
          onText={words => change({text: words})}
        />
        {left < 0 && (
          <Text style={[a.text_sm, a.tabular, {marginBottom: 12, color: palette.negative_500}]}>
            {left}
          </Text>
        )}
        <SendButton canSend={canSend} isSending={isSending} onPress={() => requireAuth(press)} />
      </View>
    </View>
  )
}

interface FieldProps {
  text: string
  /** Whoever chooses a comment to answer writes at once. */
  answered?: string
  autoFocus?: boolean
  editable: boolean
  onText: (text: string) => void
}

function Field({text, answered, autoFocus, editable, onText}: FieldProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  const {expand} = useIslandExpand()
  const field = useRef<TextInputInstance>(null)
  useEffect(() => {
    if (answered) field.current?.focus()
  }, [answered])
  // What is typed runs as its own words do.
  const typed = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  return (
    <TextInput
      ref={field}
      testID="commentInput"
      autoFocus={autoFocus}
      multiline
      editable={editable}
      accessibilityLabel={t`Your comment`}
      placeholder={t`Add a comment`}
      placeholderTextColor={atoms.text_contrast_medium.color}
      value={text}
      onChangeText={onText}
      // The keyboard takes so much of the room that the discussion needs the rest.
      onFocus={expand}
      style={[
        a.flex_1,
        resolveTextStyle({...a.text_md, ...atoms.text}, fonts, typed.rtl),
        {
          paddingVertical: 11,
          marginHorizontal: 4,
          maxHeight: TALLEST,
          outlineWidth: 0,
          outlineStyle: 'solid',
          ...typed.textStart,
        },
      ]}
    />
  )
}

interface SendButtonProps {
  canSend: boolean
  isSending: boolean
  onPress: () => void
}

function SendButton({canSend, isSending, onPress}: SendButtonProps) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {sign} = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      testID="commentSend"
      accessibilityRole="button"
      accessibilityLabel={t`Send the comment`}
      hitSlop={4}
      disabled={!canSend || isSending}
      {...press(onPress)}
      style={[
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {
          width: 36,
          height: 36,
          margin: 4,
          backgroundColor: canSend ? ACCENT_RAMP.primary_600 : palette.contrast_200,
          transform: [{scaleX: sign}],
        },
      ]}
    >
      {isSending ? <Loader size="sm" /> : <MirvakSendGlyph size={20} color="#FFFFFF" />}
    </Pressable>
  )
}
