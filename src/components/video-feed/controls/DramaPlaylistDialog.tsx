/*
 * Shows the clips of the drama being watched as a list in a dialog, and nothing when the context
 * has none. The dialog's Episodes follows which clip is active and builds the rows; each
 * EpisodeRow only draws what it is given. A pressed row closes the dialog and passes the jump to
 * its clip along with the close.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {isCovered} from '@/components/moderation/ContentHider'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {getVideoPostCardText} from '@/components/video-card/measures'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {posterOf, type VideoFeedItem} from '@/state/video-feed/items'
import {type Drama, useDramaFeedContext} from '../head/drama'
import {formatPlaylistAge, formatPlaylistCount} from './playlist-texts'

/** All videos of the series or playlist that is watched. */
export function DramaPlaylistDialog({control}: {control: Dialog.DialogControl}) {
  const {t} = useLingui()
  const drama = useDramaFeedContext()
  return (
    drama && (
      <Dialog.Outer control={control} testID="playlistDialog">
        <Dialog.Handle />
        <Dialog.Header>
          <Dialog.HeaderText>{drama.title || t`Playlist`}</Dialog.HeaderText>
        </Dialog.Header>
        <Episodes drama={drama} control={control} />
      </Dialog.Outer>
    )
  )
}

function Episodes({drama, control}: {drama: Drama; control: Dialog.DialogControl}) {
  // Read here and not in the dialog, so that a change of clip redraws the list alone. extraData
  // carries it on, since the list's data stays the same and its rows would otherwise keep the old
  // mark.
  const active = drama.active.useValue()
  return (
    <Dialog.InnerFlatList
      data={drama.entries}
      extraData={active}
      keyExtractor={entry => entry._reactKey}
      renderItem={({item, index}) => (
        <EpisodeRow
          entry={item}
          number={index + 1}
          isOpen={index === active}
          onPress={() => control.close(() => drama.open(index))}
        />
      )}
    />
  )
}

interface RowProps {
  entry: VideoFeedItem
  /**
   * Counts from 1 for the reader, while drama.open takes the index from 0: row 3 opens entry 2.
   */
  number: number
  isOpen: boolean
  onPress: () => void
}

function EpisodeRow({entry, number, isOpen, onPress}: RowProps) {
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const {post, moderation} = entry
  // A post without words goes by its author's name, both in the row and in its spoken label.
  const words = getVideoPostCardText(post) || createSanitizedDisplayName(post.author)
  // A covered still leaves the black ground; the row keeps its words and can still be opened.
  const isHidden = isCovered(moderation.ui('contentMedia'))
  // Shared by the like count, the dot and the age.
  const quiet = [a.text_xs, a.tabular, atoms.text_contrast_medium]
  return (
    <Pressable
      role="button"
      accessibilityLabel={`${number}. ${words}`}
      accessibilityState={{selected: isOpen}}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_sm,
        isOpen && atoms.bg_contrast_25,
        pressed && {opacity: 0.6},
      ]}
    >
      <Text
        style={[
          a.text_sm,
          a.font_semi_bold,
          a.tabular,
          a.text_center,
          isOpen ? {color: palette.primary_500} : atoms.text_contrast_medium,
          {width: 22},
        ]}
      >
        {number}
      </Text>
      <View style={styles.still}>
        {!isHidden && <FadingImage source={posterOf(entry)} style={StyleSheet.absoluteFill} />}
      </View>
      <View style={[a.flex_1, a.gap_xs]}>
        <Text emoji numberOfLines={2} style={[a.text_sm, a.font_medium, a.leading_snug]}>
          {words}
        </Text>
        <View style={[row, a.align_center, a.gap_xs]}>
          <Heart width={12} fill={atoms.text_contrast_medium.color} />
          <Text style={quiet}>{formatPlaylistCount(post.likeCount ?? 0)}</Text>
          <Text style={quiet}>·</Text>
          <Text style={quiet}>{formatPlaylistAge(post.indexedAt)}</Text>
        </View>
      </View>
    </Pressable>
  )
}

/**
 * 54 by 72 is the same 0.75 shape as the compact video card. The hidden overflow cuts the picture
 * to the round corners.
 */
const styles = StyleSheet.create({
  still: {width: 54, height: 72, borderRadius: 8, overflow: 'hidden', backgroundColor: '#000000'},
})
