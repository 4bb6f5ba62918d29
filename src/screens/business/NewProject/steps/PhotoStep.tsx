import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {CameraRIcon} from '@/components/icons/CameraRIcon'
import {PictureStackIcon} from '@/components/icons/PictureStackIcon'
import {Loader} from '@/components/Loader/Loader'
import {SHEET, SheetGroup, SheetRow, useSheetInk} from '@/components/MirvakSheet'
import {usePicked} from '@/components/photos/usePickPhoto'
import {atoms as a} from '@/components/theme'
import {pickPhoto} from '@/lib/media/picker'
import {picking} from '@/platform/picking'
import {useHaptics} from '@/state/preferences/useHaptics'
import {Ask} from '../Ask'

interface Props {
  cover: string | null
  onChange: (url: string) => void
}

export function PhotoStep({cover, onChange}: Props) {
  const {t} = useLingui()
  const {button, mark} = useSheetInk()
  const haptic = useHaptics()
  const {isBusy, run} = usePicked(onChange)
  const pick = (source: 'camera' | 'library') => {
    haptic('Light')
    // The business can be made from a later question: not without it.
    run(() => picking(pickPhoto(source)))
  }
  return (
    <Ask question={t`Show it`} note={t`The first thing people see. You can add it later, too.`}>
      <View testID="wizardCover" style={[styles.cover, {backgroundColor: button}]}>
        {isBusy ? (
          <Loader size="xl" />
        ) : cover ? (
          <Image
            accessibilityIgnoresInvertColors
            source={{uri: cover}}
            contentFit="cover"
            transition={160}
            style={[a.absolute, a.inset_0]}
          />
        ) : (
          <PictureStackIcon size={34} style={{color: mark, opacity: 0.5}} />
        )}
      </View>
      <SheetGroup>
        <SheetRow
          testID="wizardPhotoCamera"
          icon={CameraRIcon}
          label={t`Take a photo`}
          chevron={false}
          disabled={isBusy}
          onPress={() => pick('camera')}
        />
        <SheetRow
          testID="wizardPhotoLibrary"
          icon={PictureStackIcon}
          label={cover ? t`Choose another one` : t`Choose a photo`}
          chevron={false}
          disabled={isBusy}
          onPress={() => pick('library')}
        />
      </SheetGroup>
    </Ask>
  )
}

const styles = StyleSheet.create({
  cover: {
    marginHorizontal: SHEET.SIDE,
    marginBottom: 8,
    aspectRatio: 16 / 9,
    borderRadius: 18,
    borderCurve: 'continuous',
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
})
