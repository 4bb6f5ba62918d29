/*
 * Draws one record as a pressable line with an optional picture, badge and figure, and below it,
 * while open, the content to act on it and links from its actions. Whether there is content to
 * unfold decides what a tap does: it toggles the row, runs the first action or, with neither, does
 * nothing. The row keeps no open state of its own; that comes in from the list, and a change is
 * asked for through onToggleExpand.
 */
import {Image} from 'expo-image'
import {type ReactNode, useContext} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useRevealed} from '@/components/assistant/cards/reveal'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {StatusBadge} from '@/components/studio/cockpit/cards'
import {surfaceColors} from '@/components/studio/cockpit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {RowAction, RowSummary} from './config'
import {TypedInRow} from './InlineForm'

interface Props extends RowSummary {
  /**
   * The order matters: the first is what a tap runs when nothing unfolds. In an open row they are
   * all links keyed by label, so labels must differ within a row.
   */
  actions?: readonly RowAction[]
  /** What can be done with the record; drawn while the row is open. */
  expandedContent?: ReactNode
  isExpanded: boolean
  onToggleExpand: () => void
}

/** One record. A tap unfolds it, or leads to its page. */
export function FocusedListItem({
  line1,
  line2,
  line3,
  badge,
  thumbnail,
  rightText,
  leftAccent,
  actions = [],
  expandedContent,
  isExpanded,
  onToggleExpand,
}: Props) {
  const theme = useTheme()
  const {atoms} = theme
  const {listed, row, alignEnd, atStart} = useReading()
  const navigation = useNavigationDeduped()
  // Null content makes the row a way to its page. An element counts as content even if it draws
  // nothing later, so whoever makes the content has to return null itself.
  const unfolds = Boolean(expandedContent)
  const first = actions.at(0)
  // Undefined when there is neither content nor action, which also takes away the button role and
  // disables the press.
  const onPress = unfolds ? onToggleExpand : first && (() => first.run(navigation))
  // A picture leads where the far end says something.
  const isPictureFirst = Boolean(badge || rightText)
  // The view of a row can be reused for another record, and recyclingKey makes the image drop the
  // old picture while the new one loads. With neither badge nor rightText the picture stands at
  // the far end and is not round.
  const picture = !!thumbnail && (
    <Image
      aria-hidden
      accessibilityIgnoresInvertColors
      source={thumbnail}
      recyclingKey={String(thumbnail)}
      contentFit="cover"
      style={[styles.picture, atoms.bg_contrast_50, isPictureFirst && a.rounded_full]}
    />
  )
  const quiet = [a.text_sm, a.leading_snug, atoms.text_contrast_medium]
  return (
    <View
      style={[
        a.curve_continuous,
        styles.item,
        isExpanded && {backgroundColor: surfaceColors(theme).bgSecondary},
      ]}
    >
      <Pressable
        role={onPress ? 'button' : undefined}
        accessibilityLabel={listed([line1, line2, line3, rightText, badge])}
        accessibilityHint={unfolds ? '' : (first?.label ?? '')}
        aria-expanded={unfolds ? isExpanded : undefined}
        disabled={!onPress}
        onPress={onPress}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_md,
          styles.row,
          pressed && {opacity: 0.6},
        ]}
      >
        {!!leftAccent && (
          <View style={[styles.accent, atStart(0), {backgroundColor: leftAccent}]} />
        )}
        {isPictureFirst && picture}
        <View style={a.flex_1}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
            {line1}
          </Text>
          {!!line2 && (
            <Text emoji numberOfLines={2} style={quiet}>
              {line2}
            </Text>
          )}
          {!!line3 && (
            <Text numberOfLines={1} style={[quiet, a.tabular]}>
              {line3}
            </Text>
          )}
        </View>
        {isPictureFirst ? (
          <View style={[alignEnd, a.gap_xs, styles.end]}>
            {!!rightText && (
              <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.tabular]}>
                {isolated(rightText)}
              </Text>
            )}
            {!!badge && (
              <StatusBadge label={badge} color={leftAccent ?? surfaceColors(theme).textSecondary} />
            )}
          </View>
        ) : (
          picture
        )}
      </Pressable>
      {isExpanded && unfolds && (
        <Unfolded>
          {expandedContent}
          {actions.map(({label, run}) => (
            <Pressable
              key={label}
              role="link"
              accessibilityHint=""
              hitSlop={{top: 8, bottom: 8}}
              onPress={() => run(navigation)}
              style={({pressed}) => pressed && {opacity: 0.6}}
            >
              <Text
                style={[
                  a.text_sm,
                  a.font_medium,
                  a.text_center,
                  {color: theme.palette.primary_600},
                ]}
              >
                {label}
              </Text>
            </Pressable>
          ))}
        </Unfolded>
      )}
    </View>
  )
}

/**
 * A component of its own, so that useRevealed starts when the row opens and ends when it closes;
 * in the row itself it would run for closed rows too.
 */
function Unfolded({children}: {children: ReactNode}) {
  const {ref, onLayout} = useRevealed(useContext(TypedInRow))
  return (
    <View ref={ref} onLayout={onLayout} style={[a.gap_md, styles.content]}>
      {children}
    </View>
  )
}

/**
 * The accent bar is out of the flow and takes its length from the row: a height of at least 56,
 * less 12 above and below, leaves 32. A picture of 40 with 10 of padding on both sides makes the
 * row 60 and the bar 36.
 */
const styles = StyleSheet.create({
  item: {marginHorizontal: 8, borderRadius: RADIUS.surface, overflow: 'hidden'},
  row: {minHeight: 56, paddingHorizontal: 8, paddingVertical: 10},
  picture: {width: 40, height: 40, borderRadius: RADIUS.thumb},
  accent: {position: 'absolute', top: 12, bottom: 12, width: 3, borderRadius: 2},
  end: {maxWidth: '42%'},
  content: {paddingHorizontal: 8, paddingTop: 4, paddingBottom: 16},
})
