/*
 * Lists the playlists one made oneself and puts the given post into the one pressed. A row at the
 * top swaps the list for a form, and the playlist made there goes through the same add as a
 * pressed one. Success closes the dialog and shows a toast, while a failure leaves it open for
 * another try.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {useDialogContext} from '@/components/Dialog'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {Loading} from '@/components/studio-kit/Loading'
import {H3, Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {Playlist} from '@/lib/videos/api/playlists'
import {useOwnPlaylistsQuery, useSureAddToPlaylistMutation} from '@/state/videos/queries/playlists'
import {NewPlaylistForm} from './NewPlaylistForm'
import {isOwnMade, PlaylistRow, Tile} from './PlaylistRow'

/** One's playlists, to put a video into one of them or into a new one. Closes the dialog around once it is there. */
export function AddToPlaylist({postUri}: {postUri: string}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {close} = useDialogContext()
  const {data, error, isFetching, refetch} = useOwnPlaylistsQuery()
  const {mutateAsync, isPending, variables} = useSureAddToPlaylistMutation()
  const {once} = useOnce()
  const [isNew, setNew] = useState(false)

  // Gives PLACED only when the video has been added. The steps are in order: send, close, then
  // tell, so the dialog can't close on something that failed.
  const add = (playlist: Playlist) =>
    once(async () => {
      try {
        await mutateAsync({playlist, postUri})
      } catch (failure) {
        // Returning here skips close(), so the list stays open and another playlist can be tried.
        return Toast.showError(failure)
      }
      close()
      // With a plain variable the Lingui macro names the placeholder “title”; a member expression
      // in the message would give translators only a number.
      const title = playlist.display_title
      Toast.show(t`Added to “${title}”`, {type: 'success'})
      return PLACED
    })
  if (isNew) {
    return (
      <NewPlaylistForm
        onMade={made => {
          // The list comes back first, then the adding starts. It isn't awaited, and it reports
          // its own failure: the playlist stays made even if the video doesn't get into it.
          setNew(false)
          add(made)
        }}
      />
    )
  }
  // Data wins over an error, so a failed refetch doesn't take away a list already shown. The error
  // stands only when there is no data and no fetch under way, so a retry brings the placeholders
  // back.
  return (
    <View style={a.gap_md}>
      <H3>{t`Add to a playlist`}</H3>
      {data ? (
        <View style={styles.wide}>
          <NewRow onPress={() => setNew(true)} />
          {data.filter(isOwnMade).map(playlist => {
            // A playlist without items counts as not holding the video. Where it does hold it, the
            // row is disabled and checked, so the video can't be added twice from here.
            const isIn = !!playlist.items?.some(({post_uri}) => post_uri === postUri)
            return (
              <PlaylistRow
                key={playlist.id}
                playlist={playlist}
                selected={isIn}
                disabled={isIn}
                onPress={() => add(playlist)}
              >
                {isIn ? (
                  <Check size="md" fill={palette.primary_500} />
                ) : (
                  isPending && variables.playlist.id === playlist.id && <Loader size="md" />
                )}
              </PlaylistRow>
            )
          })}
        </View>
      ) : error && !isFetching ? (
        <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
      ) : (
        <Loading rows={3} leading="thumb" subtitle />
      )}
    </View>
  )
}

/**
 * Has the same paddings, gap and Tile as a PlaylistRow, so that both line up in one list.
 */
function NewRow({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {row} = useReading()
  return (
    <Pressable
      testID="newPlaylist"
      role="button"
      accessibilityLabel={t`New playlist`}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        pressed && {opacity: 0.6},
      ]}
    >
      <Tile>
        <Plus size="md" fill={palette.primary_500} />
      </Tile>
      <Text style={[a.text_md, a.font_semi_bold]}>{t`New playlist`}</Text>
    </Pressable>
  )
}

/**
 * The rows bring their own side padding. Taking as much off the margin lets them reach past the
 * column while their contents stay in line with the heading.
 */
const styles = StyleSheet.create({
  wide: {marginHorizontal: -tokens.space.lg},
})
