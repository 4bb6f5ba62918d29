import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useStore} from '@/base/store'
import * as Dialog from '@/components/Dialog'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {isCovered} from '@/components/moderation/ContentHider'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {isOwnMade} from '@/components/videos/playlists/PlaylistRow'
import {getVideoPostCardText} from '@/components/videos/video-card/measures'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import type {Playlist} from '@/lib/videos/api/playlists'
import {useSession} from '@/state/session'
import {posterOf, type VideoFeedItem} from '@/state/videos/items'
import {usePlaylistQuery, useRemoveFromPlaylistMutation} from '@/state/videos/queries/playlists'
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
  const active = useStore(drama.active)
  const {currentAccount} = useSession()
  const isOwn = drama.did === currentAccount?.did
  const {data: playlist} = usePlaylistQuery(isOwn ? drama.did : undefined, drama.playlistId)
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
        >
          {playlist && isOwnMade(playlist) && (
            <RemoveButton playlist={playlist} postUri={item.post.uri} />
          )}
        </EpisodeRow>
      )}
    />
  )
}

interface RowProps {
  entry: VideoFeedItem
  number: number
  isOpen: boolean
  onPress: () => void
  /** What can be done with it, at the end of its row. */
  children?: ReactNode
}

function EpisodeRow({entry, number, isOpen, onPress, children}: RowProps) {
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const {post, moderation} = entry
  const words = getVideoPostCardText(post) || createSanitizedDisplayName(post.author)
  const isHidden = isCovered(moderation.ui('contentMedia'))
  const quiet = [a.text_xs, a.tabular, atoms.text_contrast_medium]
  return (
    <View style={[row, a.align_center, a.px_lg, a.gap_md, isOpen && atoms.bg_contrast_25]}>
      <Pressable
        role="button"
        accessibilityLabel={`${number}. ${words}`}
        aria-selected={isOpen}
        onPress={onPress}
        style={({pressed}) => [
          row,
          a.flex_1,
          a.align_center,
          a.gap_md,
          a.py_sm,
          pressed && {opacity: 0.6},
        ]}
      >
        <Text
          style={[
            a.text_sm,
            a.font_semi_bold,
            a.tabular,
            a.text_center,
            isOpen ? {color: palette.primary_600} : atoms.text_contrast_medium,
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
      {children}
    </View>
  )
}

function RemoveButton({playlist, postUri}: {playlist: Playlist; postUri: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {mutateAsync, isPending} = useRemoveFromPlaylistMutation()
  const item = playlist.items?.find(({post_uri}) => post_uri === postUri)
  return (
    item && (
      <Pressable
        role="button"
        accessibilityLabel={t`Remove from the playlist`}
        hitSlop={8}
        disabled={isPending}
        onPress={() =>
          void mutateAsync({playlist, itemId: item.id}).catch(failure => Toast.showError(failure))
        }
        style={({pressed}) => (pressed || isPending) && {opacity: 0.4}}
      >
        <Trash size="md" style={atoms.text_contrast_medium} />
      </Pressable>
    )
  )
}

const styles = StyleSheet.create({
  still: {width: 54, height: 72, borderRadius: 8, overflow: 'hidden', backgroundColor: '#000000'},
})
