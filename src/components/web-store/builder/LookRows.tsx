/*
 * Draws two lists in the same kind of row: the looks a store has, and the templates that more can
 * be made from. LookRow gives the frame, the tile and the name, and each list puts its own button
 * or mark at the end. Nothing is fetched or changed here: a press passes the whole theme or
 * template to the parent, which answers with new props. One isBusy flag holds for a whole list, so
 * while it is set, each button in it is disabled and shows an ellipsis.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {Theme, ThemeTemplate} from '@/lib/web-store/api/themes'

interface RowProps {
  name: string
  /** A line under the name. */
  note?: ReactNode
  /**
   * Replaces only the colour of the border, whose width stays. It comes last in the style list, or
   * the low contrast colour would win over it.
   */
  border?: string
  testID?: string
  children?: ReactNode
}

/**
 * The children stand after the text column, which takes the free width, so a button or a mark sits
 * at the end of the row however short the name is.
 */
function LookRow({name, note, border, testID, children}: RowProps) {
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View
      testID={testID}
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.p_md,
        a.border,
        a.curve_continuous,
        {borderRadius: RADIUS.surface},
        atoms.border_contrast_low,
        !!border && {borderColor: border},
      ]}
    >
      <View style={[styles.tile, atoms.bg_contrast_50]}>
        <Text emoji style={styles.emoji}>
          🎨
        </Text>
      </View>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold]}>
          {name}
        </Text>
        {note}
      </View>
      {children}
    </View>
  )
}

interface ThemeRowsProps {
  themes: readonly Theme[]
  /**
   * Stops a second activation while one is under way, on the other rows too.
   */
  isBusy: boolean
  /**
   * Can be called only for a look that is not active, as the active row has no button.
   */
  onActivate: (theme: Theme) => void
}

/** The looks that a store has, of which one is shown. */
export function ThemeRows({themes, isBusy, onActivate}: ThemeRowsProps) {
  const {t} = useLingui()
  // The word Active and the border of its row share this colour.
  const {success} = useStatusColors()
  return themes.map(theme => {
    const {id, name, isActive} = theme
    // Made for each look but placed only in the active one, where it takes the place of the
    // button: a row has either the note or the button.
    const active = (
      <Text style={[a.text_xs, a.font_bold, {color: success}]}>
        {t({message: 'Active', context: 'The look that a store shows'})}
      </Text>
    )
    return (
      <LookRow
        key={id}
        testID={`theme-${id}`}
        name={name}
        note={isActive && active}
        border={isActive ? success : undefined}
      >
        {!isActive && (
          <Pressable
            role="button"
            accessibilityLabel={t`Activate ${name}`}
            accessibilityHint={t`Visitors see it from then on`}
            aria-busy={isBusy}
            disabled={isBusy}
            hitSlop={6}
            onPress={() => onActivate(theme)}
            style={({pressed}) => [
              styles.button,
              {backgroundColor: pressed ? '#005ECB' : '#007AFF'},
            ]}
          >
            <Text style={[a.text_sm, a.font_semi_bold, {color: '#FFFFFF'}]}>
              {isBusy ? '…' : t`Activate`}
            </Text>
          </Pressable>
        )}
      </LookRow>
    )
  })
}

interface TemplateRowsProps {
  templates: readonly ThemeTemplate[]
  /**
   * Read only for their templateId, to tell which templates are in use already.
   */
  themes: readonly Theme[]
  isBusy: boolean
  onInstall: (template: ThemeTemplate) => void
}

/** What looks can be made from. */
export function TemplateRows({templates, themes, isBusy, onInstall}: TemplateRowsProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return templates.map(template => {
    const {id, slug, name} = template
    // With looks made from templates 4 and 7, template 7 shows the Installed mark and template 9
    // an Install button. Once the look is gone from themes, the button is back.
    const isInstalled = themes.some(({templateId}) => templateId === id)
    // The slug stands in as key for a template whose id is empty, so it has to be unique among
    // those.
    return (
      <LookRow key={id || slug} testID={`template-${slug}`} name={name}>
        {isInstalled ? (
          <View style={[styles.pill, atoms.bg_contrast_50]}>
            <Text style={[a.text_xs, a.font_semi_bold, atoms.text_contrast_medium]}>
              {t`Installed`}
            </Text>
          </View>
        ) : (
          <Pressable
            role="button"
            accessibilityLabel={t`Install ${name}`}
            accessibilityHint={t`Adds a look that is made from it`}
            aria-busy={isBusy}
            disabled={isBusy}
            hitSlop={6}
            onPress={() => onInstall(template)}
            style={({pressed}) => [
              styles.button,
              a.border,
              atoms.border_contrast_high,
              pressed && atoms.bg_contrast_100,
            ]}
          >
            <Text style={[a.text_sm, a.font_semi_bold]}>{isBusy ? '…' : t`Install`}</Text>
          </Pressable>
        )}
      </LookRow>
    )
  })
}

/**
 * The button's radius of 17 is half its least height of 34, which makes its ends round. The
 * hitSlop of 6 on both buttons adds to each side, so a finger has 34 + 6 + 6 = 46 to hit. Change
 * these together.
 */
const styles = StyleSheet.create({
  tile: {
    width: 44,
    height: 44,
    borderRadius: RADIUS.thumb,
    borderCurve: 'continuous',
    alignItems: 'center',
    justifyContent: 'center',
  },
  emoji: {fontSize: 22, lineHeight: 30},
  button: {
    minWidth: 76,
    minHeight: 34,
    borderRadius: 17,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pill: {borderRadius: 12, paddingHorizontal: 10, paddingVertical: 5},
})
