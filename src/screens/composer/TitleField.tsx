/*
 * Draws the one-line title input and keeps no text of its own: each edit goes through `change`
 * into what is written under `at`, and `useWritten` brings it back as the value. A line break that
 * is typed or pasted becomes one space together with the blanks around it, so "One \n two" is
 * stored as "One two".
 */
import {useLingui} from '@lingui/react/macro'
import {TextInput} from 'react-native'
import {useKitRTL} from '@/components/kit/direction'
import {readingOf} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {change, useWritten} from '@/state/composer/written'

interface Props {
  at: string
  editable: boolean
  /** Told when the keyboard leads on from it. */
  onDone: () => void
}

/** One bold line over the first post. */
export function TitleField({at, editable, onDone}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {fonts} = useAlf()
  const appRTL = useKitRTL()
  // No title and an empty one look the same here, while the toolbar tells them apart. An empty
  // field takes the focus when it appears; one that already has words does not.
  const title = useWritten(at, now => now.title) ?? ''
  // It begins where the post's own words begin.
  const rtl = title.trim() ? startsRightToLeft(title) : appRTL
  return (
    <TextInput
      testID="composerTitle"
      autoFocus={title === ''}
      accessibilityLabel={t({message: 'Title', context: 'Of a post'})}
      placeholder={t({message: 'Title', context: 'Of a post'})}
      placeholderTextColor={atoms.text_contrast_medium.color}
      value={title}
      editable={editable}
      onSubmitEditing={onDone}
      onChangeText={typed => change(at, () => ({title: typed.replace(/\s*\n\s*/g, ' ')}))}
      style={[
        a.px_lg,
        a.pb_md,
        atoms.text,
        resolveTextStyle({...a.font_bold, fontSize: 20, lineHeight: 27}, fonts, rtl),
        {outlineWidth: 0, outlineStyle: 'solid'},
        readingOf(rtl).typed,
      ]}
    />
  )
}
