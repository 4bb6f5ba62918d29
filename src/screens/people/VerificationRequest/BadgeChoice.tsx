/*
 * Offers the kinds of badge as a group of radio buttons. The choice is held by the caller: a press
 * only reports the type, and the mark moves when the new value comes back.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {VERIFICATION_BADGE_TYPES} from '@/lib/people/badges'
import {getBadgeIcon} from './look'

interface Props {
  title: string
  /**
   * The type of the chosen badge. A value that matches none of the types leaves every row
   * unmarked.
   */
  value: string
  onChange: (type: string) => void
}

/** The badges, of which one is asked for. */
export function BadgeChoice({title, value, onChange}: Props) {
  const {listed} = useReading()
  const {i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const row = useRow()
  return (
    <View role="radiogroup" accessibilityLabel={title}>
      <Surface title={title}>
        {VERIFICATION_BADGE_TYPES.map(({type, label, description}) => {
          const isChosen = type === value
          // Labels and descriptions are translated while rendering, so they follow the active
          // language.
          const name = i18n._(label)
          // Name and description are joined into one label, so a screen reader reads the row as a
          // single option. Icon, weight of the name and mark all follow the same flag. Pressing
          // the chosen row reports its type again, so the caller has to accept repeats.
          return (
            <Pressable
              key={type}
              testID={`badge-${type}`}
              role="radio"
              aria-checked={isChosen}
              accessibilityLabel={listed([name, i18n._(description)])}
              accessibilityHint=""
              onPress={() => onChange(type)}
              style={({pressed}) => [
                row,
                a.align_center,
                a.gap_md,
                a.p_md,
                pressed && {opacity: 0.6},
              ]}
            >
              {getBadgeIcon(type, 'md', isChosen ? palette.primary_600 : atoms.text.color)}
              <View style={[a.flex_1, a.gap_2xs]}>
                <Text style={[a.text_md, isChosen ? a.font_bold : a.font_medium]}>{name}</Text>
                <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
                  {i18n._(description)}
                </Text>
              </View>
              <Mark isChosen={isChosen} />
            </Pressable>
          )
        })}
      </Surface>
    </View>
  )
}

function Mark({isChosen}: {isChosen: boolean}) {
  const {palette} = useTheme()
  // The mark is drawn with its border alone. The size stays 22, as the border counts towards it: a
  // border of 7 leaves a hole of 22 - 14 = 8, one of 2 leaves 18. The row therefore does not shift
  // when the choice changes.
  return (
    <View
      style={[
        a.rounded_full,
        {width: 22, height: 22, borderWidth: isChosen ? 7 : 2},
        {borderColor: isChosen ? palette.primary_600 : palette.contrast_300},
      ]}
    />
  )
}
