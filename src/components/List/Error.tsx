import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateCounterClockwise'
import type {IconComponent} from '@/components/icons/template'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /** What is missing for good has a mark, as an empty page does. */
  icon?: IconComponent
  title?: string
  message?: string
  onRetry?: () => void
  children?: ReactNode
}

/** Stands in place of content that could not be loaded, or that isn't there any more. */
function LoadFailed({icon: Icon, title, message, onRetry, children}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const words = message || (Icon ? '' : t`Check your connection and try again.`)
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[a.align_center, a.gap_sm, a.px_xl, {paddingVertical: 72}]}
    >
      {Icon && (
        <View style={a.pb_xs}>
          <Icon size="2xl" fill={atoms.text_contrast_medium.color} />
        </View>
      )}
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
        {/* The same words stand in lines, too, where they end with a full stop. */}
        {(title ?? t`This could not be loaded`).replace(/\.$/, '')}
      </Text>
      {!!words && (
        <Text
          style={[
            a.text_md,
            a.leading_snug,
            a.text_center,
            atoms.text_contrast_medium,
            {maxWidth: 300},
          ]}
        >
          {words}
        </Text>
      )}
      {onRetry && (
        <Button
          label={t`Try again`}
          color="secondary"
          size="small"
          style={a.mt_md}
          onPress={() => onRetry()}
        >
          <ButtonIcon icon={Again} position="left" />
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      )}
      {children}
    </View>
  )
}

export {LoadFailed as Error}
