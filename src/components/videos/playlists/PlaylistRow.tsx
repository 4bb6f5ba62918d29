/*
 * Draws one playlist as a row with a glyph, a title and a count, and leaves the end of the row to
 * its caller. Who made the playlist decides what is counted, videos or episodes. The test for that
 * and the glyph's tile are exported, so that other rows and filters agree with this one.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {Playlist_Stroke2_Corner0_Rounded as PlaylistIcon} from '@/components/icons/Playlist'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Playlist} from '@/lib/videos/api/playlists'

interface Props {
  playlist: Playlist
  /** What can be done with it, at the end of its row. */
  children?: ReactNode
  /**
   * Only told to screen readers. The row looks no different for it, so a caller shows its own sign
   * through children.
   */
  selected?: boolean
  /**
   * Stops the press on the row, but not what the children do.
   */
  disabled?: boolean
  onPress: () => void
}

/**
 * Any source other than “user” counts as not one's own, and such a playlist is counted in
 * episodes.
 */
export const isOwnMade = ({source}: Playlist) => source === 'user'

/** A playlist in a list of them. */
export function PlaylistRow({playlist, children, selected, disabled = false, onPress}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  const count = useCount(playlist)
  // An empty title falls back as well as a missing one, so neither the row nor its label is left
  // without a name.
  const title = playlist.display_title || t`Playlist`
  // The children stand beside the Pressable, not in it: a button there takes its own press, and it
  // neither fades nor is disabled with the row.
  return (
    <View style={[row, a.align_center, a.gap_md, a.px_lg, styles.line, atoms.border_contrast_low]}>
      <Pressable
        role="button"
        accessibilityLabel={listed([title, count])}
        aria-selected={selected}
        disabled={disabled}
        onPress={onPress}
        style={({pressed}) => [
          row,
          a.flex_1,
          a.align_center,
          a.gap_md,
          a.py_md,
          pressed && {opacity: 0.6},
        ]}
      >
        <Tile>
          <PlaylistIcon size="md" style={atoms.text_contrast_medium} />
        </Tile>
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
            {title}
          </Text>
          <Text numberOfLines={1} style={[a.text_xs, a.tabular, atoms.text_contrast_medium]}>
            {count}
          </Text>
        </View>
      </Pressable>
      {children}
    </View>
  )
}

/** The ground of a playlist's glyph. */
export function Tile({children}: {children: ReactNode}) {
  // The tile's own style comes last, so its size and its radius of 10 win over whatever the ground
  // sets.
  return (
    <View style={[a.align_center, a.justify_center, useQuietGround(), styles.tile]}>
      {children}
    </View>
  )
}

/**
 * Missing counts are taken as 0. With source “user” and an item_count of 1 it gives “1 video”;
 * with another source and 3 published episodes, “3 episodes”.
 */
function useCount(playlist: Playlist) {
  const {t} = useLingui()
  const {item_count: videos = 0, published_episodes: episodes = 0} = playlist
  return isOwnMade(playlist)
    ? t`${plural(videos, {one: '# video', other: '# videos'})}`
    : t`${plural(episodes, {one: '# episode', other: '# episodes'})}`
}

const styles = StyleSheet.create({
  line: {borderBottomWidth: 0.5},
  tile: {width: 44, height: 44, borderRadius: 10},
})
