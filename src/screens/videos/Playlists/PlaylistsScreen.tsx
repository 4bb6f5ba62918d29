import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {Alert} from '@/components/Alert/Alert'
import * as Dialog from '@/components/Dialog'
import {Playlist_Stroke2_Corner0_Rounded as PlaylistIcon} from '@/components/icons/Playlist'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {List} from '@/components/List/List'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {NewPlaylistForm} from '@/components/videos/playlists/NewPlaylistForm'
import {isOwnMade, PlaylistRow} from '@/components/videos/playlists/PlaylistRow'
import {cleanError} from '@/lib/errors/texts'
import type {Playlist} from '@/lib/videos/api/playlists'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {openVideoLightbox} from '@/state/videos/lightbox'
import {useDeletePlaylistMutation, useOwnPlaylistsQuery} from '@/state/videos/queries/playlists'

/** Videos that the reader has put in an order of their own. */
export function PlaylistsScreen() {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(24)
  const naming = Dialog.useDialogControl()
  const {data, error, isFetching, refetch} = useOwnPlaylistsQuery()
  const pull = usePull(refetch)
  return (
    <Layout.Screen testID="playlistsScreen">
      <Layout.ViewHeader
        title={t`Playlists`}
        renderButton={() => data && <AddButton onPress={naming.open} />}
      />
      {data ? (
        <List
          data={data}
          keyExtractor={({id}) => id}
          renderItem={({item}) => <PlaylistItem playlist={item} />}
          ListEmptyComponent={
            <Empty
              icon={PlaylistIcon}
              sentence={t`Put videos in an order of your own, and watch them one after the other.`}
              action={{label: t`New playlist`, primary: true, onPress: naming.open}}
              page
            />
          }
          contentContainerStyle={{paddingBottom: bottom}}
          {...pull}
        />
      ) : error && !isFetching ? (
        <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={4} leading="thumb" subtitle />
        </View>
      )}
      <Dialog.Outer control={naming} testID="newPlaylistDialog">
        <Dialog.Handle />
        <Dialog.ScrollableInner label={t`New playlist`}>
          <NewPlaylistForm onMade={() => naming.close()} />
        </Dialog.ScrollableInner>
      </Dialog.Outer>
    </Layout.Screen>
  )
}

function AddButton({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Pressable
      testID="addPlaylist"
      role="button"
      accessibilityLabel={t`New playlist`}
      hitSlop={8}
      onPress={onPress}
      style={({pressed}) => [styles.add, pressed && {opacity: 0.6}]}
    >
      <Plus size="lg" style={atoms.text} />
    </Pressable>
  )
}

function PlaylistItem({playlist}: {playlist: Playlist}) {
  return (
    <PlaylistRow playlist={playlist} onPress={() => play(playlist)}>
      {isOwnMade(playlist) ? <DeleteButton playlist={playlist} /> : <MadeByItself />}
    </PlaylistRow>
  )
}

const play = ({id, owner_did, display_title, items = []}: Playlist) =>
  openVideoLightbox({
    contentType: 'video',
    sourceContext: {type: 'playlist', did: owner_did, id, seriesName: display_title},
    initialPostUri: items[0]?.post_uri ?? '',
    thumbRect: null,
    thumbnailUri: null,
  })

function DeleteButton({playlist: {id, owner_did, display_title}}: {playlist: Playlist}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {mutateAsync, isPending} = useDeletePlaylistMutation()
  const ask = () =>
    Alert.alert(t`Delete Playlist`, t`Are you sure you want to delete "${display_title}"?`, [
      {text: t`Cancel`, style: 'cancel'},
      {
        text: t`Delete`,
        style: 'destructive',
        onPress: () =>
          void mutateAsync({id, ownerDid: owner_did}).catch(failure => Toast.showError(failure)),
      },
    ])
  return (
    <Pressable
      role="button"
      accessibilityLabel={t`Delete “${display_title}”`}
      hitSlop={8}
      disabled={isPending}
      onPress={ask}
      style={({pressed}) => (pressed || isPending) && {opacity: 0.4}}
    >
      <Trash size="md" style={atoms.text_contrast_medium} />
    </Pressable>
  )
}

/** For a playlist that nobody put together. */
function MadeByItself(): ReactNode {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View style={[atoms.bg_contrast_50, styles.badge]}>
      <Text style={[a.text_2xs, a.font_semi_bold, atoms.text_contrast_medium]}>
        {t({message: 'Auto', comment: 'A playlist that came by itself'})}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  add: {padding: 6},
  badge: {paddingHorizontal: 8, paddingVertical: 3, borderRadius: 4},
})
