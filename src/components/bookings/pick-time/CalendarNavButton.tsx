import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {ChevronLeft_Stroke2_Corner0_Rounded as Left} from '@/components/icons/ChevronLeft'
import {ChevronRight_Stroke2_Corner0_Rounded as Right} from '@/components/icons/ChevronRight'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  to: 'previous' | 'next'
  /** What it is called where it doesn't lead to a month. */
  label?: string
  disabled: boolean
  /** How much of it is left when it leads nowhere. */
  faded?: number
  onPress: () => void
}

const SIDE = 32

/** To the days before or after. */
export function CalendarNavButton({to, label, disabled, faded = 0.3, onPress}: Props) {
  const {t} = useLingui()
  const {leftFirst} = useReading()
  const {atoms} = useTheme()
  const [first] = leftFirst('previous', 'next')
  const Icon = to === first ? Left : Right
  return (
    <Pressable
      role="button"
      accessibilityLabel={label ?? (to === 'previous' ? t`Previous month` : t`Next month`)}
      accessibilityHint={t`Shows its days`}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {width: SIDE, height: SIDE},
        pressed && atoms.bg_contrast_50,
        disabled && {opacity: faded},
      ]}
    >
      <Icon size="md" fill={atoms.text.color} />
    </Pressable>
  )
}
