import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const LONG = 220

/** What a seller writes of their own; a long text opens on request. */
export function About({text}: {text: string}) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {atoms, palette} = useTheme()
  const [isOpen, setOpen] = useState(text.length <= LONG)
  const more = t({message: 'Read more', context: 'Unfolds a text'})
  return (
    <View style={a.gap_xs}>
      <Text
        emoji
        selectable
        numberOfLines={isOpen ? undefined : 4}
        style={[a.text_md, atoms.text_contrast_high]}
      >
        {text}
      </Text>
      {!isOpen && (
        <Pressable
          role="button"
          accessibilityLabel={more}
          accessibilityHint={t`Shows the whole text`}
          hitSlop={10}
          onPress={() => setOpen(true)}
          style={({pressed}) => [selfStart, pressed && {opacity: 0.6}]}
        >
          <Text style={[a.text_md, a.font_semi_bold, {color: palette.primary_600}]}>{more}</Text>
        </Pressable>
      )}
    </View>
  )
}
