/*
 * Renders the bar in which a comment is typed, given a picture and sent. Text, picture and sending
 * state live here, while the answered comment belongs to the caller, who learns through
 * `onCancelReply` and `onSent` when to drop it. Picking and sending both pass through
 * `requireAuth` first. `send` hands everything to `submitVideoComment` and clears the fields only
 * once that has resolved, so a failure leaves the draft in place and shows a toast.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {Image} from 'expo-image'
import {useRef, useState} from 'react'
import {Pressable, TextInput, View} from 'react-native'
import {graphemeLength} from '@/atproto/rich-text/graphemes'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useIslandPress} from '@/components/island/press'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {ACCENT_RAMP, atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {HITSLOP_10, MAX_GRAPHEME_LENGTH} from '@/lib/constants'
import {cleanError} from '@/lib/errors/texts'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {logger} from '@/logger'
import {type ImageFile, pickImages, requestPhotosPermission} from '@/platform/photos'
import {useRTL} from '@/state/language/direction'
import type {ThreadPostItem} from '@/state/queries/usePostThread/types'
import {useAgent, useRequireAuth} from '@/state/session'
import {submitVideoComment} from './submit'

interface Props {
  postUri: string
  /** The comment that is answered; the post itself without one. */
  replyTo?: ThreadPostItem
  /**
   * The composer cannot clear `replyTo` itself. The caller has to, here and in `onSent`, or the
   * next comment would go to the same target.
   */
  onCancelReply: () => void
  onSent: () => void
  autoFocus?: boolean
}

/**
 * The field grows with its lines up to this height; less the padding of 11 above and below, 88
 * remain for the text.
 */
const TALLEST = 110
const PREVIEW = 64

/** Writes a comment, or an answer to one. What was typed stays until it has been sent. */
export function CommentComposer({postUri, replyTo, onCancelReply, onSent, autoFocus}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const rtl = useRTL()
  // Rows are turned by hand for right-to-left languages, as is the send glyph through `scaleX`.
  const row = rtl ? a.flex_row_reverse : a.flex_row
  const press = useIslandPress()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const requireAuth = useRequireAuth()
  const [text, setText] = useState('')
  const [image, setImage] = useState<ImageFile>()
  const [isSending, setSending] = useState(false)
  // A ref changes at once, whereas `isSending` reads as before until the next render. A second tap
  // in between would otherwise send the comment twice.
  const isBusy = useRef(false)
  // Spaces alone are no text, but a picture may go without words. The limit counts graphemes of
  // the text as typed, outer spaces included, so an emoji built of several code points counts as
  // one.
  const canSend = (text.trim() !== '' || !!image) && graphemeLength(text) <= MAX_GRAPHEME_LENGTH

  const send = async () => {
    if (!canSend || isBusy.current) return
    isBusy.current = true
    setSending(true)
    try {
      // Without a picture this is `undefined`, and the comment goes out as text alone.
      const media = image && {type: 'image' as const, image}
      const targetUri = replyTo?.uri ?? postUri
      await submitVideoComment({agent, queryClient, targetUri, text, media})
      // Stands after the `await`, so a rejected comment skips it and keeps its text and picture
      // for another try. The field is not editable meanwhile, so nothing typed later is wiped.
      setText('')
      setImage(undefined)
      onSent()
    } catch (error) {
      logger.error('comments: comment failed', {safeMessage: error})
      Toast.show(cleanError(error), {type: 'error'})
    }
    // Reached after success and failure alike, since the `catch` does not rethrow. Left set, the
    // guard would block every later try.
    isBusy.current = false
    setSending(false)
  }
  const pick = async () => {
    // Any answer but `granted` ends here, before the picker opens.
    if ((await requestPhotosPermission()) !== 'granted') {
      Toast.show(t`Mirvak may not see your photos. You can allow it in the phone's settings.`)
      return
    }
    // An empty list leaves `picked` undefined, and the former picture stays. A new choice replaces
    // it, as the state holds one picture at most.
    const [picked] = await pickImages(1)
    if (picked) setImage(picked)
  }

  // Shared by the picture and send buttons: 36 and a margin of 4 on each side take up 44 in the
  // row.
  const round = {width: 36, height: 36, margin: 4}
  return (
    <View style={[a.px_lg, a.py_sm, a.gap_sm, a.border_t, atoms.border_contrast_low, atoms.bg]}>
      {replyTo && (
        <View style={[row, a.align_center, a.gap_sm]}>
          <Text numberOfLines={1} style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>
            {t`Replying to ${createSanitizedDisplayName(replyTo.value.post.author)}`}
          </Text>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t`Answer the post instead`}
            hitSlop={HITSLOP_10}
            {...press(onCancelReply)}
          >
            <Close size="sm" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        </View>
      )}
      {image && (
        <View style={[row, a.align_center, a.gap_sm]}>
          <Image
            source={{uri: image.path}}
            accessibilityLabel={t`The picture of your comment`}
            style={[a.rounded_sm, {width: PREVIEW, height: PREVIEW}]}
          />
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t`Remove the picture`}
            hitSlop={HITSLOP_10}
            {...press(() => setImage(undefined))}
          >
            <Close size="sm" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        </View>
      )}
      <View
        style={[
          row,
          a.align_end,
          atoms.bg_contrast_50,
          {borderRadius: RADIUS.bar, minHeight: MIN_TAP},
        ]}
      >
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Add a picture`}
          disabled={isSending}
          {...press(() => requireAuth(pick))}
          style={[a.align_center, a.justify_center, round]}
        >
          <Picture size="md" fill={atoms.text_contrast_medium.color} />
        </Pressable>
        <TextInput
          testID="commentInput"
          autoFocus={autoFocus}
          multiline
          editable={!isSending}
          accessibilityLabel={t`Your comment`}
          placeholder={t`Add a comment`}
          placeholderTextColor={atoms.text_contrast_medium.color}
          value={text}
          onChangeText={setText}
          style={[
            a.flex_1,
            resolveTextStyle({...a.text_md, ...atoms.text}, fonts, rtl),
            {
              paddingVertical: 11,
              maxHeight: TALLEST,
              outlineWidth: 0,
              outlineStyle: 'solid',
              textAlign: rtl ? 'right' : 'left',
            },
          ]}
        />
        <Pressable
          testID="commentSend"
          accessibilityRole="button"
          accessibilityLabel={t`Send the comment`}
          accessibilityState={{disabled: !canSend || isSending}}
          disabled={!canSend || isSending}
          {...press(() => requireAuth(send))}
          style={[
            a.align_center,
            a.justify_center,
            a.rounded_full,
            round,
            {
              backgroundColor: canSend ? ACCENT_RAMP.primary_600 : palette.contrast_200,
              transform: [{scaleX: rtl ? -1 : 1}],
            },
          ]}
        >
          {isSending ? <Loader size="sm" /> : <MirvakSendGlyph size={20} color="#FFFFFF" />}
        </Pressable>
      </View>
    </View>
  )
}
