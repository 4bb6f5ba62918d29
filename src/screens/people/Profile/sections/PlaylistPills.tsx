/*
 * Shows an account's playlists as a row of pills that scrolls sideways. The choice is kept by the
 * parent: a press only reports an id, or undefined for the pill already selected.
 */
import {useLingui} from '@lingui/react/macro'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Pill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {usePlaylistsOfQuery} from '@/state/videos/queries/playlists'

interface Props {
  did: string
  selectedId?: string
  /** A second press on a playlist asks for all posts again. */
  onSelect: (id: string | undefined) => void
}

/** The playlists of an account, over its posts. */
export function PlaylistPills({did, selectedId, onSelect}: Props) {
  const {t} = useLingui()
  const {data: playlists = []} = usePlaylistsOfQuery(did)
  // Empty while loading too, so the row takes no space until there is something to choose.
  if (!playlists.length) return null
  return (
    <DraggableScrollView
      testID="playlistPills"
      contentContainerStyle={[a.px_lg, a.py_md, a.gap_sm]}
    >
      {playlists.map(({id, display_title}) => (
        <Pill
          key={id}
          label={display_title || t`Playlist`}
          selected={id === selectedId}
          onPress={() => onSelect(id === selectedId ? undefined : id)}
        />
      ))}
    </DraggableScrollView>
  )
}
