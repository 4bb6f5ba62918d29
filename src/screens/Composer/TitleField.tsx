/*
 * Draws a controlled input for a title. The text itself lives with the parent: each edit goes up
 * through `onChange` and comes back as `title`. The field takes the focus on mount only if the
 * title is empty then.
 */
import {useLingui} from '@lingui/react/macro'
import {TextInput} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /**
   * Gets the text with each run of line breaks, and the white space around it, turned into one
   * space: "Blue \n\n bowl" arrives as "Blue bowl".
   */
  title: string
  onChange: (title: string) => void
  editable: boolean
}

/** One bold line over the first post. */
export function TitleField({title, onChange, editable}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <TextInput
      testID="composerTitle"
      autoFocus={title === ''}
      accessibilityLabel={t({message: 'Title', context: 'Of a post'})}
      placeholder={t({message: 'Title', context: 'Of a post'})}
      placeholderTextColor={atoms.text_contrast_medium.color}
      value={title}
      editable={editable}
      onChangeText={typed => onChange(typed.replace(/\s*\n\s*/g, ' '))}
      style={[
        a.px_lg,
        a.pb_md,
        atoms.text,
        {
          fontFamily: 'Inter-Bold',
          fontSize: 20,
          lineHeight: 27,
          outlineWidth: 0,
          outlineStyle: 'solid',
        },
        reading.textStart,
      ]}
    />
  )
}
