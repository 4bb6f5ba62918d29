import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {EditBig_Stroke2_Corner0_Rounded as Write} from '@/components/icons/EditBig'
import {atoms as a, useTheme} from '@/components/theme'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {FAB} from './FAB'

/** Begins a post, from a screen that is a feed of somebody's. */
export function ComposeFAB({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const aboveBar = useBottomBarOffset()
  return (
    <View pointerEvents="box-none" style={[a.absolute, a.inset_0, {bottom: aboveBar}]}>
      <FAB
        testID="composeFAB"
        icon={<Write size="lg" fill={palette.white} />}
        accessibilityRole="button"
        accessibilityLabel={t`New post`}
        onPress={onPress}
      />
    </View>
  )
}
