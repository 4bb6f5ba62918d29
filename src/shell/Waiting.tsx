import {Trans, useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {startAsGuest} from '@/state/session/start'
import {hideSplash} from './splash'

const LONG = 400

/** Takes the splash's place when the first screen takes long, and says why when it can't come. */
export function Waiting({offline}: {offline: boolean}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {requestSwitchToAccount} = useLoggedOutViewControls()
  const [isLong, setIsLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), LONG)
    return () => clearTimeout(timer)
  }, [])
  const shown = isLong || offline
  useEffect(() => {
    if (shown) hideSplash()
  }, [shown])
  if (!shown) return null
  return (
    <View
      testID="waiting"
      style={[a.flex_1, a.align_center, a.justify_center, a.gap_xl, a.px_2xl, atoms.bg]}
    >
      <AskMirvakStill size={88} />
      {offline && (
        <>
          <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
            <Trans>Mirvak can’t be reached right now. It opens by itself as soon as it can.</Trans>
          </Text>
          <Button
            label={t`Use another account`}
            size="small"
            color="secondary"
            onPress={() => {
              requestSwitchToAccount({requestedAccount: 'sign-in'})
              startAsGuest()
            }}
          >
            <ButtonText>{t`Use another account`}</ButtonText>
          </Button>
        </>
      )}
    </View>
  )
}
