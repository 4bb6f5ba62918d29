import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {openAppSettings} from '@/platform/app-settings'
import {onAppStateChange} from '@/platform/app-state'
import {useInks} from './rows'

interface Props {
  testID?: string
  /** What can't be done without the phone's place. */
  line: string
  /** Somebody is back from the system's settings, where it can be allowed. */
  onReturn: () => void
}

/** Says that the phone may not tell where it is, and leads to where that is changed. */
export function LocationOff({testID = 'locationOff', line, onReturn}: Props) {
  const {t} = useLingui()
  const {muted} = useInks()
  const {selfStart} = useReading()
  const isAway = useRef(false)
  const hear = useEffectEvent((state: string) => {
    if (state !== 'active' || !isAway.current) return
    isAway.current = false
    onReturn()
  })
  useEffect(() => {
    const subscription = onAppStateChange(state => hear(state))
    return () => subscription.remove()
  }, [])
  const open = () => {
    isAway.current = true
    openAppSettings().catch(() => {})
  }
  return (
    <View testID={testID} style={a.gap_md}>
      <Text accessibilityLiveRegion="polite" style={[a.leading_snug, {color: muted}]}>
        {line}
      </Text>
      <Button
        testID={`${testID}Settings`}
        label={t`Open the settings`}
        color="secondary"
        size="small"
        onPress={open}
        style={selfStart}
      >
        <ButtonText>{t`Open the settings`}</ButtonText>
      </Button>
    </View>
  )
}
