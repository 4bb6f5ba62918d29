import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useSession} from '@/state/session'

/** Offers the sign-in to guests, over whatever they look at. */
export function TopRightBar() {
  const {t} = useLingui()
  const {palette} = useTheme()
  const reading = useReading()
  const {hasSession} = useSession()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  if (hasSession) return null
  return (
    <View
      role="toolbar"
      style={[a.fixed, reading.row, a.align_center, a.gap_sm, a.z_50, {top: 12}, reading.atEnd(16)]}
    >
      <Button
        label={t`Sign in`}
        size="small"
        variant="solid"
        color="primary"
        onPress={() => setShowLoggedOut(true)}
        style={[
          a.rounded_full,
          {paddingHorizontal: 18, paddingVertical: 8, backgroundColor: palette.primary_500},
        ]}
      >
        <ButtonText style={{color: palette.white}}>{t`Sign in`}</ButtonText>
      </Button>
    </View>
  )
}
