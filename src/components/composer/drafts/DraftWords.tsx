import {useLingui} from '@lingui/react/macro'
import {readingOf} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** The first words of something that is not sent yet, as they are read. */
export function DraftWords({text}: {text: string | undefined}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Text
      emoji
      numberOfLines={2}
      style={[
        a.text_md,
        a.leading_snug,
        text ? readingOf(startsRightToLeft(text)).textStart : atoms.text_contrast_medium,
      ]}
    >
      {text ?? t`Without text`}
    </Text>
  )
}
