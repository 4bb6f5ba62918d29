import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useTheme} from '@/components/theme'
import {kindSeed, useOpenNewProject} from '@/state/business/open'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Begins another shop. */
export function NewShopChip() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const playHaptic = useHaptics()
  const openNewProject = useOpenNewProject()
  return (
    <Pressable
      testID="profileShopNew"
      accessibilityRole="button"
      accessibilityLabel={t`Open another shop`}
      accessibilityHint={t`Sets it up with you, step by step`}
      onPress={() => {
        playHaptic('Light')
        if (openNewProject(kindSeed('shop'))) return
        navigation.navigate('SellerOnboardingV2', {entrySource: 'profile'})
      }}
      style={({pressed}) => [
        styles.chip,
        atoms.bg_contrast_25,
        atoms.border_contrast_medium,
        pressed && {opacity: 0.6},
      ]}
    >
      <Plus width={18} fill={atoms.text_contrast_medium.color} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
