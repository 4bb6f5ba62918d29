import {useLingui} from '@lingui/react/macro'
import {SEMANTIC} from '@/components/assistant/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {CardShell, Part} from './kit'

/** What a card was for has been done. */
export function Finished({about}: {about?: string}) {
  const {t} = useLingui()
  const {success} = useStatusColors()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <CardShell borderColor={`${SEMANTIC.positive}30`}>
      <Part>
        <Text aria-hidden style={[a.text_3xl, a.text_center, {color: success}]}>
          ✓
        </Text>
        <Text accessibilityLiveRegion="polite" style={[a.text_md, a.font_bold, a.text_center]}>
          {t`Done`}
        </Text>
        {!!about && (
          <Text style={[a.text_sm, a.leading_snug, a.text_center, text_contrast_medium]}>
            {about}
          </Text>
        )}
      </Part>
    </CardShell>
  )
}
