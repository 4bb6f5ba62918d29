/*
 * Lets the reader write and send a reply at the foot of a thread, with media and a choice of
 * another app to share to. The draft, its media and the sending live in useInlineReply; this
 * component draws them and reports a small state upward, so that a bar elsewhere can show and
 * press the same things. A reply leaves by one of two ways, sent from here or carried over into
 * the full composer, and both end in finish. The tools stand beside the field while the text is
 * short and move below it when it grows.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {Pressable, TextInput, View} from 'react-native'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {readingOf, useReading} from '@/components/kit/reading'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {startsRightToLeft} from '@/components/RichText/direction'
import {useBarLines} from '@/components/Text/useBarLines'
import {ACCENT_RAMP, atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import type {ShareApp} from '@/lib/links/share-apps'
import {MAX_GRAPHEME_LENGTH} from '@/lib/posts/limits'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {PasteArea} from '@/platform/paste-area'
import {SelectMediaButton} from '@/screens/composer/media/SelectMediaButton'
import {ToolbarButton} from '@/screens/composer/ToolbarButton'
import {useComposerControls} from '@/state/composer/composer'
import {openCameraForReply} from '@/state/composer/composer-camera'
import {type ReplyThreadItems, waitForReply} from '@/state/posts/comments/wait-for-reply'
import {OtherApp} from './OtherApp'
import {ReplyBar} from './ReplyBar'
import {ReplyHead} from './ReplyHead'
import {ReplyParts} from './ReplyParts'
import type {ReplyTarget} from './reply-context'
import {useInlineReply} from './useInlineReply'

interface Props {
  replyTo: ReplyTarget
  /** The reply is out; these are the addresses of its posts, each answering the one before. */
  onSent: (uris: string[]) => void
  /**
   * Comes apart from onSent and may come later: it follows the wait for the reply to turn up, and
   * its argument can be missing.
   */
  onPosted: (posted?: ReplyThreadItems) => void
  onClose: () => void
  /** Another app is to have the reply, too. The field has closed by then. */
  onShare: (uri: string, app: ShareApp) => void
  /** What the bar shows and presses in its place. */
  onState: (state: InlineState) => void
}

/**
 * A snapshot for drawing, sent again when one of the four flags changes. The send function may be
 * kept between snapshots, as it looks up the current draft when called.
 */
export interface InlineState {
  hasMedia: boolean
  mediaFull: boolean
  canSend: boolean
  sending: boolean
  send: () => void
}

/**
 * The field grows up to this height and then scrolls. Taken with TYPE as written, 132 less two
 * paddings of 11 leaves 110, a little over five lines of 21.
 */
const TALLEST = 132
const TYPE = {fontSize: 15, lineHeight: 21}

