/*
 * Takes a title, makes a playlist of it and hands the result to its parent through onMade. The
 * button and the keyboard's done key run the same create through one once, whose isBusy is passed
 * to the field and the button alike. What goes wrong is shown under the field, where the title
 * stays to be mended.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {FormField} from '@/components/forms/FormField'
import {Still} from '@/components/forms/Still'
import {Playlist_Stroke2_Corner0_Rounded as PlaylistIcon} from '@/components/icons/Playlist'
import {H3} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import type {Playlist} from '@/lib/videos/api/playlists'
import {LONGEST_PLAYLIST_NAME} from '@/lib/videos/limits'
import {useOpenState} from '@/state/kept-forms'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useCreatePlaylistMutation} from '@/state/videos/queries/playlists'

/** Asks for the title of a playlist, and makes it. */
export function NewPlaylistForm({onMade}: {onMade: (playlist: Playlist) => void}) {
  const {t} = useLingui()
  const [title, setTitle] = useOpenState('new playlist', '')
  const [error, setError] = useState('')
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useCreatePlaylistMutation()
  const {fail} = useTellFailure(setError)

  // Gives PLACED only after the playlist is made; an empty title or a failure gives nothing.
  const create = async () => {
    // Checked and sent without outer spaces: three spaces are refused without a request, and “ Tea
    // ” is made as “Tea”.
    if (!title.trim()) return setError(t`Give it a title.`)
    // Clears what the last try left, so an old error doesn't stand there while a new one runs.
    setError('')
    try {
      // onMade is called inside the try, so an error it throws is told as a failed creation too. A
      // promise it starts must handle its own failure.
      onMade(await mutateAsync(title.trim()))
      return PLACED
    } catch (failure) {
      fail(failure, textOf(failure, t`It could not be created. Please try again.`))
    }
  }
  return (
    <View style={a.gap_lg}>
      <H3>{t`New playlist`}</H3>
      <Still isOn={isBusy}>
        <FormField
          testID="playlistTitle"
          autoFocus
          icon={PlaylistIcon}
          label={t`Title`}
          value={title}
          onChangeText={setTitle}
          autoCapitalize="sentences"
          maxLength={LONGEST_PLAYLIST_NAME}
          returnKeyType="done"
          submitBehavior="submit"
          onSubmitEditing={() => once(create)}
        />
      </Still>
      <FormError error={error} />
      <SendButton
        testID="createPlaylist"
        label={t`Create`}
        isBusy={isBusy}
        onPress={() => once(create)}
      />
    </View>
  )
}
