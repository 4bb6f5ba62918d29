/*
 * Draws the bar over the text, with closing or stopping at one end, publishing at the other and
 * the progress between them, and an error below when there is one. It reads from the writing
 * whether it can go out, whether it is a thread and whether it is empty; the work itself is left
 * to the callbacks. `progress` sets the mode of the whole bar, and `covers` fades the line at its
 * foot.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useIsPicking} from '@/platform/picking'
import {missingForSale} from '@/state/composer/listing/sales'
import {canPublish} from '@/state/composer/readiness'
import {isWorthKeeping, useWritten} from '@/state/composer/written'

interface Props {
  at: string
  isReply: boolean
  hasSound: boolean
  /** Whether text lies under the bar, 0 or 1: a line parts them then. */
  covers: SharedValue<number>
  /** What is being done to send it; nothing while it is written. */
  progress: string | undefined
  /**
   * Stays on screen until it is undefined again; the button beside it asks for that through
   * `onDismissError`.
   */
  error: string | undefined
  /** While it is being sent, this stops it. */
  onClose: () => void
  onPublish: () => void
  /**
   * Can be reached only while the writing is empty and is not a reply, as the button is not drawn
   * otherwise.
   */
  onDrafts: () => void
  onDismissError: () => void
}

/** The way out at one end, the way to the readers at the other. */
export function ComposerTopBar(props: Props) {
  const {at, isReply, hasSound, covers, progress, error, onClose, onPublish, onDismissError} = props
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const row = reading.row
  const isThread = useWritten(at, ({state}) => state.thread.posts.length > 1)
  // Two conditions have to hold: the thread can be published with its title and sound, and the
  // sale lacks nothing. A post with good text whose sale still misses one thing keeps the button
  // disabled. So does an undefined answer, when nothing is written at `at`.
  const isReady = useWritten(
    at,
    now =>
      canPublish(now.state.thread, {title: now.title, hasSound}) && !missingForSale(now).length,
  )
  const isEmpty = useWritten(at, now => !isWorthKeeping(now))
  // The shared value is read inside the animated style, so the line fades while GrowingScroll
  // moves `covers` between 0 and 1, without the bar being rendered again.
  const line = useAnimatedStyle(() => ({opacity: covers.get()}))
  // True while a draft is being saved too, because ComposerScreen passes the text for that as
  // `progress`. In both cases the close button is labelled as stopping, and the publish button is
  // disabled and shows the loader.
  const isSending = progress !== undefined
  const isPicking = useIsPicking()
  useAnnounced(error)
  // Being a reply is looked at first, so a reply of three posts still says Reply. Otherwise one
  // post gives Post, and two or more give Post all. The same words serve as the button's label,
  // which still names it while the loader stands in place of the text.
  const publish = isReply
    ? t({message: 'Reply', context: 'Send the reply'})
    : isThread
      ? t`Post all`
      : t({message: 'Post', context: 'Send the post'})
  // The line at the foot is placed against this outer view, so it takes no room and moves down
  // below the error when one is shown.
  return (
    <View>
      <View style={[row, a.align_center, a.justify_between, a.px_sm, a.gap_md, {height: 52}]}>
        <Button
          testID="composerCloseButton"
          label={isSending ? t({message: 'Stop', context: 'Stop sending'}) : t`Close`}
          size="large"
          shape="round"
          color="secondary"
          variant="ghost"
          onPress={onClose}
        >
          <ButtonIcon icon={Close} size="md" />
        </Button>
        <Text
          accessibilityLiveRegion="polite"
          numberOfLines={1}
          style={[a.flex_1, reading.textEnd, a.text_sm, atoms.text_contrast_medium]}
        >
          {progress}
        </Text>
        {!isReply && isEmpty && (
          <Button
            testID="composerDraftsBtn"
            label={t`Drafts`}
            size="small"
            color="primary"
            variant="ghost"
            onPress={props.onDrafts}
          >
            <ButtonText>{t`Drafts`}</ButtonText>
          </Button>
        )}
        <Button
          testID="composerPublishBtn"
          label={publish}
          size="small"
          color="primary"
          disabled={!isReady || isPicking || isSending}
          onPress={onPublish}
          style={[a.rounded_full, {marginHorizontal: 8, minWidth: 72}]}
        >
          {isSending ? <ButtonIcon icon={Loader} /> : <ButtonText>{publish}</ButtonText>}
        </Button>
      </View>
      {error && (
        <View
          role="alert"
          style={[
            row,
            a.align_center,
            a.gap_sm,
            a.mx_lg,
            a.mb_sm,
            a.px_md,
            a.py_sm,
            a.rounded_md,
            atoms.bg_contrast_25,
          ]}
        >
          <Text style={[a.flex_1, a.text_sm, a.leading_snug, {color: palette.negative_500}]}>
            {error}
          </Text>
          <Button
            label={t`Dismiss`}
            size="tiny"
            shape="round"
            color="secondary"
            variant="ghost"
            onPress={onDismissError}
          >
            <ButtonIcon icon={Close} size="sm" />
          </Button>
        </View>
      )}
      <Animated.View
        style={[
          a.absolute,
          {bottom: 0, left: 0, right: 0, height: StyleSheet.hairlineWidth},
          {backgroundColor: palette.contrast_100},
          line,
        ]}
      />
    </View>
  )
}
