/*
 * Draws one editable name with an optional cross that removes it. The text belongs to the owner:
 * each keystroke goes up through onChange and has to come back as value, or the field falls back
 * to what it showed before. Sides and people share this line, and a side's line leaves out the
 * cross.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, TextInput, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {ACCENT, resolveTextStyle, useAlf} from '@/components/theme'
import {headOf, isolated} from '@/lib/strings/text'
import {SIG_NAME_MAX} from '@/lib/voz/engine/protocol'
import {SFONT, scap} from '@/lib/voz/look/look'
import {hasArabicChars} from '@/locale/direction'

interface Props {
  value: string
  placeholder: string
  label: string
  testID: string
  onChange: (value: string) => void
  /**
   * Left out where removal is not allowed; the cross is then not drawn at all, rather than shown
   * disabled.
   */
  onRemove?: () => void
}

/** A name at this phone's table. */
export function NameLine({value, placeholder, label, testID, onChange, onRemove}: Props) {
  const {t} = useLingui()
  const {row, typed} = useReading()
  const {fonts} = useAlf()
  const {ink, quiet, button} = useSheetInk()
  // Names the player in the spoken label of the cross. A value of spaces trims to nothing and
  // gives way to the placeholder, so "Remove" is not left without a name. The field itself still
  // shows the untrimmed value.
  const name = isolated(value.trim() || placeholder)
  return (
    <View style={[styles.line, row]}>
      <TextInput
        testID={testID}
        value={value}
        onChangeText={text => onChange(headOf(text, SIG_NAME_MAX))}
        maxLength={SIG_NAME_MAX}
        placeholder={placeholder}
        placeholderTextColor={quiet}
        selectionColor={ACCENT}
        accessibilityLabel={label}
        accessibilityHint={t`Shown at the board`}
        autoCorrect={false}
        autoCapitalize="words"
        returnKeyType="done"
        style={[
          resolveTextStyle({fontSize: SFONT.strong}, fonts, hasArabicChars(value || placeholder)),
          styles.field,
          {...typed, color: ink, backgroundColor: button},
        ]}
      />
      {onRemove && (
        <Pressable
          testID={`${testID}-remove`}
          role="button"
          accessibilityLabel={t`Remove ${name}`}
          accessibilityHint={t`Removes this player from the table`}
          hitSlop={6}
          onPress={onRemove}
          style={({pressed}) => [
            styles.remove,
            {backgroundColor: button},
            pressed && {opacity: 0.6},
          ]}
        >
          <Text allowFontScaling={false} style={[styles.cross, {color: ink}]}>
            ×
          </Text>
        </Pressable>
      )}
    </View>
  )
}

const FIELD = 44
/**
 * With a hitSlop of 6 on each side the cross can be hit over 36 + 6 + 6 = 48 points. The slop
 * stays within the gap of 8, so it does not reach into the field.
 */
const REMOVE = 36

/**
 * minWidth 0 lets a long name shrink the field instead of pushing the cross out of the row.
 */
const styles = StyleSheet.create({
  line: {alignItems: 'center', gap: 8, marginHorizontal: SHEET.SIDE, marginVertical: 4},
  field: {
    flex: 1,
    minWidth: 0,
    height: FIELD,
    paddingHorizontal: 16,
    borderRadius: scap(FIELD),
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  remove: {
    width: REMOVE,
    height: REMOVE,
    borderRadius: scap(REMOVE),
    alignItems: 'center',
    justifyContent: 'center',
  },
  cross: {fontSize: SFONT.title, fontWeight: '700', lineHeight: 22},
})
