import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {FAB} from '@/components/controls/FAB'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {useUpdateAllRead} from '@/state/messages/queries/all-read'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

/** Says so once the service has done it. */
function useMarkAllRead() {
  const {t} = useLingui()
  return useUpdateAllRead('request', {
    onSuccess: () => Toast.show(t`All requests are marked as read`, {type: 'success'}),
    onError: error =>
      Toast.showError(error, t`The requests could not be marked as read. Please try again.`),
  })
}

export function MarkAllReadFAB() {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {mutate} = useMarkAllRead()
  const aboveBar = useBottomBarOffset()
  return (
    <View pointerEvents="box-none" style={[a.absolute, a.inset_0, {bottom: aboveBar}]}>
      <FAB
        testID="markAllAsReadFAB"
        icon={<Check size="lg" fill={palette.white} />}
        accessibilityRole="button"
        accessibilityLabel={t`Mark all as read`}
        accessibilityHint=""
        onPress={() => mutate()}
      />
    </View>
  )
}

/** For wide windows. */
export function MarkAsReadHeaderButton() {
  const {t} = useLingui()
  const {mutate} = useMarkAllRead()
  return (
    <Button label={t`Mark all as read`} size="small" color="secondary" onPress={() => mutate()}>
      <ButtonIcon icon={Check} />
      <ButtonText>{t`Mark all as read`}</ButtonText>
    </Button>
  )
}
