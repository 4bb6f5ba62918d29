/*
 * A controlled text field with a button that clears it; the text itself lives with the caller.
 * `onDone` is wired both to the submit key and to the loss of focus, and submitting also blurs the
 * field, so one edit can report twice and the caller has to tolerate that. Clearing sends an empty
 * text through `onChangeText` and does not finish the edit.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, TextInput, View} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {SIG_NAME_MAX} from '@/lib/voz/engine/protocol'
import {S, SFONT, scap} from '@/lib/voz/look/look'

/**
 * Also the width and height of the clear button, which makes it a square that fills the end of the
 * field.
 */
export const NAME_FIELD_H = 44
const TEXT_PAD = 16

/** The insets of the field's text: none beside the button that clears it. */
export function fieldPads(rtl: boolean, canClear: boolean) {
  // The clear button brings its own space: its 26-point dot sits centred in 44 points, leaving 9
  // on either side. Text padding on top of that would push the button inwards.
  const end = canClear ? 0 : TEXT_PAD
  const isRtl = rtl
  // Left and right are physical sides, so they are swapped by hand for right-to-left reading. With
  // a text to clear, left-to-right gives left 16 and right 0, and right-to-left gives left 0 and
  // right 16.
  return isRtl
    ? {paddingLeft: end, paddingRight: TEXT_PAD}
    : {paddingLeft: TEXT_PAD, paddingRight: end}
}

interface Props {
  value: string
  onChangeText: (text: string) => void
  placeholder: string
  onDone: () => void
}

/** The one line in which a table is named. */
export function TableNameField({value, onChangeText, placeholder, onDone}: Props) {
  const {t} = useLingui()
  const {rtl, row, typed} = useReading()
  return (
    <View style={[row, styles.field, fieldPads(rtl, !!value)]}>
      <TextInput
        autoFocus
        disableFullscreenUI
        testID="sigNameField"
        accessibilityLabel={t`Name of the table`}
        value={value}
        maxLength={SIG_NAME_MAX}
        placeholder={placeholder}
        placeholderTextColor={S.textSoft}
        returnKeyType="done"
        submitBehavior="blurAndSubmit"
        onChangeText={onChangeText}
        onSubmitEditing={onDone}
        onBlur={onDone}
        style={[typed, styles.input]}
      />
      {!!value && (
        <Pressable
          role="button"
          accessibilityLabel={t`Clear`}
          onPress={() => onChangeText('')}
          style={styles.clear}
        >
          <View style={styles.dot}>
            <Cross size={12} style={{color: S.text}} />
          </View>
        </Pressable>
      )}
    </View>
  )
}

const DOT = 26

const styles = StyleSheet.create({
  field: {
    flex: 1,
    height: NAME_FIELD_H,
    alignItems: 'center',
    borderRadius: scap(NAME_FIELD_H),
    borderWidth: 1.5,
    borderColor: S.gold,
    backgroundColor: S.chipQuiet,
  },
  input: {
    flex: 1,
    height: '100%',
    padding: 0,
    color: S.text,
    outlineWidth: 0,
    outlineStyle: 'solid',
    fontSize: SFONT.strong,
    fontWeight: '800',
  },
  clear: {
    width: NAME_FIELD_H,
    height: NAME_FIELD_H,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: scap(DOT),
    backgroundColor: S.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
