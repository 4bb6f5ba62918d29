import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import {useSheetInk} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import {useCameraWords} from '@/components/photos/useCameraWords'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {Paper} from '@/state/guides/draft'
import {takeListingPhotos} from '@/state/shop/seller/listing-photos'

interface Props {
  label: string
  paper?: Paper
  disabled: boolean
  onChange: (paper: Paper) => void
}

/** Where the photo of a paper goes in, and shows that it is there. */
export function PaperDoor({label, paper, disabled, onChange}: Props) {
  const {t} = useLingui()
  const {ink, quiet, button, on} = useSheetInk()
  const {once} = useOnce()
  const words = useCameraWords()
  const pick = async () => {
    const source = await showNotice({
      title: label,
      body: t`Only the people who look at applications see it.`,
      actions: [
        {key: 'camera', label: t`Take a photo`, tone: 'strong'},
        {key: 'library', label: t`Choose a photo`},
      ],
    })
    if (!source) return
    try {
      const [photo] = await takeListingPhotos(source === 'camera' ? source : 'gallery', 1, words)
      if (photo) onChange({path: photo.uri})
    } catch (error) {
      Toast.showError(error)
    }
  }
  const Mark = paper ? Check : Camera
  return (
    <Pressable
      role="button"
      accessibilityLabel={paper ? t`${label}: there` : label}
      accessibilityHint={paper ? t`Takes another photo in its place` : t`Takes or chooses a photo`}
      disabled={disabled}
      onPress={() => once(pick)}
      style={({pressed}) => [
        styles.door,
        {backgroundColor: button},
        (pressed || disabled) && {opacity: 0.6},
      ]}
    >
      {paper?.path ? (
        <Image
          source={{uri: paper.path}}
          cachePolicy="none"
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <View style={[a.align_center, a.gap_sm]}>
          <Mark size="lg" fill={paper ? on : ink} />
          <Text style={[a.text_sm, a.font_semi_bold, a.text_center, {color: ink}]}>{label}</Text>
          {paper && <Text style={[a.text_xs, {color: quiet}]}>{t`Handed in`}</Text>}
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  // As wide and as high as a card.
  door: {
    flex: 1,
    aspectRatio: 1.4,
    padding: 8,
    borderRadius: 14,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
})
