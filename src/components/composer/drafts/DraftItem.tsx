/*
 * Draws one row of the drafts list: the first words, a preview of media, and a line of tags for
 * age, number of posts and missing files. A press on the row and a press on its round button go to
 * separate callbacks, and the row keeps no state of its own. What is missing is worked out by a
 * hook below from the summary's flags, without touching the files.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {TimeElapsed} from '@/components/controls/TimeElapsed'
import {Bubbles_Stroke2_Corner2_Rounded as Bubbles} from '@/components/icons/Bubbles'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {DotGrid_Stroke2_Corner0_Rounded as DotGrid} from '@/components/icons/DotGrid'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a, useTheme} from '@/components/theme'
import type {DraftSummary} from '@/state/composer/drafts/summary'
import {DraftMediaPreview} from './DraftMediaPreview'
import {DraftMetadataTag} from './DraftMetadataTag'
import {DraftWords} from './DraftWords'

interface Props {
  draft: DraftSummary
  /** A line parts it from the one above. */
  isFirst: boolean
  /** It is on its way into the composer. */
  isOpening: boolean
  /**
   * Blocks the row and its menu button alike, whereas isOpening just swaps the icon for a loader
   * and marks the row busy. The list can thus lock its rows while one of them shows progress.
   */
  disabled: boolean
  onPress: () => void
  onMenu: () => void
}

/** One of the things that somebody began to write. */
export function DraftItem({draft, isFirst, isOpening, disabled, onPress, onMenu}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const {posts, meta, updatedAt} = draft
  // Posts of blank text are passed over: texts of "  " and " Hi " give "Hi". If none has words
  // this is undefined, and the label falls back to a phrase of its own.
  const text = posts.find(post => post.text.trim())?.text.trim()
  // This may be a different post from the one whose words are shown.
  const shown = posts.find(({images, gif, video}) => images || gif || video)
  const missing = useMissing(draft)
  return (
    <Pressable
      testID={`draft-${draft.id}`}
      accessibilityRole="button"
      accessibilityLabel={text ? t`Draft: ${text}` : t`Draft without text`}
      aria-busy={isOpening}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.gap_sm,
        a.px_xl,
        a.py_md,
        !isFirst && [a.border_t, atoms.border_contrast_low],
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <View style={[a.flex_1, a.gap_sm]}>
        <DraftWords text={text} />
        {shown && <DraftMediaPreview post={shown} />}
        <View style={[row, a.flex_wrap, a.align_center, {columnGap: 12, rowGap: 4}]}>
          <TimeElapsed timestamp={updatedAt}>
            {({timeElapsed}) => <DraftMetadataTag icon={Clock} text={timeElapsed} />}
          </TimeElapsed>
          {meta.postCount > 1 && (
            <DraftMetadataTag
              icon={Bubbles}
              text={t`${plural(meta.postCount, {one: '# post', other: '# posts'})}`}
            />
          )}
          {missing && <DraftMetadataTag display="warning" icon={Picture} text={missing} />}
        </View>
      </View>
      <Button
        label={t`Options for this draft`}
        size="small"
        shape="round"
        variant="ghost"
        color="secondary"
        disabled={disabled}
        onPress={onMenu}
      >
        <ButtonIcon icon={isOpening ? Loader : DotGrid} />
      </Button>
    </Pressable>
  )
}

/** Where the pictures are that this phone doesn't have. */
function useMissing({posts, meta, draft}: DraftSummary): string | undefined {
  const {t} = useLingui()
  // Stands after the hook above, since hooks must run in the same order on every render.
  if (!meta.hasMissingMedia) return
  // Pictures take precedence: if a picture and the video are both missing, the tag speaks of the
  // pictures.
  const arePictures = posts.some(({images}) => images?.some(({exists}) => !exists))
  // On the phone that made the draft the files can't be waiting elsewhere, so the text says they
  // are gone instead of naming a place.
  if (meta.isOriginatingDevice) {
    return arePictures ? t`Pictures are no longer here` : t`The video is no longer here`
  }
  // An empty device name falls back as well, which ?? would let through.
  const phone = draft.deviceName || t`another phone`
  return arePictures ? t`Pictures are on ${phone}` : t`The video is on ${phone}`
}
