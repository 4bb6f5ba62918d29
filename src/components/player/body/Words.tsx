/*
 * Puts the text of a track into the lyrics view and decides what stands there while no text can be
 * shown: a failure with a retry, the player's error, or a loader.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {SharedValue} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {useIslandPress} from '@/components/island/press'
import {LateLoader} from '@/components/Loader/LateLoader'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import {AudioLyricsView} from '../lyrics/AudioLyricsView'
import type {TrackText} from './useTrackText'

interface Props {
  text: TrackText
  ground: string
  foot: number
  chrome: SharedValue<number>
}

/** The words of what plays, also before they are there. */
export function Words({text, ...look}: Props) {
  const {id, segments, isApart, isWaiting, isReady, isError} = text
  // Without its length nobody can tell when a sentence is heard.
  const silent = useAudioPlayer(player => player.error)
  // The order matters: a failed request wins over the player's error, which shows only once the
  // document is there but its timing isn't. When nothing is wrong or pending this is undefined,
  // and the lyrics view falls back to its own line for an empty text. With segments present it
  // ignores these children.
  const wait = isError ? (
    <Failed retry={text.retry} />
  ) : !isWaiting && !isReady && silent ? (
    <Text style={[a.text_md, a.text_center]}>{silent}</Text>
  ) : isWaiting || !isReady ? (
    <LateLoader size="lg" />
  ) : undefined
  // The key mounts the view anew for another id, so no scroll position is carried over.
  return (
    <AudioLyricsView key={id} segments={segments} reading={isApart} {...look}>
      {wait}
    </AudioLyricsView>
  )
}

function Failed({retry}: {retry: () => void}) {
  const {t} = useLingui()
  const press = useIslandPress()
  return (
    <View accessibilityLiveRegion="polite" style={[a.align_center, a.gap_md]}>
      <Text style={[a.text_md, a.text_center]}>
        {t({message: 'The words could not be loaded.', context: 'What is said in a recording'})}
      </Text>
      <Button label={t`Try again`} size="small" color="secondary" {...press(retry)}>
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
    </View>
  )
}
