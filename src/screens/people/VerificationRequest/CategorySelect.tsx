/*
 * Draws a labelled select for the category of an account. It keeps no state: `value` comes in and
 * the picked name goes out through `onChange`, while the trigger shows the translated name or a
 * prompt. The groups are flattened into one list of items, where the first item of a group carries
 * the heading that is drawn above it.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {ChevronTopBottom_Stroke2_Corner0_Rounded as Arrows} from '@/components/icons/ChevronTopBottom'
import {useNamed} from '@/components/kit/named'
import {useRow} from '@/components/kit/row'
import {MIN_TAP} from '@/components/kit/tokens'
import * as Select from '@/components/Select'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {chromeLook} from '@/components/TextField/look'
import {atoms as a, useTheme} from '@/components/theme'
import {categoryName, VERIFICATION_CATEGORIES} from '@/lib/people/badges'

interface Props {
  /**
   * The name the category is stored under, not its translated label. An empty string means that
   * nothing is chosen yet.
   */
  value: string
  onChange: (category: string) => void
}

/**
 * The trigger borrows the frame of a text field but passes this fixed state, so hovering, focus
 * and errors do not change that frame. Pressing shows through the opacity of 0.6 instead.
 */
const AT_REST = {hovered: false, focused: false, invalid: false}

/** What the account is about, chosen out of named groups. */
export function CategorySelect({value, onChange}: Props) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const theme = useTheme()
  const {atoms} = theme
  const row = useRow()
  // Used three times: as the text above, as the label of the content and, together with the shown
  // choice, in the label of the trigger.
  const label = t`What your account is about`
  const shown = value ? categoryName(value, words => i18n._(words)) : t`Choose a category`
  // `at` counts within one group, so only its first category, at 0, gets the heading: a group of
  // three gives heading, undefined, undefined. The heading is translated here already, because
  // `renderItem` compares it with the translated label and drops it when both read the same.
  const items = VERIFICATION_CATEGORIES.flatMap(({label: group, categories}) =>
    categories.map(([name, words], at) => ({
      value: name,
      label: i18n._(words),
      group: at ? undefined : i18n._(group),
    })),
  )
  return (
    <View>
      <TextField.LabelText>{label}</TextField.LabelText>
      <Select.Root value={value} onValueChange={onChange}>
        <Select.Trigger label={named(label, shown)}>
          {({props}) => (
            <Pressable
              {...props}
              testID="badgeCategory"
              role="button"
              style={({pressed}) => [
                row,
                a.align_center,
                a.justify_between,
                a.px_lg,
                {minHeight: MIN_TAP + 2},
                ...chromeLook(theme, 'kit', AT_REST),
                pressed && {opacity: 0.6},
              ]}
            >
              <Text style={[a.text_md, !value && atoms.text_contrast_medium]}>{shown}</Text>
              <Arrows size="sm" fill={atoms.text_contrast_medium.color} />
            </Pressable>
          )}
        </Select.Trigger>
        <Select.Content
          label={label}
          items={items}
          renderItem={item => (
            <View>
              {/* The last group and its only category have one name. */}
              {item.group && item.group !== item.label && (
                <Text
                  accessibilityRole="header"
                  style={[
                    a.text_sm,
                    a.font_semi_bold,
                    a.px_xl,
                    a.pt_lg,
                    a.pb_2xs,
                    atoms.text_contrast_medium,
                  ]}
                >
                  {item.group}
                </Text>
              )}
              <Select.Item value={item.value} label={item.label}>
                <Select.ItemIndicator />
                <Select.ItemText>{item.label}</Select.ItemText>
              </Select.Item>
            </View>
          )}
        />
      </Select.Root>
    </View>
  )
}
