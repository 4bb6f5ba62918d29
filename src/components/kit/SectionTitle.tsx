import {Text, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

const PICTURES = {...a.font_bold, fontSize: 17, letterSpacing: -0.3}
const ROWS = {...a.font_semi_bold, ...a.text_lg}

interface Props extends TextProps {
  /** Whether rows or pictures stand below the title. */
  over?: 'rows' | 'pictures'
}

/** The name of a part of a page. */
export const SectionTitle = ({over = 'rows', style, ...rest}: Props) => (
  <Text accessibilityRole="header" {...rest} style={[over === 'rows' ? ROWS : PICTURES, style]} />
)
