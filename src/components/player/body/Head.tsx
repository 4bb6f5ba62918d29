/*
 * Shows the artwork, title and author of a track as one pressable block that leads to the author,
 * with room for the caller's children after it. The block takes the remaining width, and its texts
 * are cut to one line each.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {AudioTrack} from '@/state/player/track'
import {AuthorAvatar} from './AuthorAvatar'

interface Props {
  track: AudioTrack
  /**
   * Shown instead of track.title, so the caller decides in which language it stands.
   */
  title: string
  /**
   * Gets a slug that is never empty: without authorSlug the block is disabled, and the handler
   * checks once more.
   */
  onOpenAuthor: (slug: string) => void
  /** At the end of the line. */
  children?: ReactNode
}

/** What plays, and whose it is. */
export function Head({track, title, onOpenAuthor, children}: Props) {
  const {t} = useLingui()
  const {listed, row} = useReading()
  const press = useIslandPress()
  // The picture goes by documentSlug, not authorSlug, so two documents of one author can differ in
  // their fallback gradient.
  const {author, authorSlug, documentSlug, artworkUrl} = track
  return (
    <View style={[row, styles.head]}>
      <Pressable
        testID="playerAuthor"
        accessibilityRole="button"
        accessibilityLabel={listed([title, author])}
        accessibilityHint={t`Opens the author’s page`}
        disabled={!authorSlug}
        {...press(() => authorSlug && onOpenAuthor(authorSlug))}
        style={({pressed}) => [a.flex_1, row, styles.who, pressed && {opacity: 0.6}]}
      >
        <AuthorAvatar uri={artworkUrl} slug={documentSlug} size={40} />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_bold, a.leading_snug]}>
            {title}
          </Text>
          {!!author && (
            <Text emoji numberOfLines={1} style={[a.text_sm, styles.author]}>
              {author}
            </Text>
          )}
        </View>
      </Pressable>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  head: {alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingTop: 14, paddingBottom: 6},
  who: {alignItems: 'center', gap: 12},
  author: {color: 'rgba(255,255,255,0.78)'},
})
