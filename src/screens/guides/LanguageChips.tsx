import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {GUIDE_LANGUAGES} from '@/lib/guides/guide-languages'
import {useLanguageWords} from './words'

interface Props {
  chosen: readonly string[]
  onChange: (chosen: string[]) => void
}

/** The languages that somebody guides in: as many as they like. */
export function LanguageChips({chosen, onChange}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {ink, ground, button} = useSheetInk()
  const nameOf = useLanguageWords()
  const others = chosen.filter(code => !(GUIDE_LANGUAGES as readonly string[]).includes(code))
  return (
    <View style={styles.box}>
      <Text style={[a.text_sm, a.font_semi_bold, {color: ink}]}>{t`Languages`}</Text>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {[...GUIDE_LANGUAGES, ...others].map(code => {
          const isChosen = chosen.includes(code)
          return (
            <Pressable
              key={code}
              role="checkbox"
              accessibilityLabel={nameOf(code)}
              aria-checked={isChosen}
              hitSlop={{top: 4, bottom: 4}}
              onPress={() =>
                onChange(isChosen ? chosen.filter(one => one !== code) : [...chosen, code])
              }
              style={({pressed}) => [
                styles.chip,
                {backgroundColor: isChosen ? ink : button},
                pressed && {opacity: 0.6},
              ]}
            >
              <Text style={[a.text_sm, a.font_semi_bold, {color: isChosen ? ground : ink}]}>
                {nameOf(code)}
              </Text>
            </Pressable>
          )
        })}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  box: {paddingHorizontal: SHEET.SIDE, paddingVertical: 10, gap: 8},
  chip: {height: 36, paddingHorizontal: 14, borderRadius: 10, justifyContent: 'center'},
})
