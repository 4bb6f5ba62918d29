import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useDerivedValue} from 'react-native-reanimated'
import type {BackdropProps} from '@/components/BottomSheet/BottomSheet'
import {Shade} from '@/components/layer/Shade'

/** Darkens what lies behind a sheet as far as the sheet is up. A tap on it closes the sheet. */
export function createCustomBackdrop(onClose?: () => void) {
  // biome-ignore lint/correctness/noComponentHookFactories: made once a sheet, and kept by it
  return function CustomBackdrop({animatedIndex, style}: BackdropProps) {
    const {t} = useLingui()
    const shown = useDerivedValue(() => animatedIndex.get() + 1)
    return (
      <View style={style} onAccessibilityEscape={onClose}>
        <Shade shown={shown} depth={0.5} label={t`Close`} onPress={() => onClose?.()} />
      </View>
    )
  }
}
