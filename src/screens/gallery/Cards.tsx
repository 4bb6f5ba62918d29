/*
 * Shows the settings cards from the message screens: two quick actions, then a section with a
 * plain and a destructive row. Scheme and reading direction are read once here and handed down as
 * props, and the presses do nothing.
 */
import {View} from 'react-native'
import {Bell2_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell2'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Search} from '@/components/icons/MagnifyingGlass'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {ActionRow, QuickActionButton, SectionCard, Separator} from '../messages/settings/cards'
import {Line, useSay} from './pieces'

const nothing = () => {}

/** Settings as cards, on the ground that they need. */
export function Cards() {
  const say = useSay()
  const {atoms, scheme} = useTheme()
  const {rtl: isRTL} = useReading()
  const isDark = scheme === 'dark'
  // Spread last into both the quick actions and the rows, so its three values would win over the
  // same props written before it.
  const look = {isDark, isRTL, onPress: nothing}
  // The cards need a ground to stand out from: the plain background in the dark scheme, one
  // contrast step away from it otherwise.
  const ground = isDark ? atoms.bg : atoms.bg_contrast_50
  return (
    <View style={[a.gap_lg, a.py_lg, ground, {marginHorizontal: -16}]}>
      <Line style={a.px_lg}>
        <QuickActionButton icon={PersonPlus} label={say('Add', 'إضافة')} {...look} />
        <QuickActionButton icon={Search} label={say('Search', 'بحث')} {...look} />
      </Line>
      <SectionCard isDark={isDark}>
        <ActionRow icon={Bell} label={say('Sounds', 'الأصوات')} showChevron {...look} />
        <Separator isDark={isDark} isRTL={isRTL} />
        <ActionRow icon={Trash} label={say('Delete all', 'حذف الكل')} destructive {...look} />
      </SectionCard>
    </View>
  )
}
