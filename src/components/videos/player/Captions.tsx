/*
 * Draws a video's subtitles as text over its picture, in step with the player. The playlist leads
 * to a caption track, the track to its files, and the files to one list of cues, which is looked
 * up again at each time update. Nothing is drawn while subtitles are switched off, while the cues
 * load, or when there are none.
 */
import {useQuery} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {fetchWithin} from '@/base/fetch-within'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {type Cue, lineAt, parseCues} from '@/lib/video-editor/captions/cues'
import {captionFiles, captionTracks, chooseTrack} from '@/lib/video-editor/captions/playlist'
import type {VideoPlayer} from '@/platform/video-player'
import {useLanguagePrefs, useSubtitlesEnabled} from '@/state/preferences'

interface Props {
  player: VideoPlayer
  playlist: string
  /** Those of the post: they come after the app's own. */
  langs?: string[]
  style?: StyleProp<ViewStyle>
}

/** What is said in a video, in the picture. The phone's own captions would lie under the controls. */
export function Captions({player, playlist, langs = [], style}: Props) {
  const isWanted = useSubtitlesEnabled()
  const {appLanguage} = useLanguagePrefs()
  // The key holds the playlist and the languages in order, so a change of either reads anew, while
  // cues once read never go stale.
  const {data: cues} = useQuery({
    queryKey: ['video-captions', playlist, appLanguage, ...langs],
    queryFn: ({signal}) => readCaptions(playlist, [appLanguage, ...langs], signal),
    enabled: isWanted,
    staleTime: Number.POSITIVE_INFINITY,
  })
  return isWanted && cues?.length ? <Line player={player} cues={cues} style={style} /> : null
}

async function readCaptions(playlist: string, langs: string[], signal: AbortSignal) {
  const read = (uri: string) =>
    fetchWithin(
      uri,
      reply => {
        // An error page must fail the query here, or its text would be parsed as a playlist or as
        // cues.
        if (!reply.ok) throw new Error(`Captions: ${reply.status}`)
        return reply.text()
      },
      {signal},
    )
  const track = chooseTrack(captionTracks(await read(playlist), playlist), langs)
  // No fitting track is a result, not a failure: the empty list is cached, and Captions draws
  // nothing for it.
  if (!track) return []
  const files = captionFiles(await read(track.uri), track.uri)
  // Promise.all keeps the order of the files, whichever reply comes first. One file that fails
  // fails the whole read.
  return (await Promise.all(files.map(read))).flatMap(parseCues)
}

function Line({player, cues, style}: {player: VideoPlayer; cues: Cue[]; style: Props['style']}) {
  // Looked up at once from the player's own time, so a paused video shows its line without waiting
  // for a time update.
  const [line, setLine] = useState(() => lineAt(cues, player.currentTime))
  useEffect(() => {
    const listener = player.addListener('timeUpdate', ({currentTime}) =>
      setLine(lineAt(cues, currentTime)),
    )
    return () => listener.remove()
  }, [player, cues])
  if (!line) return null
  return (
    <View style={[a.absolute, a.align_center, styles.place, style]}>
      <Text style={[a.text_sm, a.font_semi_bold, a.leading_snug, a.text_center, styles.line]}>
        {line}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {left: 16, right: 16, bottom: 40, pointerEvents: 'none'},
  line: {
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 6,
    color: '#FFFFFF',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
})
