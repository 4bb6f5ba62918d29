/*
 * Draws the search field for players: a glass, the text input and, while there is text, a button
 * that clears it. The parent holds the text that is asked for; `useLetterFirst` stands between it
 * and the input, and typing and clearing both go through its `change`. As soon as there is text, a
 * child that draws nothing asks the sheet to grow.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {Pressable, StyleSheet, TextInput, View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {TimesLarge_Stroke2_Corner0_Rounded as Clear} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetGrow, useSheetInk} from '@/components/MirvakSheet'
import {ACCENT, atoms as a, resolveTextStyle, useAlf} from '@/components/theme'
import {useLetterFirst} from '@/components/useLetterFirst'
import {SEARCH_TYPED_MAX} from '@/lib/voz/limits'
import {scap} from '@/lib/voz/look/look'
import {hasArabicChars} from '@/locale/direction'

/** Gives the page around it all the room that there is. */
function WholeCard() {
  const {grow} = useSheetGrow()
  // As an effect event, `grow` can be the newest one without making the effect run again.
  const appear = useEffectEvent(grow)
  // Runs once for each mounting. The field mounts this when its text stops being empty, so
  // clearing it and typing again asks for the room a second time.
  useEffect(() => appear(), [])
  return null
}

interface Props {
  testID?: string
  value: string
  onChange: (text: string) => void
}

export function FriendsSearchField({testID = 'sigFriendsSearch', value: asked, onChange}: Props) {
  // `asked` is what the parent holds, `value` what the input shows. Everything below goes by
  // `value`, or the clear button and the font would not fit the letters on the screen.
  const [value, change] = useLetterFirst(asked, onChange)
  const {t} = useLingui()
  const {row, typed} = useReading()
  const {ink, quiet, button} = useSheetInk()
  const {fonts} = useAlf()
  // Serves as placeholder too, and in an empty field its letters decide whether the style is made
  // for Arabic script.
  const label = t`Search players`
  return (
    <View style={[row, styles.field, {backgroundColor: button}]}>
      {!!value && <WholeCard />}
      <Glass size="sm" fill={quiet} />
      <TextInput
        testID={testID}
        value={value}
        onChangeText={change}
        maxLength={SEARCH_TYPED_MAX}
        placeholder={label}
        accessibilityLabel={label}
        placeholderTextColor={quiet}
        selectionColor={ACCENT}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        disableFullscreenUI
        style={[
          resolveTextStyle({fontSize: SHEET.TEXT}, fonts, hasArabicChars(value || label)),
          typed,
          styles.input,
          {color: ink},
        ]}
      />
      {!!value && (
        <Pressable
          role="button"
          accessibilityLabel={t`Clear the search`}
          hitSlop={14}
          onPress={() => change('')}
          style={a.p_xs}
        >
          <Clear size="sm" fill={quiet} />
        </Pressable>
      )}
    </View>
  )
}

const HEIGHT = 44

const styles = StyleSheet.create({
  field: {
    minHeight: HEIGHT,
    alignItems: 'center',
    gap: 10,
    borderRadius: scap(HEIGHT),
    marginHorizontal: SHEET.SIDE,
    marginBottom: 6,
    paddingHorizontal: 16,
  },
  input: {flex: 1, minWidth: 0, paddingVertical: 8, outlineWidth: 0, outlineStyle: 'solid'},
})
