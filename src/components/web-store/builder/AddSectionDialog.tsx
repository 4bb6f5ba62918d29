/*
 * Shows a sheet with the kinds of section, grouped by category, and reports the one that was
 * pressed. The catalogue is worked out anew at each render with the current translator, so its
 * names follow the language. A press first closes the dialog and hands the kind to onAdd only from
 * the callback of that close. The sheet adds nothing itself and keeps no state: the parent owns
 * both the dialog control and the page.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {SectionKind} from '@/lib/web-store/kinds'
import {type NamedKind, sectionCatalogue} from '@/lib/web-store/words'
import {SectionTile} from './SectionTile'

interface Props {
  /**
   * Made by the parent, which opens the dialog with it; here it is used only to close.
   */
  control: Dialog.DialogControl
  /** Runs once the dialog is gone. */
  onAdd: (kind: SectionKind) => void
}

/** All that a page can be made of. */
export function AddSectionDialog({control, onAdd}: Props) {
  // The t macro serves the texts written here, while i18n translates the messages that the
  // catalogue brings along, which are known only at run time.
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {textStart} = useReading()
  // Used twice, as the label of the dialog and as its visible header, so that both say the same.
  const title = t`Add a section`
  return (
    <Dialog.Outer control={control} testID="addSectionSheet">
      <Dialog.Handle />
      <Dialog.ScrollableInner label={title} style={atoms.bg}>
        <View style={a.gap_xl}>
          <View style={a.gap_xs}>
            <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
              {title}
            </Text>
            <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
              {t`It will be added at the end of the page. You can move it from there.`}
            </Text>
          </View>
          {sectionCatalogue(words => i18n._(words)).map(({category, kinds}) => (
            <View key={category} style={a.gap_sm}>
              <Text
                accessibilityRole="header"
                style={[styles.category, textStart, atoms.text_contrast_medium]}
              >
                {category}
              </Text>
              {kinds.map(kind => (
                <KindButton
                  key={kind.type}
                  kind={kind}
                  onPress={() => control.close(() => onAdd(kind))}
                />
              ))}
            </View>
          ))}
        </View>
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

/**
 * Knows nothing of the dialog: closing it and passing the kind on both sit in the onPress it is
 * given. The whole card is one button, and the plus at its end is only a picture without a press
 * of its own.
 */
function KindButton({kind, onPress}: {kind: NamedKind; onPress: () => void}) {
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  // The type picks the icon and forms the testID, so that a kind rich_text gives add-rich_text;
  // name and description arrive translated.
  const {type, name, description} = kind
  return (
    <Pressable
      testID={`add-${type}`}
      role="button"
      accessibilityLabel={name}
      accessibilityHint={description}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.p_md,
        a.border,
        a.curve_continuous,
        {borderRadius: RADIUS.surface},
        atoms.border_contrast_low,
        pressed && {borderColor: palette.primary_500},
      ]}
    >
      <SectionTile type={type} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_md, a.font_semi_bold]}>{name}</Text>
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{description}</Text>
      </View>
      <View style={[a.rounded_full, styles.plus, atoms.bg_contrast_50]}>
        <Plus size="xs" fill={palette.primary_600} />
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  category: {fontSize: 11, fontWeight: '700', letterSpacing: 0.3, textTransform: 'uppercase'},
  plus: {width: 28, height: 28, alignItems: 'center', justifyContent: 'center'},
})
