/*
 * Takes a caption and a destination for a stitch and hands the job to startStitch. The sheet holds
 * the words, the target and the first frame of the clip; Page lays them out, measures the text and
 * settles whether a post is possible at all. Its button sends the resulting goal back up to
 * useSend, which adds the clip, the source and the account's settings. Success calls onPosted,
 * while a failure shows a toast and leaves the sheet open for another try.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {Image} from 'expo-image'
import {useEffect, useState} from 'react'
import {StyleSheet, TextInput, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {RichText} from '@/atproto/rich-text/rich-text'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {readingOf, useReading} from '@/components/kit/reading'
import {MirvakSheet, SHEET, SheetScroll, useSheetHead, useSheetInk} from '@/components/MirvakSheet'
import {startsRightToLeft} from '@/components/RichText/direction'
import * as Toast from '@/components/Toast'
import {ACCENT, atoms as a, resolveTextStyle, useAlf} from '@/components/theme'
import {MAX_GRAPHEME_LENGTH} from '@/lib/posts/limits'
import {isQuoteAllowed} from '@/lib/posts/who-may-quote'
import {frameAt} from '@/platform/video-files'
import {CharProgress} from '@/screens/composer/CharProgress'
import {getShortenedLength} from '@/state/composer/finish'
import {useOpenState} from '@/state/kept-forms'
import {usePostgateQuery} from '@/state/posts/queries/postgate/query'
import {getPostLanguages} from '@/state/preferences/languages'
import {useHaptics} from '@/state/preferences/useHaptics'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import type {RouteParams} from '@/state/shell/routes/table'
import {
  StitchBusyError,
  StitchForbiddenError,
  type StitchInput,
  startStitch,
} from '@/state/video-editor/stitch/jobs'

export interface StitchPostSheetProps {
  open: boolean
  /** One's own half, a file of this phone. */
  clip: {
    uri: string
    seconds?: number
    /** One of the phone's library is not the app's to delete. */
    isTaken?: boolean
  }
  /** What the camera was opened with. */
  source: NonNullable<RouteParams['StoryCamera']>
  onClose: () => void
  /** The job has begun: the camera and the page under it go. */
  onPosted: () => void
}

type Target = StitchInput['targetType']

/** The last words on a stitch, and where it goes. */
export function StitchPostSheet({open, onClose, ...rest}: StitchPostSheetProps) {
  const {t} = useLingui()
  // The words go through useOpenState under the key 'stitch', while the target is plain state and
  // starts as a story with each mount.
  const [text, setText] = useOpenState('stitch', '')
  const [target, setTarget] = useState<Target>('story')
  const picture = useFirstPicture(rest.clip.uri)
  const send = useSend(rest)
  // Sends the `goal` that Page reports, not `target`, because Page can fall back to a story. The
  // words are trimmed only on sending, so a space at the end can still be typed.
  return (
    <MirvakSheet open={open} onClose={onClose} tone="dusk" label={t`Stitch`} testID="stitchSheet">
      <Page
        text={text}
        target={target}
        picture={picture}
        source={rest.source}
        onText={setText}
        onTarget={setTarget}
        onSend={goal => send(goal, text.trim(), picture)}
      />
    </MirvakSheet>
  )
}

/**
 * The small frame serves twice: as the picture beside the caption and as the job's
 * userThumbnailUrl.
 */
const SMALL = {maxSize: 240, quality: 0.7}

/**
 * Gives undefined until the frame is there, and for good if it can't be read. Sending doesn't wait
 * for it, so a quick tap starts the job without a userThumbnailUrl.
 */
function useFirstPicture(uri: string) {
  const [picture, setPicture] = useState<string>()
  useEffect(() => {
    // Each run of the effect has its own flag. If the clip changes or the sheet unmounts first, a
    // frame that arrives late is dropped and can't replace the newer one.
    let isOver = false
    frameAt(uri, 0, SMALL).then(
      ({path}) => !isOver && setPicture(path),
      // A grey box stands for it.
      () => {},
    )
    return () => {
      isOver = true
    }
  }, [uri])
  return picture
}

/** Begins the job, or says in one line why it can't be done. */
function useSend({clip, source, onPosted}: Omit<StitchPostSheetProps, 'open' | 'onClose'>) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  // Undefined as long as the preferences have no data; the job is then started without gates.
  const gates = usePreferencesQuery().data?.postInteractionSettings
  return async (targetType: Target, text: string, userThumbnailUrl: string | undefined) => {
    try {
      // A caption with no words goes out as undefined. A clip that doesn't say where it is from
      // counts as taken from the phone's library, and so not as the app's to delete. Missing times
      // become 0, and a missing mute flag leaves the source's sound on.
      await startStitch({
        agent,
        queryClient,
        targetType,
        userThumbnailUrl,
        gates,
        langs: getPostLanguages(),
        captionText: text || undefined,
        thumbnailUrl: source.stitchSourceThumbnail,
        clip: {uri: clip.uri, isTaken: clip.isTaken ?? true},
        source: {
          postUri: source.stitchSourcePostUri ?? '',
          videoUrl: source.stitchSourceVideoUrl ?? '',
          localPath: source.stitchSourceLocalPath,
          startMs: source.stitchStartMs ?? 0,
          endMs: source.stitchEndMs ?? 0,
          isMuted: source.stitchMuteSource ?? false,
        },
      })
      onPosted()
      // Reaches `once` in Page by way of onSend. After a failure that gets undefined instead,
      // which is how it can tell the two apart.
      return PLACED
    } catch (error) {
      // Two refusals have a sentence of their own; any other error is handed to showError with a
      // general one. The error ends here, so Page has no rejection to handle.
      if (error instanceof StitchBusyError) {
        Toast.show(t`Another stitch is still on its way. Wait until it is out.`, {type: 'warning'})
      } else if (error instanceof StitchForbiddenError) {
        Toast.show(t`The author does not allow stitches of this video.`, {type: 'warning'})
      } else {
        Toast.showError(error, t`The stitch could not be started.`)
      }
      return
    }
  }
}