/** Answers a post from within its thread. */
export function InlineReplyComposer(props: Props) {
  const {replyTo, onSent, onPosted, onClose, onShare, onState} = props
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  const row = reading.row
  const {openComposer} = useComposerControls()
  useEnableKeyboardController(true)
  // Held here and not in OtherApp, because choosing an app moves the tools below the field. That
  // mounts OtherApp anew, and a choice kept inside it would be lost.
  const [app, setApp] = useState<ShareApp>()

  // Expects at least one address. The first is that of the post which answers replyTo, and it is
  // the one shared; any others continue it.
  const finish = (uris: string[]) => {
    if (app) onShare(uris[0]!, app)
    onSent(uris)
  }
  /** Goes on where there is room for more posts and for descriptions. */
  const expand = () => {
    // Called by the full composer, after this field has closed. It still knows the app that was
    // chosen when expand was pressed, so the sharing is not lost on the way.
    const onPostSuccess = (uris: string[]) => {
      // Not awaited: finish runs at once, and onPosted is called whenever the wait is over.
      void waitForReply(uris[0]!, replyTo.uri, onPosted)
      finish(uris)
    }
    openComposer({replyTo, logContext: 'PostReply', onPostSuccess})
    onClose()
  }
  const inline = useInlineReply({
    replyTo,
    onSent: finish,
    onKept: onClose,
    onPosted,
    onExpand: expand,
  })
  const {posts, room, hasMedia, canSend, sending: isSending} = inline
  // The field edits the first post alone, and the ones after it are left to ReplyParts. The list
  // must therefore have at least one entry.
  const {richtext, shortenedGraphemeLength} = posts[0]!
  const {text} = richtext
  const mediaFull = room < 1
  // An effect event reaches the newest inline.send. The effect below does not run at each
  // keystroke, so a function passed on directly could send with an older draft.
  const press = useEffectEvent(() => void inline.send())
  const tell = useEffectEvent(onState)
  // Listing just the flags keeps the parent from being told at each letter. Typing the first one
  // may turn canSend on and be reported; the next ones change nothing here.
  useEffect(
    () => tell({hasMedia, mediaFull, canSend, sending: isSending, send: () => press()}),
    [hasMedia, mediaFull, canSend, isSending],
  )
  const [width, setWidth] = useState(0)
  // What is written begins at its own side, as it will in the post.
  const typed = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  // The same style goes to the measurer and to the field. If they differed, the counted lines
  // would not match the visible ones.
  const type = resolveTextStyle(TYPE, fonts, typed.rtl)
  // The width does not depend on where the tools stand. If it grew once they moved below, the text
  // could fit on one line again and the tools would jump back and forth.
  const {lines, measurer} = useBarLines(text, width - 2 * MIN_TAP - 76, type)
  // One line and no app keeps the tools beside the field. A second line moves them below, and so
  // does a chosen app, whose chip with its label takes more room than an icon.
  const isLow = lines > 1 || app !== undefined
  const tools = (
    <>
      <SelectMediaButton
        selectionCountRemaining={room}
        picturesOnly={hasMedia}
        disabled={isSending || mediaFull}
        onFilm={asset => void inline.addMedia([{...asset, type: 'video'}])}
        onSelect={assets =>
          void inline.addMedia(assets.map(asset => ({...asset, type: 'image' as const})))
        }
      />
      <BarCamera
        full={isSending || mediaFull}
        onPress={() => openCameraForReply(replyTo.uri, shots => void inline.addMedia(shots))}
      />
      <OtherApp chosen={app} disabled={isSending} onChoose={setApp} />
    </>
  )

  // What is left goes below zero when the text is over the limit. The tools are drawn in one of
  // two places, inside the row or under it, and not in both.
  return (
    <ReplyBar>
      <ReplyHead
        name={createSanitizedDisplayName(replyTo.author)}
        left={MAX_GRAPHEME_LENGTH - shortenedGraphemeLength}
        disabled={isSending}
        onDraft={inline.selectDraft}
        onExpand={expand}
        onClose={onClose}
      />
      <ReplyParts
        posts={posts}
        change={inline.change}
        onRetryFilm={inline.retryFilm}
        disabled={isSending}
        onExpand={expand}
      />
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
        {!isLow && tools}
        <View style={a.flex_1}>
          <PasteArea onPictures={inline.pastePictures}>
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
                a.w_full,
                isLow ? a.px_lg : a.px_xs,
                atoms.text,
                {
                  ...type,
                  paddingVertical: 11,
                  maxHeight: TALLEST,
                  outlineWidth: 0,
                  outlineStyle: 'solid',
                  ...typed.typed,
                },
              ]}
            />
          </PasteArea>
        </View>
        <Pressable
          testID="replySend"
          accessibilityRole="button"
          accessibilityLabel={t`Send the reply`}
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
      {isLow && <View style={[row, a.align_center, {marginBottom: -8}]}>{tools}</View>}
    </ReplyBar>
  )
}

/**
 * The caller passes full while sending as well, so no picture can be added to a reply that is on
 * its way.
 */
function BarCamera({full, onPress}: {full: boolean; onPress: () => void}) {
  const {t} = useLingui()
  return (
    <ToolbarButton
      testID="replyCamera"
      label={t`Open the camera`}
      icon={Camera}
      disabled={full}
      onPress={onPress}
    />
  )
}
