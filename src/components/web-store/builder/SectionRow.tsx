/*
 * Draws one section of a page as a card: the upper part names it and opens its content, the lower
 * part holds five actions. It keeps no state, so moving, hiding and deleting show only once the
 * parent passes new props. The name comes from the section's type, and the seller's heading stands
 * under it when there is one. A hidden section stays in the list, with a faded tile and a word
 * that says so.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {DeleteIcon} from '@/components/icons/DeleteIcon'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {MoveDownIcon} from '@/components/icons/MoveDownIcon'
import {MoveUpIcon} from '@/components/icons/MoveUpIcon'
import {PenIcon} from '@/components/icons/PenIcon'
import {UnhideIcon} from '@/components/icons/UnhideIcon'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Section} from '@/lib/web-store/kinds'
import {nameOfSection} from '@/lib/web-store/words'
import {ActionBtn} from './ActionBtn'
import {SectionTile} from './SectionTile'

interface Props {
  section: Section
  /** From 0 on. */
  index: number
  /**
   * Disables Down, as index 0 disables Up, so onMove is not asked to go past either end. A section
   * alone on its page is both first and last and cannot move at all.
   */
  isLast: boolean
  /**
   * A step, not a target: the section at index 2 goes to 1 with -1 and to 3 with 1.
   */
  onMove: (by: 1 | -1) => void
  /**
   * Called from the upper part of the card and from the pen alike.
   */
  onEdit: () => void
  /**
   * Gets the state that is wanted, not the present one: pressing Hide on a visible section passes
   * true.
   */
  onHide: (hidden: boolean) => void
  /**
   * Runs at the press itself; the row asks no question first.
   */
  onDelete: () => void
}

/** A section of a page, with all that can be done with it. */
export function SectionRow({section, index, isLast, onMove, onEdit, onHide, onDelete}: Props) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const {listed, row} = useReading()
  // A section that says nothing about hidden counts as shown.
  const {type, settings, hidden = false} = section
  const name = nameOfSection(words => i18n._(words), type)
  // Settings hold values of any type, so only a string is taken. One of nothing but spaces is
  // trimmed to nothing, and then no second line is drawn.
  const heading = typeof settings.heading === 'string' ? settings.heading.trim() : ''
  // People count from 1: index 0 is read out as 1, while the testID keeps the 0.
  const place = index + 1
  return (
    <View
      testID={`section-${index}`}
      style={[a.curve_continuous, atoms.bg_contrast_25, {borderRadius: RADIUS.surface}]}
    >
      <Pressable
        role="button"
        accessibilityLabel={listed([t`${place}. ${name}`, heading, hidden && t`Hidden`])}
        accessibilityHint={t`Opens its content`}
        onPress={onEdit}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_md,
          a.px_md,
          a.pt_md,
          pressed && {opacity: 0.6},
        ]}
      >
        <View style={hidden && {opacity: 0.45}}>
          <SectionTile type={type} />
        </View>
        <View style={a.flex_1}>
          <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
            {name}
          </Text>
          {!!heading && (
            <Text emoji numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
              {heading}
            </Text>
          )}
        </View>
        {hidden && (
          <Text style={[a.text_sm, a.font_medium, atoms.text_contrast_medium]}>{t`Hidden`}</Text>
        )}
      </Pressable>
      <View style={[row, a.px_xs, a.py_xs]}>
        <ActionBtn
          testID="sectionUp"
          icon={MoveUpIcon}
          label={t({message: 'Up', context: 'Moves a section'})}
          spokenLabel={t`Move ${name} up`}
          disabled={index === 0}
          onPress={() => onMove(-1)}
        />
        <ActionBtn
          testID="sectionDown"
          icon={MoveDownIcon}
          label={t({message: 'Down', context: 'Moves a section'})}
          spokenLabel={t`Move ${name} down`}
          disabled={isLast}
          onPress={() => onMove(1)}
        />
        <ActionBtn
          testID="sectionEdit"
          icon={PenIcon}
          label={t`Edit`}
          spokenLabel={t`Edit ${name}`}
          onPress={onEdit}
        />
        <ActionBtn
          testID="sectionHide"
          icon={hidden ? UnhideIcon : EyeSlash}
          label={hidden ? t`Show` : t`Hide`}
          spokenLabel={hidden ? t`Show ${name}` : t`Hide ${name}`}
          onPress={() => onHide(!hidden)}
        />
        <ActionBtn
          testID="sectionDelete"
          icon={DeleteIcon}
          label={t`Delete`}
          spokenLabel={t`Delete ${name}`}
          color={palette.negative_600}
          onPress={onDelete}
        />
      </View>
    </View>
  )
}
