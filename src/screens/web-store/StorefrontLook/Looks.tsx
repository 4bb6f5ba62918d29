/*
 * Shows the ready-made looks in a row that scrolls sideways and fills the form from the one that
 * is pressed. The choice itself is not stored: lookInUse finds the worn look from the values in
 * form. A press turns the look into edits and sends them through the same change as the other
 * groups, so nothing is saved until the seller presses the save bar of LookForm.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {LookTile} from '@/components/web-store/builder/LookTile'
import {lookInUse, STORE_LOOKS} from '@/lib/web-store/look/looks'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {GroupProps} from './LookForm'
import {editsOfLook} from './look-form'
import {SectionTitle} from './pieces'

/** Ready-made looks. One of them fills the form. */
export function Looks({form, change}: GroupProps) {
  const {t, i18n} = useLingui()
  // The margin of -16 lets the row run past the side padding that LookForm gives its content, and
  // the row's own padding brings the first tile back in.
  const {atoms, palette: ink} = useTheme()
  const playHaptic = useHaptics()
  // A row that scrolls sideways is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  const worn = lookInUse(form)
  return (
    <View>
      <SectionTitle>{t`Ready-made looks`}</SectionTitle>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={[mirror, {marginHorizontal: -16}]}
        contentContainerStyle={[a.gap_md, a.px_lg]}
      >
        {STORE_LOOKS.map(look => {
          // Compared by identity, so lookInUse has to return the very object from STORE_LOOKS and
          // not a copy. The frame is 2 wide in both cases and merely transparent when not chosen,
          // which keeps the tiles from shifting.
          const isChosen = look === worn
          const name = i18n._(look.label)
          return (
            <Pressable
              key={look.key}
              testID={`preset-${look.key}`}
              role="button"
              accessibilityLabel={name}
              accessibilityHint={t`Fills the form with its colours, letters and corners`}
              aria-selected={isChosen}
              onPress={() => {
                playHaptic('Light')
                // Merged over earlier edits: keys that the look brings are replaced, the others
                // stay.
                change(editsOfLook(look))
              }}
              style={({pressed}) => [a.align_center, a.gap_xs, pressed && {opacity: 0.6}, mirror]}
            >
              <View
                style={{
                  padding: 2,
                  borderWidth: 2,
                  borderRadius: 14,
                  borderColor: isChosen ? ink.primary_500 : 'transparent',
                }}
              >
                <LookTile settings={look.palette} />
              </View>
              <Text style={[a.text_xs, isChosen ? a.font_semi_bold : atoms.text_contrast_medium]}>
                {name}
              </Text>
            </Pressable>
          )
        })}
      </ScrollView>
    </View>
  )
}
