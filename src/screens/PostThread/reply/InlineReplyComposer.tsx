/*
 * Draws the bar in which a reply is written inside the thread. useInlineReply holds the text, the
 * media and the sending; this component lays them out and reports a short state upwards through
 * onState, so that a bar elsewhere can show the same and press send. Sending goes through the
 * hook, while expanding hands the target to the full composer and closes this one. The number of
 * lines in the text decides where the media button sits.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {Pressable, TextInput, View} from 'react-native'
import {ArrowsDiagonalOut_Stroke2_Corner0_Rounded as Expand} from '@/components/icons/ArrowsDiagonalOut'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {useBarLines} from '@/components/Text/useBarLines'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {HITSLOP_10, MAX_GRAPHEME_LENGTH} from '@/lib/constants'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {SelectMediaButton} from '@/screens/Composer/media/SelectMediaButton'
import {VideoUploadToolbar} from '@/screens/Composer/VideoUploadToolbar'
import {MAX_IMAGES} from '@/state/composer/state'
import {forget} from '@/state/composer/written'
import {useComposerControls} from '@/state/shell/composer'
import {ReplyBar} from './ReplyBar'
import type {ReplyTarget} from './reply-context'
import {Thumb} from './Thumb'
import {useInlineReply} from './useInlineReply'
import type {ReplyThreadItems} from './wait-for-reply'

interface Props {
  replyTo: ReplyTarget
  /** The reply is written; `uri` is its address. */
  onSent: (uri: string) => void
  /**
   * May be called without items, so whoever listens has to cope with a reply that was posted but
   * has nothing to show yet.
   */
  onPosted: (posted?: ReplyThreadItems) => void
  onClose: () => void
  /** What the bar shows and presses in its place. */
  onState: (state: InlineState) => void
}

/**
 * A snapshot for whoever draws the bar from outside. It is told anew only when one of its four
 * flags changes, not on each keystroke.
 */
export interface InlineState {
  hasMedia: boolean
  mediaFull: boolean
  canSend: boolean
  sending: boolean
  /**
   * Stays good between two reports: it calls the send of the latest render, so text typed after
   * the last report is sent too.
   */
  send: () => void
}

/**
 * The count of what is left shows below this number: at 40 it is hidden, at 39 it appears, and
 * from -1 it turns to the negative colour.
 */
const WARN_FROM = 40
/**
 * Room for five lines: 5 × 21 plus the padding of 2 × 11 is 127, and a sixth line would need 148.
 * Longer text scrolls inside the field.
 */
const TALLEST = 132
/**
 * Shared by the field and by the measurer below. If the two differed, the lines would be counted
 * for another type than the one on the screen.
 */
const TYPE = {fontFamily: 'Inter-Regular', fontSize: 15, lineHeight: 21}

/** Answers a post from within its thread. */
export function InlineReplyComposer({replyTo, onSent, onPosted, onClose, onState}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const row = reading.row
  const name = createSanitizedDisplayName(replyTo.author)
  const {openComposer} = useComposerControls()
  useEnableKeyboardController(true)

  /** Goes on where there is room for more posts and for descriptions. */
  const expand = () => {
    // The full composer may post several at once and gives a list of addresses; the first one is
    // taken as the reply.
    const onPostSuccess = ([uri]: string[]) => finish(uri!)
    openComposer({replyTo, logContext: 'PostReply', onPostSuccess})
    onClose()
  }
  // Only the way through the full composer ends here; a reply sent from this bar reaches onSent
  // through the hook. What is kept under the answered post's address is forgotten before the
  // thread hears of the reply.
  const finish = (uri: string) => {
    forget(replyTo.uri)
    onSent(uri)
  }
  // The hook gets expand as well, so it can move the reply to the full composer by the same path
  // as the button.
  const inline = useInlineReply({replyTo, onSent, onPosted, onExpand: expand})
  const {reply, pictures, film, canSend, sending: isSending} = inline
  const {text} = reply.richtext
  // Counts the shortened text, not the typed one, and goes below zero when the reply is too long.
  const left = MAX_GRAPHEME_LENGTH - reply.shortenedGraphemeLength
  const hasMedia = pictures.length > 0 || !!film
  const {isFull: mediaFull} = inline
  // Effect events read the newest send and onState without being dependencies. With onState in the
  // list, a parent that passes a new function at each render and stores what it is told would set
  // off the effect again and again.
  const press = useEffectEvent(() => void inline.send())
  const tell = useEffectEvent(onState)
  useEffect(
    () => tell({hasMedia, mediaFull, canSend, sending: isSending, send: () => press()}),
    [hasMedia, mediaFull, canSend, isSending],
  )
  // Zero until the bar is laid out, so the width given to the measurer is negative up to then.
  const [width, setWidth] = useState(0)
  // The same amount is taken off whether or not the media button stands beside the field. The
  // count therefore doesn't depend on the layout it chooses, and the button can't jump back and
  // forth at the edge of a line.
  const {lines, measurer} = useBarLines(text, width - MIN_TAP - 76, TYPE)
  const isLow = lines > 1
  // Made once and drawn in one of two places: beside the field for a single line, below it from
  // the second line on. The two places have different parents, so the button mounts afresh when it
  // moves.
  const media = (
    <SelectMediaButton
      selectionCountRemaining={MAX_IMAGES - pictures.length}
      picturesOnly={pictures.length > 0}
      disabled={isSending || inline.isFull}
      onPicking={() => {}}
      onFilm={asset => void inline.addMedia([{...asset, type: 'video'}])}
      onSelect={assets =>
        void inline.addMedia(assets.map(asset => ({...asset, type: 'image' as const})))
      }
    />
  )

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
      {(pictures.length > 0 || film?.asset) && (
        <View testID="replyMedia" style={[row, a.gap_sm, a.pb_sm]}>
          {pictures.map(image => (
            <Thumb
              key={image.source.id}
              uri={(image.transformed ?? image.source).path}
              onRemove={() => inline.change({type: 'embed_remove_image', image})}
            />
          ))}
          {film?.asset && (
            <Thumb
              uri={film.asset.uri}
              video
              progress={film.progress}
              onRemove={() => inline.change({type: 'embed_remove_video'})}
            />
          )}
        </View>
      )}
      {film && film.status !== 'done' && (
        <VideoUploadToolbar video={film} onRetry={inline.retryFilm} />
      )}
      <View
        onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
        style={[
          row,
          a.align_end,
          atoms.bg_contrast_50,
          {borderRadius: RADIUS.bar, minHeight: MIN_TAP},
        ]}
      >
        {measurer}
        {!isLow && media}
        <TextInput
          testID="replyInput"
          autoFocus
          multiline
          accessibilityLabel={t`Your reply`}
          placeholder={t`Your reply`}
          placeholderTextColor={atoms.text_contrast_medium.color}
          value={text}
          editable={!isSending}
          onChangeText={inline.setText}
          style={[
            a.flex_1,
            isLow ? a.px_lg : a.px_xs,
            atoms.text,
            {
              ...TYPE,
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
          onPress={() => void inline.send()}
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
      {isLow && <View style={[row, {marginBottom: -8}]}>{media}</View>}
    </ReplyBar>
  )
}
