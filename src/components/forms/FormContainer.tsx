import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Logo} from '@/components/star/Logo'
import {Text} from '@/components/Text/Text'
import {atoms as a, useBreakpoints, useTheme} from '@/components/theme'

interface Props {
  testID?: string
  titleText?: ReactNode
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A form for guests, under the app's mark and the form's title. */
export function FormContainer({testID, titleText, style, children}: Props) {
  const {gtMobile} = useBreakpoints()
  const {scheme} = useTheme()
  const reading = useReading()
  const ink = scheme === 'dark' ? '#FFFFFF' : '#000000'
  return (
    <View testID={testID} style={[a.gap_md, !gtMobile && a.px_xl, style]}>
      {!gtMobile && (
        <View style={[a.gap_md, a.pb_sm, reading.alignStart]}>
          <Logo width={28} fill={ink} />
          {titleText && (
            <Text
              accessibilityRole="header"
              style={{color: ink, fontSize: 28, fontWeight: '800', letterSpacing: -0.5}}
            >
              {titleText}
            </Text>
          )}
        </View>
      )}
      {children}
    </View>
  )
}
