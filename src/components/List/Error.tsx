import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateCounterClockwise'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  title?: string
  message?: string
  onRetry?: () => void
}

/** Stands in place of content that could not be loaded. */
function LoadFailed({title, message, onRetry}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[a.align_center, a.gap_sm, a.px_xl, {paddingVertical: 72}]}
    >
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
        {title ?? t`This could not be loaded`}
      </Text>
      <Text
        style={[
          a.text_md,
          a.leading_snug,
          a.text_center,
          atoms.text_contrast_medium,
          {maxWidth: 300},
        ]}
      >
        {message || t`Check your connection and try again.`}
      </Text>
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
    </View>
  )
}

export {LoadFailed as Error}
