import {useLingui} from '@lingui/react/macro'
import {ScrollView, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  title: string
  message: string
  /** What helps a report. It may have several lines. */
  details?: string
  onPressTryAgain?: () => void
  /** Draws a screen's header with its way back. */
  showHeader?: boolean
}

/** A screen, or a part of one, that has nothing to show but why. */
export function ErrorScreen({title, message, details, onPressTryAgain, showHeader}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  return (
    <View style={a.flex_1}>
      {showHeader && <Layout.ViewHeader title={t`Error`} />}
      <ScrollView
        contentContainerStyle={[a.align_center, a.px_xl, a.gap_md, {paddingVertical: 64}]}
      >
        <View
          style={[
            a.align_center,
            a.justify_center,
            a.rounded_full,
            {width: 56, height: 56, backgroundColor: palette.negative_50},
          ]}
        >
          <Warning size="lg" fill={palette.negative_600} />
        </View>
        <Text
          accessibilityRole="header"
          style={[a.text_3xl, a.font_bold, a.text_center, a.leading_tight]}
        >
          {title}
        </Text>
        <Text style={[a.text_center, atoms.text_contrast_medium, {maxWidth: 320}]}>{message}</Text>
        {details ? (
          <Text
            selectable
            style={[
              a.w_full,
              a.text_xs,
              a.text_left,
              a.p_lg,
              a.rounded_lg,
              a.overflow_hidden,
              atoms.bg_contrast_25,
              atoms.text_contrast_high,
              {writingDirection: 'ltr'},
            ]}
          >
            {details}
          </Text>
        ) : null}
        {onPressTryAgain && (
          <Button label={t`Try again`} color="secondary" size="small" onPress={onPressTryAgain}>
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        )}
      </ScrollView>
    </View>
  )
}
