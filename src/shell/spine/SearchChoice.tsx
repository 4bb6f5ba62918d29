/*
 * Draws a full-width button that repeats the typed words and, when pressed, leaves the field for a
 * page of results. The words come in as a prop and go out as the q of that page, so the button
 * keeps no state of its own.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {closeField} from '@/state/search/search'
import {useOpenFromAsk} from '../assistant/ask/open'

/** Right above the keyboard, the first thing that typed words are for. */
export function SearchChoice({words}: {words: string}) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const open = useOpenFromAsk()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Search for “${words}”`}
      accessibilityHint={t`Shows everything that fits`}
      onPress={() => {
        // The keyboard and the field go first, then the results open. The words are this render's
        // prop, so closing the field cannot empty what is passed as q.
        dismissKeyboard()
        closeField()
        open('MirvakSearchResults', {q: words})
      }}
      style={({pressed}) => [row, styles.row, pressed && {opacity: 0.6}]}
    >
      <Glass size="md" fill="#FFFFFF" />
      <Text emoji numberOfLines={1} style={[a.flex_1, textStart, styles.text]}>
        {t`Search for “${words}”`}
      </Text>
    </Pressable>
  )
}

/**
 * The radius is half of the height, 26 of 52, which makes the ends round.
 */
const styles = StyleSheet.create({
  row: {
    height: 52,
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 18,
    borderRadius: 26,
    backgroundColor: ACCENT_RAMP.primary_600,
  },
  text: {fontSize: 16, lineHeight: 22, fontWeight: '600', color: '#FFFFFF'},
})
