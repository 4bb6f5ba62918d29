import {useLingui} from '@lingui/react/macro'
import type {RefObject} from 'react'
import {
  type HostInstance,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import type {ImageView} from '@/atproto/lexicon/embed'
import {FadingImage} from '@/components/media/FadingImage'
import {MediaInsetBorder} from '@/components/media/MediaInsetBorder'
import {atoms as a, useTheme} from '@/components/theme'
import {PictureBadges} from './PictureBadges'

interface Props {
  image: ImageView
  /** Parts of the picture lie outside the box. */
  cropped?: boolean
  hideBadges?: boolean
  /** The corners, where they differ from the usual. */
  corners?: StyleProp<ViewStyle>
  /** The view that is measured before the picture grows out of it. */
  frame?: RefObject<HostInstance | null>
  onPress?: () => void
  onPressIn?: () => void
}

/** One picture of a post, filling the box that was kept for it. */
export function Picture({
  image: {thumb, alt},
  cropped = false,
  hideBadges = false,
  corners,
  frame,
  onPress,
  onPressIn,
}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Pressable
      ref={frame}
      accessibilityRole="button"
      testID="postPicture"
      accessibilityLabel={alt || t`Picture`}
      accessibilityHint={t`Opens the picture`}
      onPress={onPress}
      onPressIn={onPressIn}
      style={({pressed}) => [
        a.flex_1,
        a.rounded_lg,
        a.overflow_hidden,
        atoms.bg_contrast_50,
        corners,
        pressed && {opacity: 0.85},
      ]}
    >
      <FadingImage source={thumb} style={StyleSheet.absoluteFill} />
      <MediaInsetBorder style={[a.rounded_lg, corners]} />
      {!hideBadges && (alt !== '' || cropped) && (
        <View style={[a.absolute, a.inset_0, a.pointer_events_none]}>
          <PictureBadges hasAlt={alt !== ''} cropped={cropped} />
        </View>
      )}
    </Pressable>
  )
}
