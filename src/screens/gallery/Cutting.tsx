import {useNavigation} from '@react-navigation/native'
import {Image} from 'expo-image'
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {prepareCover, type VideoCover} from '@/state/video-editor/cover'
import {pickVideo} from '@/state/video-editor/video-upload/asset'

/** The editor and the choice of a cover, with a video of the library. */
export function Cutting() {
  const navigation = useNavigation<ScreenNavigation>()
  const [cover, setCover] = useState<VideoCover>()
  const cut = async () => {
    const film = await pickVideo()
    if (!film) return
    const {path: sourceVideoUrl, duration: sourceDurationMs} = film
    navigation.navigate('VideoEditor', {sourceVideoUrl, sourceDurationMs, mode: 'post'})
  }
  const chooseCover = async () => {
    const film = await pickVideo()
    if (!film) return
    prepareCover(film.path, setCover)
    navigation.navigate('VideoCover')
  }
  return (
    <>
      <Button label="Cut a video" color="primary" size="large" onPress={cut}>
        <ButtonText>Cut a video</ButtonText>
      </Button>
      <Button label="Choose a cover" color="secondary" size="large" onPress={chooseCover}>
        <ButtonText>Choose a cover</ButtonText>
      </Button>
      {cover && (
        <Image
          source={cover.uri}
          accessibilityLabel={`Cover at ${cover.timeMs} ms`}
          contentFit="contain"
          style={{width: 120, height: 160}}
        />
      )}
    </>
  )
}
