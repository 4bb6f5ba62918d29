import {useLingui} from '@lingui/react/macro'
import {useId, useState} from 'react'
import {type TextInputProps, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {KIT_PRESSABLE, useKitPress} from '@/components/notes/kit-press'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'
import {currencySign} from './Money'
import {PILL_SLOP} from './pills'

interface Props extends Omit<TextField.InputProps, 'chrome' | 'isInvalid'> {
  kind?: 'search'
  /** The heading above says it already: the label stands in the empty field alone. */
  isNamedAbove?: boolean
  optional?: boolean
  /** A line of help under the field; an error stands in its place. */
  helper?: string
  error?: string
  /** Before what is typed: the code of a currency, written as beside its amounts, or "%". */
  prefix?: string
  /** A button beside the field. */
  action?: {label: string; accessibilityHint?: string; onPress: () => void}
}

/** Addresses are written from the left in every language, and never with a capital or a correction. */
function plainAddress({
  keyboardType,
  inputMode,
}: Pick<TextInputProps, 'keyboardType' | 'inputMode'>): TextInputProps | undefined {
  const isAddress =
    ['email-address', 'url'].includes(keyboardType ?? '') ||
    ['email', 'url'].includes(inputMode ?? '')
  return isAddress ? {autoCapitalize: 'none', autoCorrect: false, spellCheck: false} : undefined
}

/** The kit's text input with everything that is said around it. */
export function Field({
  label,
  kind,
  isNamedAbove = false,
  optional = false,
  helper,
  error,
  prefix,
  action,
  ...input
}: Props) {
  const {t, i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const reading = useReading()
  const {rtl} = reading
  const labelId = useId()
  const press = useKitPress(action?.onPress)
  const [typed, setTyped] = useState(input.defaultValue ?? '')
  const search = kind === 'search'
  const address = plainAddress(input)
  // With its plus before it.
  const isPhone = input.keyboardType === 'phone-pad'
  const change = (text: string) => {
    setTyped(text)
    input.onChangeText?.(text)
  }

  return (
    <View>
      {!search && !isNamedAbove && (
        <TextField.LabelText nativeID={labelId}>
          {optional ? t`${label} (optional)` : label}
        </TextField.LabelText>
      )}
      <View style={[reading.row, a.align_center, a.gap_sm]}>
        <View style={a.flex_1}>
          {search ? (
            <SearchInput
              accessibilityHint={helper ?? ''}
              {...input}
              label={label}
              placeholder={input.placeholder ?? label}
              defaultValue={undefined}
              value={input.value ?? typed}
              onChangeText={change}
            />
          ) : (
            <TextField.Root isArabic={address || isPhone ? false : rtl} isInvalid={!!error}>
              {!!prefix && (
                <Text style={[a.z_20, a.text_md, a.px_xs, text_contrast_medium]}>
                  {currencySign(prefix, i18n.locale)}
                </Text>
              )}
              <TextField.Input
                {...address}
                accessibilityHint={error ?? helper ?? ''}
                {...input}
                label={label}
                placeholder={input.placeholder ?? (isNamedAbove ? label : null)}
                chrome="kit"
                style={[{minHeight: 46}, input.style]}
              />
            </TextField.Root>
          )}
        </View>
        {action && (
          <Button
            label={action.label}
            accessibilityHint={action.accessibilityHint ?? ''}
            color="secondary"
            size="small"
            hitSlop={PILL_SLOP}
            PressableComponent={KIT_PRESSABLE}
            onPress={press && (() => press())}
          >
            <ButtonText>{action.label}</ButtonText>
          </Button>
        )}
      </View>
      <FieldNote helper={helper} error={error} />
    </View>
  )
}

/** What helps with a field, or what is wrong with it. */
export function FieldNote({helper, error}: {helper?: string; error?: string}) {
  const {atoms, palette} = useTheme()
  const note = error || helper
  if (!note) return null
  return (
    <Text
      accessibilityLiveRegion={error ? 'polite' : 'none'}
      style={[
        a.text_sm,
        a.leading_snug,
        a.mt_xs,
        error ? {color: palette.negative_600} : atoms.text_contrast_medium,
      ]}
    >
      {note}
    </Text>
  )
}
