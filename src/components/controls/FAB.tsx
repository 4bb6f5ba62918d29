import type {ReactElement} from 'react'
import type {AccessibilityRole} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  testID?: string
  onPress: () => void
  icon: ReactElement
  accessibilityRole: AccessibilityRole
  accessibilityLabel: string
  accessibilityHint?: string
}

/** The screen's main action, floating over its end corner. */
export function FABInner({icon, onPress, ...rest}: Props) {
  const {atoms} = useTheme()
  const {bottom} = useSafeAreaInsets()
  const reading = useReading()
  const haptics = useHaptics()
  return (
    <PressableScale
      targetScale={0.94}
      {...rest}
      onPress={() => {
        haptics('Light')
        onPress()
      }}
      style={[
        a.absolute,
        a.align_center,
        a.justify_center,
        a.rounded_full,
        a.z_20,
        atoms.shadow_sm,
        {width: 56, height: 56, backgroundColor: ACCENT_RAMP.primary_600, bottom: bottom + 16},
        reading.atEnd(16),
      ]}
    >
      {icon}
    </PressableScale>
  )
}

export {FABInner as FAB}
