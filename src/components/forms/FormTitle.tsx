import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

/** What a short form in a dialog is about. */
export const FormTitle = ({children}: {children: string}) => (
  <Text accessibilityRole="header" style={[a.text_xl, a.font_bold, a.leading_snug]}>
    {children}
  </Text>
)
