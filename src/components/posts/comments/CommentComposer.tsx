import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {Image} from 'expo-image'
import {createRef, useEffect, useRef, useState} from 'react'
import {Pressable, TextInput, type TextInputInstance, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {graphemeLength} from '@/atproto/rich-text/graphemes'
import {attempt} from '@/base/attempt'
import {GifSelectDialog} from '@/components/composer/gif-picker/GifSelectDialog'
import {LostPicture} from '@/components/composer/LostPicture'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useIslandExpand} from '@/components/island/grow'
import {useIslandPress} from '@/components/island/press'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {readingOf, useReading} from '@/components/kit/reading'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {useSheetInk} from '@/components/MirvakSheet/ink'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {ACCENT_RAMP, atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {HAS_GIFS} from '@/lib/api/gifs'
import {isCancelledError} from '@/lib/errors/kinds'
import {MAX_GRAPHEME_LENGTH} from '@/lib/posts/limits'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {tenorUrlToZudiGifUrl} from '@/lib/strings/gifs'
import {logger} from '@/logger'
import {pickImages, requestPhotosPermission} from '@/platform/photos'
import {useIsPicking} from '@/platform/picking'
import {whileSignedIn} from '@/state/cache/toggle'
import {answeredOf} from '@/state/composer/answered'
import {openCameraForComment} from '@/state/composer/composer-camera'
import {type CommentMedia, submitOrKeep} from '@/state/posts/comments/submit'
import {
  type Answered,
  emptyComment,
  useCameraReturn,
  useUnsentComment,
} from '@/state/posts/comments/unsent'
import {useAgent, useRequireAuth} from '@/state/session'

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
const PREVIEW = 64

const previewOf = (media: CommentMedia) =>
  media.type === 'gif'
    ? tenorUrlToZudiGifUrl(media.gif.media_formats.tinygif.url)
    : media.image.path

/** One at a time, until it is stopped. */
function useSending(run: (signal: AbortSignal) => Promise<void>) {
  const [isSending, setSending] = useState(false)
  const isBusy = useRef(false)
  const control = useRef<AbortController>(undefined)
  const send = async () => {
    if (isBusy.current) return
    isBusy.current = true
    setSending(true)
    control.current = new AbortController()
    await run(control.current.signal)
    isBusy.current = false
    setSending(false)
  }
  return {isSending, send, stop: () => control.current?.abort()}
}

/** Writes a comment, or an answer to one. What was typed stays until it has been sent. */
export function CommentComposer({postUri, post, replyTo, onCancelReply, onSent, autoFocus}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const ink = useSheetInk()
  const {fonts} = useAlf()
  const reading = useReading()
  const row = reading.row
  const press = useIslandPress()
  const {expand} = useIslandExpand()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const requireAuth = useRequireAuth()
  const [{text, media}, change] = useUnsentComment(postUri)
  useCameraReturn(postUri, change)
  const [gifPicker] = useState(() => createRef<{open: () => void}>())
  const field = useRef<TextInputInstance>(null)
  const answered = replyTo?.uri
  useEffect(() => {
    if (answered) field.current?.focus()
  }, [answered])
  // What is typed runs as its own words do.
  const typed = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  const isLost = media?.type === 'image' && media.isLost
  const hasContent = text.trim() !== '' || !!media
  const isPicking = useIsPicking()
  const isWhole = !isLost && !isPicking
  const canSend = hasContent && isWhole && graphemeLength(text) <= MAX_GRAPHEME_LENGTH

  const {isSending, send, stop} = useSending(async signal => {
    // By the time of an answer, others may be writing here.
    const isCurrent = whileSignedIn()
    await attempt(
      async () => {
        const targetUri = replyTo?.uri ?? postUri
        const comment = {agent, queryClient, targetUri, text, media, signal}
        const answered = answeredOf(replyTo?.value.post ?? post)
        const place = {replyTo: answered, from: {commentsOf: postUri}}
        const outcome = await submitOrKeep(comment, place)
        if (isCurrent()) {
          // Whoever was away meanwhile may be writing another one.
          emptyComment(postUri, {text: text.trim(), hasMedia: !!media})
          if (outcome === 'kept') onCancelReply()
          else onSent()
        }
      },
      error => {
        if (isCurrent() && !isCancelledError(error)) {
          logger.error('comments: comment failed', {safeMessage: error})
          Toast.showError(error)
        }
      },
    )
  })
  const pick = async () => {
    if ((await requestPhotosPermission()) !== 'granted') {
      Toast.show(
        t`Mirvak isn’t allowed to see your photos. You can allow it in the phone’s settings.`,
      )
      return
    }
    await attempt(async () => {
      const [picked] = await pickImages(1)
      if (picked) change({media: {type: 'image', image: picked}})
    }, Toast.showError)
  }

  const stopping = t({message: 'Stop', context: 'Stop sending'})
  const removing = media?.type === 'gif' ? t`Remove the GIF` : t`Remove the picture`
  const removal = isSending ? stopping : removing
  const round = {width: 36, height: 36, margin: 4}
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
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t`Reply to the post instead`}
            hitSlop={HITSLOP_10}
            {...press(onCancelReply)}
          >
            <Close size="sm" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        </View>
      )}
      {media && (
        <View style={[row, a.align_center, a.gap_sm]}>
          {isLost ? (
            <View style={a.flex_1}>
              <LostPicture />
            </View>
          ) : (
            <Image
              source={{uri: previewOf(media)}}
              accessibilityLabel={
                media.type === 'gif' ? media.gif.title : t`The picture of your comment`
              }
              style={[a.rounded_sm, {width: PREVIEW, height: PREVIEW}]}
            />
          )}
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={removal}
            hitSlop={HITSLOP_10}
            {...press(() => (isSending ? stop() : change({media: undefined})))}
          >
            <Close size="sm" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        </View>
      )}
      <View
        style={[
          row,
          a.align_end,
          {backgroundColor: ink.button, borderRadius: RADIUS.bar, minHeight: MIN_TAP},
        ]}
      >
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Add a picture`}
          hitSlop={{top: 4, bottom: 4}}
          disabled={isSending}
          {...press(() => requireAuth(pick))}
          style={[a.align_center, a.justify_center, round]}
        >
          <Picture size="md" fill={atoms.text_contrast_medium.color} />
        </Pressable>
        <Pressable
          testID="commentCamera"
          accessibilityRole="button"
          accessibilityLabel={t`Open the camera`}
          hitSlop={{top: 4, bottom: 4}}
          disabled={isSending}
          {...press(() => requireAuth(() => openCameraForComment(post, {text, media, replyTo})))}
          style={[a.align_center, a.justify_center, round, {marginLeft: 0, marginRight: 0}]}
        >
          <Camera size="md" fill={atoms.text_contrast_medium.color} />
        </Pressable>
        {HAS_GIFS && (
          <Pressable
            testID="commentGif"
            accessibilityRole="button"
            accessibilityLabel={t`Add a GIF`}
            hitSlop={{top: 4, bottom: 4}}
            disabled={isSending}
            {...press(() => requireAuth(() => gifPicker.current?.open()))}
            style={[a.align_center, a.justify_center, round, {marginLeft: 0, marginRight: 0}]}
          >
            <View
              style={[
                a.rounded_xs,
                {
                  borderWidth: 1.5,
                  borderColor: atoms.text_contrast_medium.color,
                  paddingHorizontal: 3,
                },
              ]}
            >
              <Text
                allowFontScaling={false}
                style={[a.font_bold, atoms.text_contrast_medium, {fontSize: 11, lineHeight: 14}]}
              >
                GIF
              </Text>
            </View>
          </Pressable>
        )}
        <TextInput
          ref={field}
          testID="commentInput"
          autoFocus={autoFocus}
          multiline
          editable={!isSending}
          accessibilityLabel={t`Your comment`}
          placeholder={t`Add a comment`}
          placeholderTextColor={atoms.text_contrast_medium.color}
          value={text}
          onChangeText={words => change({text: words})}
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
        <Pressable
          testID="commentSend"
          accessibilityRole="button"
          accessibilityLabel={t`Send the comment`}
          hitSlop={4}
          disabled={!canSend || isSending}
          {...press(() => requireAuth(() => canSend && send()))}
          style={[
            a.align_center,
            a.justify_center,
            a.rounded_full,
            round,
            {
              backgroundColor: canSend ? ACCENT_RAMP.primary_600 : palette.contrast_200,
              transform: [{scaleX: reading.sign}],
            },
          ]}
        >
          {isSending ? <Loader size="sm" /> : <MirvakSendGlyph size={20} color="#FFFFFF" />}
        </Pressable>
      </View>
      <GifSelectDialog
        controlRef={gifPicker}
        onSelectGif={gif => change({media: {type: 'gif', gif}})}
      />
    </View>
  )
}
