/*
 * Has one video picked from the library and opens the editor on it in post mode, handing over its
 * path and duration as route parameters.
 */
import {useNavigation} from '@react-navigation/native'
import {Button, ButtonText} from '@/components/Button/Button'
import {pickMedia} from '@/platform/photos'
import type {ScreenNavigation} from '@/state/shell/navigation/params'

/** The editor, with a video of the library. */
export function Cutting() {
  const navigation = useNavigation<ScreenNavigation>()
  const open = async () => {
    const [film] = await pickMedia({kinds: ['videos'], selectionLimit: 1})
    // With nothing picked the list is empty, and there is nothing to navigate with.
    if (!film) return
    const {path: sourceVideoUrl, duration: sourceDurationMs} = film
    navigation.navigate('VideoEditor', {sourceVideoUrl, sourceDurationMs, mode: 'post'})
  }
  return (
    <Button label="Cut a video" color="primary" size="large" onPress={open}>
      <ButtonText>Cut a video</ButtonText>
    </Button>
  )
}
