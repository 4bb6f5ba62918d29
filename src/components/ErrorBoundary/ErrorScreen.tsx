import {useLingui} from '@lingui/react/macro'
import {ScrollView, View} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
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
  const {atoms} = useTheme()
  return (
    <View style={a.flex_1}>
      {showHeader && <Layout.ViewHeader title={t`Error`} />}
      <ScrollView>
        <LoadError icon={Warning} title={title} message={message} onRetry={onPressTryAgain}>
          {details ? (
            <Text
              selectable
              style={[
                a.w_full,
                a.mt_lg,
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
        </LoadError>
      </ScrollView>
    </View>
  )
}
