/*
 * Draws the studio's one text field, with a glass to search, a button to ask and a cross to clear.
 * Pressing the glass always searches and pressing Ask always asks, while submitting from the
 * keyboard lets routeBarInput choose between the two. Asking empties the field and puts the
 * keyboard away; searching leaves the words where they are.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, TextInput, View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {MirvakVorn} from '@/components/icons/MirvakVorn'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {LONGEST_STUDIO_QUESTION} from '@/lib/assistant/limits'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {routeBarInput} from '@/state/assistant/rooms/route'
import {useOpenState} from '@/state/kept-forms'

interface Props {
  /**
   * Gets the trimmed field from the glass, which may be empty, so it has to cope with ''. From the
   * keyboard it gets route.q, and then only if there is something in it.
   */
  onSearch: (words: string) => void
  onAsk: (words: string) => void
}

/** Where the studio is searched, and its assistant asked. Typing alone does neither. */
export function AskField({onSearch, onAsk}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  // The field's pieces follow the reading direction of the app. The words inside may run the other
  // way, which is why the input takes its style from typed instead.
  const {row} = reading
  const [words, setWords] = useOpenState('question in the studio', '')
  // What is typed runs as its own words do.
  const typed = words.trim() ? readingOf(startsRightToLeft(words)) : reading
  // Trimmed for sending and for deciding whether Ask shows, while the cross goes by the raw words.
  // Three spaces therefore bring up the cross, but not Ask.
  const asked = words.trim()
  // asked was fixed when this render began, so emptying the field first doesn't empty what onAsk
  // receives.
  const ask = () => {
    dismissKeyboard()
    setWords('')
    onAsk(asked)
  }
  const submit = () => {
    // Everything that isn't a plain search goes to the assistant. A search whose q is empty does
    // nothing at all.
    const route = routeBarInput(words)
    if (route.kind !== 'utility-search') return ask()
    if (route.q) onSearch(route.q)
  }
  return (
    <View style={[row, a.flex_1, atoms.bg_contrast_50, styles.field]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Search the studio`}
        hitSlop={{top: 4, bottom: 4}}
        onPress={() => onSearch(asked)}
        style={({pressed}) => [styles.glass, pressed && {opacity: 0.6}]}
      >
        <Glass size="md" fill={atoms.text_contrast_medium.color} />
      </Pressable>
      <TextInput
        testID="deskField"
        accessibilityLabel={t`Search or ask`}
        accessibilityHint=""
        placeholder={t`Search or ask`}
        placeholderTextColor={atoms.text_contrast_medium.color}
        selectionColor={palette.primary_500}
        value={words}
        onChangeText={setWords}
        onSubmitEditing={submit}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={LONGEST_STUDIO_QUESTION}
        style={[
          resolveTextStyle({...a.text_md, ...atoms.text}, fonts, typed.rtl),
          typed.textStart,
          styles.typed,
        ]}
      />
      {!!asked && (
        <Pressable
          testID="deskAsk"
          accessibilityRole="button"
          accessibilityLabel={t`Ask the assistant`}
          hitSlop={{top: 6, bottom: 6}}
          onPress={ask}
          style={({pressed}) => [
            row,
            styles.ask,
            {backgroundColor: ACCENT_RAMP.primary_600},
            pressed && {opacity: 0.8},
          ]}
        >
          <MirvakVorn width={14} fill="#FFFFFF" />
          <Text style={[a.text_sm, a.font_semi_bold, {color: '#FFFFFF'}]}>{t`Ask`}</Text>
        </Pressable>
      )}
      {!!words && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Clear the field`}
          hitSlop={{top: 4, bottom: 4}}
          onPress={() => setWords('')}
          style={({pressed}) => [styles.clear, pressed && {opacity: 0.6}]}
        >
          <Times size="sm" fill={atoms.text_contrast_medium.color} />
        </Pressable>
      )}
    </View>
  )
}

/**
 * The pieces are lower than a comfortable target, and hitSlop makes up for it: the glass grows
 * from 40 to 48 in height, and Ask from 32 to 44. The input's minWidth of 0 lets it shrink beside
 * the buttons.
 */
const styles = StyleSheet.create({
  field: {height: 40, borderRadius: 20, alignItems: 'center'},
  glass: {width: 40, height: 40, alignItems: 'center', justifyContent: 'center'},
  typed: {flex: 1, minWidth: 0, height: 40, padding: 0, outlineWidth: 0, outlineStyle: 'solid'},
  ask: {height: 32, borderRadius: 16, paddingHorizontal: 12, alignItems: 'center', gap: 5},
  clear: {width: 36, height: 40, alignItems: 'center', justifyContent: 'center'},
})
