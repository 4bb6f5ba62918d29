import {useLingui} from '@lingui/react/macro'
import {createRef, type ReactNode, useState} from 'react'
import {Pressable, View} from 'react-native'
import {attempt} from '@/base/attempt'
import {GifSelectDialog} from '@/components/composer/gif-picker/GifSelectDialog'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {useIslandPress} from '@/components/island/press'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {tellBlocked} from '@/components/tell-blocked'
import {atoms as a, useTheme} from '@/components/theme'
import {HAS_GIFS} from '@/lib/api/gifs'
import {pickImages, requestPhotosPermission} from '@/platform/photos'
import type {CommentMedia} from '@/state/posts/comments/submit'
import {useRequireAuth} from '@/state/session'

interface Props {
  disabled: boolean
  onCamera: () => void
  onMedia: (media: CommentMedia) => void
}

/** What a comment can show besides its words: a picture, a photo that is taken now, a GIF. */
export function MediaButtons({disabled, onCamera, onMedia}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const requireAuth = useRequireAuth()
  const [gifPicker] = useState(() => createRef<{open: () => void}>())
  const pick = async () => {
    if ((await requestPhotosPermission()) !== 'granted') {
      tellBlocked(
        t`Mirvak isn’t allowed to see your photos. You can allow it in the phone’s settings.`,
      )
      return
    }
    await attempt(async () => {
      const [picked] = await pickImages(1)
      if (picked) onMedia({type: 'image', image: picked})
    }, Toast.showError)
  }
  const fill = atoms.text_contrast_medium.color
  return (
    <>
      <RoundButton
        isFirst
        label={t`Add a picture`}
        disabled={disabled}
        onPress={() => requireAuth(pick)}
      >
        <Picture size="md" fill={fill} />
      </RoundButton>
      <RoundButton
        testID="commentCamera"
        label={t`Open the camera`}
        disabled={disabled}
        onPress={() => requireAuth(onCamera)}
      >
        <Camera size="md" fill={fill} />
      </RoundButton>
      {HAS_GIFS && (
        <RoundButton
          testID="commentGif"
          label={t`Add a GIF`}
          disabled={disabled}
          onPress={() => requireAuth(() => gifPicker.current?.open())}
        >
          <GifMark />
        </RoundButton>
      )}
      <GifSelectDialog controlRef={gifPicker} onSelectGif={gif => onMedia({type: 'gif', gif})} />
    </>
  )
}

interface RoundButtonProps {
  testID?: string
  label: string
  isFirst?: boolean
  disabled: boolean
  onPress: () => void
  children: ReactNode
}

function RoundButton({testID, label, isFirst, disabled, onPress, children}: RoundButtonProps) {
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={{top: 4, bottom: 4}}
      disabled={disabled}
      {...press(onPress)}
      style={[
        a.align_center,
        a.justify_center,
        {width: 36, height: 36, marginVertical: 4, marginHorizontal: isFirst ? 4 : 0},
      ]}
    >
      {children}
    </Pressable>
  )
}

function GifMark() {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        a.rounded_xs,
        {borderWidth: 1.5, borderColor: atoms.text_contrast_medium.color, paddingHorizontal: 3},
      ]}
    >
      <Text
        allowFontScaling={false}
        style={[a.font_bold, atoms.text_contrast_medium, {fontSize: 11, lineHeight: 14}]}
      >
        GIF
      </Text>
    </View>
  )
}
