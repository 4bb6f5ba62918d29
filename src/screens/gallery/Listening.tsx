/*
 * Shows the wave in three states, a small player inside the page, and a button that starts the
 * same track through the shared audio player. The player in the page and the button are given one
 * track object, so both speak of the same sound.
 */
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {MiniPlayer} from '@/components/player/AudioMiniPlayer'
import {SpineWave} from '@/components/spine/SpineWave'
import {atoms as a} from '@/components/theme'
import {MIRVAK_API_URL} from '@/env'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import {Line, Sample, useSay} from './pieces'

/** The library's voice, as small as it gets. */
export function Listening() {
  const say = useSay()
  // Selects the play function alone, not the whole player state.
  const play = useAudioPlayer(player => player.play)
  // Made inside the component because the title and author depend on the language.
  const track = {
    id: 'kiln',
    documentSlug: 'kiln',
    durationStr: '1:12',
    title: say('The Kiln on the Hill', 'الفرن فوق التلّة'),
    author: say('Omar Tazi', 'عمر التازي'),
    url: `${MIRVAK_API_URL}/api/v1/library/audio/kiln`,
  }
  return (
    <View style={a.gap_md}>
      <Line>
        <SpineWave playing color={SPINE_PRIMARY} />
        <SpineWave playing={false} color={SPINE_PRIMARY} />
        <SpineWave playing={false} dims={false} color={SPINE_PRIMARY} />
      </Line>
      <Sample label="Where there is no bar">
        <MiniPlayer track={track} />
      </Sample>
      <Button label="Play it" color="secondary" size="small" onPress={() => void play(track)}>
        <ButtonText>Play it</ButtonText>
      </Button>
    </View>
  )
}
