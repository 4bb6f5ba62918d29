/*
 * Picks the editor that fits the kind of a setting and reports each new value through one
 * `onChange`. `SettingField` looks up the label and hands it on with the props, and the small
 * editors below turn a value of unknown type into what their control takes. None of them keeps a
 * value itself: what they show is what the caller passes back in. The same fields serve a
 * section's settings and its entries.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {asWritten} from '@/base/values'
import {QuietButton} from '@/components/forms/buttons'
import {useReading} from '@/components/kit/reading'
import {SingleImagePicker} from '@/components/single-image/SingleImagePicker'
import {Pill} from '@/components/studio-kit/pills'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import type {Setting} from '@/lib/web-store/kinds'
import {nameOfSetting} from '@/lib/web-store/words'
import {CollectionChoice} from './CollectionChoice'
import {OPTION_NAMES} from './option-names'
import {ColorField, Labelled, Stepper} from './pieces'

interface SettingProps {
  setting: Setting
  /**
   * Comes from stored data, so its type isn't known; each editor brings it into shape before
   * showing it.
   */
  value: unknown
  onChange: (value: unknown) => void
  /** Hears when a picture is on its way, and when that has ended. */
  onBusy?: (isBusy: boolean) => void
}

interface EditorProps extends SettingProps {
  label: string
}

/** The editor of one setting. */
export function SettingField(props: SettingProps) {
  const {i18n} = useLingui()
  const {setting, value, onChange} = props
  const label = nameOfSetting(i18n._.bind(i18n), setting.key)
  switch (setting.kind) {
    case 'choice':
      // `collections` in place of a list means that the options are the seller's own and have to
      // be loaded first.
      return setting.options === 'collections' ? (
        <Labelled label={label}>
          <CollectionChoice value={value} onChange={onChange} />
        </Labelled>
      ) : (
        <Choice {...props} label={label} />
      )
    case 'color':
      return <ColorField label={label} value={value} onChange={onChange} />
    case 'number':
      return <Amount {...props} label={label} />
    case 'image':
      return <Picture {...props} label={label} />
    case 'switch':
      // Only a real `true` turns the switch on; a missing value or the text "true" shows it off.
      return (
        <SwitchRow name={setting.key} label={label} value={value === true} onChange={onChange} />
      )
    // Takes `text` and `long`, and also a kind without a case above, which can then still be
    // edited as text.
    default:
      return <Words {...props} label={label} />
  }
}

/** Code and addresses are written from the left in every language, and nothing corrects them. */
const isPlain = (key: string) => key === 'html' || /(^|_)link$/.test(key)

function Words({setting: {key, kind}, value, onChange, label}: EditorProps) {
  // Goes by the name of the setting: `html`, `link` and `button_link` are plain, `linked` and
  // `buttonLink` are not. The hint and the keyboard for addresses need the kind `text` too, so a
  // long `html` field gets neither.
  const plain = isPlain(key)
  return (
    <Labelled label={label}>
      <TextField.Root isArabic={plain ? false : undefined}>
        <TextField.Input
          testID={`setting-${key}`}
          label={label}
          placeholder={plain && kind === 'text' ? 'https://' : null}
          chrome="kit"
          multiline={kind === 'long'}
          {...(plain && {autoCapitalize: 'none', autoCorrect: false, spellCheck: false})}
          keyboardType={plain && kind === 'text' ? 'url' : 'default'}
          value={asWritten(value)}
          onChangeText={onChange}
          style={{minHeight: kind === 'long' ? 120 : 46}}
        />
      </TextField.Root>
    </Labelled>
  )
}

/**
 * Shows no pills when `options` isn't a list. An option without an entry in `OPTION_NAMES` appears
 * under its raw value, and it is the raw value that is saved, not the translated name.
 */
function Choice({setting: {options}, value, onChange, label}: EditorProps) {
  const {i18n} = useLingui()
  const {row} = useReading()
  return (
    <Labelled label={label}>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {Array.isArray(options) &&
          options.map((option: string) => (
            <View key={option} style={[a.justify_center, {minHeight: 44}]}>
              <Pill
                label={option in OPTION_NAMES ? i18n._(OPTION_NAMES[option]) : option}
                selected={asWritten(value) === option}
                onPress={() => onChange(option)}
              />
            </View>
          ))}
      </View>
    </Labelled>
  )
}

function Amount({setting, value, onChange, label}: EditorProps) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  // Without limits of its own a setting starts at 0, has no upper end and moves by 1.
  const {min = 0, max = Number.POSITIVE_INFINITY, step = 1} = setting
  // Null and undefined show the lowest amount, while a stored 0 stays 0. A number kept as text is
  // turned into a number first, as `+` would otherwise join the two as text.
  const amount = Number(value ?? min)
  // Both neighbours are worked out ahead, to take away the press that would leave the range. With
  // min 2, max 8 and step 2, an amount of 6 may go to 8, but at 8 the next would be 10 and the
  // button is disabled.
  const less = amount - step
  const more = amount + step
  return (
    <Labelled label={label}>
      <View style={[row, a.align_center, a.gap_lg]}>
        <Stepper
          label="−"
          a11y={t`${label}: fewer`}
          onPress={less < min ? undefined : () => onChange(less)}
        />
        <Text
          accessibilityLiveRegion="polite"
          style={[a.text_lg, a.font_semi_bold, a.tabular, a.text_center, {minWidth: 28}]}
        >
          {i18n.number(amount)}
        </Text>
        <Stepper
          label="+"
          a11y={t`${label}: more`}
          onPress={more > max ? undefined : () => onChange(more)}
        />
      </View>
    </Labelled>
  )
}

function Picture({value, onChange, onBusy, label}: EditorProps) {
  const {t} = useLingui()
  // An empty address stands for no picture: the label offers to add one and the button for
  // removing is left out. Removing writes an empty text, which `isEdited` treats like a value that
  // was never set.
  const address = asWritten(value)
  return (
    <Labelled label={label}>
      <SingleImagePicker
        compact
        label={address ? t`Change the photo` : t`Add a photo`}
        aspectRatio={[4, 3]}
        width={160}
        value={address || undefined}
        onChange={onChange}
        onBusy={onBusy}
      />
      {!!address && <QuietButton label={t`Remove the photo`} onPress={() => onChange('')} />}
    </Labelled>
  )
}