interface PageProps {
  text: string
  target: Target
  picture: string | undefined
  source: StitchPostSheetProps['source']
  onText: (text: string) => void
  onTarget: (target: Target) => void
  onSend: (target: Target) => Promise<unknown>
}

function Page({text, target, picture, source, onText, onTarget, onSend}: PageProps) {
  const {t} = useLingui()
  const {rule} = useSheetInk()
  const {row} = useReading()
  const haptics = useHaptics()
  // Sending runs through `once`, and isBusy from the same hook switches the button off, so that a
  // second tap doesn't begin a second job.
  const {isBusy, once} = useOnce()
  const mayQuote = useMayQuote(source)
  // Worked out on each render and not written back to `target`. If somebody picks a post and the
  // postgate then arrives with a ban on quotes, the goal turns into a story and the segments go,
  // while the choice itself is kept.
  const goal = mayQuote ? target : 'story'
  const richtext = new RichText({text})
  // Marks links and mentions without looking up handles, so it needs no network and can run on
  // each render. It changes `richtext` in place and so has to come before the length is taken.
  richtext.detectFacetsWithoutResolution()
  const length = getShortenedLength(richtext)
  // A text of exactly the limit can still be sent, one grapheme more can't. An empty one can, too,
  // as the caption is optional.
  const isOff = isBusy || length > MAX_GRAPHEME_LENGTH
  useSheetHead(t`Stitch`)
  return (
    <SheetScroll fit>
      <View style={[a.gap_lg, {paddingHorizontal: SHEET.SIDE, paddingBottom: 16}]}>
        {mayQuote && (
          <SegmentedControl.Root
            label={t`Where it goes`}
            type="radio"
            value={goal}
            onChange={onTarget}
          >
            <SegmentedControl.Item value="story" label={t`Your story`}>
              <SegmentedControl.ItemText>{t`Your story`}</SegmentedControl.ItemText>
            </SegmentedControl.Item>
            <SegmentedControl.Item value="post" label={t`A post`}>
              <SegmentedControl.ItemText>{t`A post`}</SegmentedControl.ItemText>
            </SegmentedControl.Item>
          </SegmentedControl.Root>
        )}
        <View style={[row, a.gap_md]}>
          <Caption text={text} onChange={onText} />
          <Image source={picture} accessibilityIgnoresInvertColors style={styles.picture} />
        </View>
        <View style={[row, a.align_center, a.justify_between, styles.foot, {borderColor: rule}]}>
          <CharProgress count={length} />
          <Button
            label={t({message: 'Post', context: 'command'})}
            color="primary"
            size="large"
            disabled={isOff}
            style={[styles.post, isOff && {opacity: 0.5}]}
            onPress={() => {
              haptics('Medium')
              once(() => onSend(goal))
            }}
          >
            <ButtonText>{t({message: 'Post', context: 'command'})}</ButtonText>
          </Button>
        </View>
      </View>
    </SheetScroll>
  )
}

/** A post shows the source as a quote, which its author can forbid. */
function useMayQuote({stitchSourcePostUri = '', stitchSourcePost}: StitchPostSheetProps['source']) {
  const {data: gate} = usePostgateQuery({postUri: stitchSourcePostUri})
  const post = stitchSourcePost as PostView | undefined
  // Either side can forbid it. The flag on the post is there from the start, while the postgate's
  // rules come later and can still turn a yes into a no. A missing post or viewer doesn't forbid
  // anything by itself.
  return !post?.viewer?.embeddingDisabled && isQuoteAllowed(gate?.embeddingRules)
}

function Caption({text, onChange}: {text: string; onChange: (text: string) => void}) {
  const {t} = useLingui()
  const {ink, quiet} = useSheetInk()
  const {fonts} = useAlf()
  const reading = useReading()
  // The direction follows the words once there are some, so Arabic runs from the right whatever
  // the app's own language is. With only blanks it falls back to the general reading, which then
  // also places the placeholder.
  const typed = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  return (
    <TextInput
      testID="stitchCaption"
      multiline
      accessibilityLabel={t`Your words`}
      placeholder={t`Say something about it`}
      placeholderTextColor={quiet}
      selectionColor={ACCENT}
      value={text}
      onChangeText={onChange}
      style={[
        a.flex_1,
        styles.caption,
        resolveTextStyle({fontSize: 16, lineHeight: 22, color: ink}, fonts, typed.rtl),
        typed.textStart,
      ]}
    />
  )
}

/**
 * The caption grows with its lines from 80 to 140 points and then scrolls within itself, which
 * keeps the button in reach. Android would centre the words vertically without textAlignVertical.
 */
const styles = StyleSheet.create({
  caption: {
    minHeight: 80,
    maxHeight: 140,
    padding: 0,
    textAlignVertical: 'top',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  picture: {width: 70, height: 100, borderRadius: 10, backgroundColor: '#646D7A'},
  foot: {paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth},
  post: {minWidth: 120},
})
