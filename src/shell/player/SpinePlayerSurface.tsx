import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {useSharedValue} from 'react-native-reanimated'
import {ArrowsDiagonalOut_Stroke2_Corner2_Rounded as Expand} from '@/components/icons/ArrowsDiagonalOut'
import {Island} from '@/components/island/Island'
import {Foot} from '@/components/player/body/Foot'
import {groundOf} from '@/components/player/body/ground'
import {Head} from '@/components/player/body/Head'
import {Seat} from '@/components/player/body/Seat'
import {useTrackText} from '@/components/player/body/useTrackText'
import {Words} from '@/components/player/body/Words'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import {collapsePlayerToWave, useSpinePlayerStage} from '@/state/player/stage'
import type {AudioTrack} from '@/state/player/track'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {isInFront} from './in-front'

const NAME = 'player'

/** The voice in full: its words, which go with it, and all that can be done with it. It grows out of the bar. */
export function SpinePlayerSurface() {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  const isOpen = useSpinePlayerStage() === 'full'
  const track = useAudioPlayer(player => player.track)
  const expand = useAudioPlayer(player => player.expand)
  // The colour stays while the player leaves.
  const [ground, setGround] = useState<string>()
  const next = track ? groundOf(track.documentSlug) : ground
  if (next !== ground) setGround(next)
  return (
    <Island
      of={isOpen ? track : null}
      name={NAME}
      label={t({message: 'Player', context: 'Of sound'})}
      testID="playerSurface"
      onClose={collapsePlayerToWave}
      height={height}
      ground={ground}
    >
      {(shown, close) => (
        <Surface
          track={shown}
          onExpand={() => close(expand)}
          onOpen={(name, slug) => {
            if (isInFront(name, slug)) close()
            else openFromIsland(NAME, name, {slug})
          }}
        />
      )}
    </Island>
  )
}

interface Props {
  track: AudioTrack
  onExpand: () => void
  onOpen: (...place: Parameters<typeof isInFront>) => void
}

function Surface({track, onExpand, onOpen}: Props) {
  const {t} = useLingui()
  const text = useTrackText(track)
  const [foot, setFoot] = useState(0)
  const chrome = useSharedValue(0)
  const ground = groundOf(track.documentSlug)
  return (
    <ThemeProvider theme="dark">
      <View style={[a.flex_1, {backgroundColor: ground}]}>
        <Head track={track} title={text.title} onOpenAuthor={slug => onOpen('LibraryAuthor', slug)}>
          <Seat
            testID="playerExpand"
            label={t`Fill the screen`}
            hint={t`Shows the player alone`}
            onPress={onExpand}
          >
            <Expand width={18} fill="#FFFFFF" />
          </Seat>
        </Head>
        <Words text={text} ground={ground} foot={foot} chrome={chrome} />
        <Foot
          text={text}
          ground={ground}
          chrome={chrome}
          onHeight={setFoot}
          onOpenBook={() => onOpen('LibraryDocument', track.documentSlug)}
        />
      </View>
    </ThemeProvider>
  )
}
