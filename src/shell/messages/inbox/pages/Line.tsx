import {Fragment, type ReactNode} from 'react'
import {Pressable, StyleSheet, type TextStyle, View} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {AVATAR} from './Page'

interface Props {
  testID?: string
  face: ReactNode
  title: ReactNode
  /** How many lines it may take. */
  lines?: number
  /** Several parts stand beside one another; the last one makes room for the others. */
  second?: string | (string | false | undefined)[]
  /** The second line calls for something to be done. */
  strong?: boolean
  /** It has not been read yet. */
  isNew?: boolean
  /** What stands at the end, in one column. */
  end?: ReactNode
  /** A button across from the words. It has its own press. */
  action?: ReactNode
  hint: string
  onPress: () => void
}

/** A row of the island's pages. */
export function Line(props: Props) {
  const {testID, face, title, lines = 1, second, strong, isNew, end, action, hint, onPress} = props
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const press = useIslandPress()
  const ink = strong
    ? {color: palette.primary_600}
    : isNew
      ? atoms.text_contrast_high
      : atoms.text_contrast_medium
  return (
    <View style={[reading.row, a.align_center, a.gap_sm]}>
      <Pressable
        testID={testID}
        accessibilityRole="button"
        accessibilityHint={hint}
        {...press(onPress)}
        style={({pressed}) => [styles.row, reading.row, a.flex_1, pressed && {opacity: 0.6}]}
      >
        {face}
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text
            emoji
            numberOfLines={lines}
            style={
              lines > 1
                ? [a.text_md, a.leading_snug]
                : [a.text_md, a.leading_tight, isNew ? a.font_bold : a.font_semi_bold]
            }
          >
            {title}
          </Text>
          <Parts parts={[second].flat()} ink={ink} />
        </View>
        {end && <View style={[styles.end, reading.alignEnd]}>{end}</View>}
      </Pressable>
      {action}
    </View>
  )
}

interface PartsProps {
  parts: (string | false | undefined)[]
  ink: TextStyle
}

/**
 * Each in its own direction, so that what is too long is cut at its own end. The last one has a line of its
 * own where the others leave it no room.
 */
function Parts({parts, ink}: PartsProps) {
  const {row, textStart} = useReading()
  const known = parts.filter(part => !!part)
  if (!known.length) return null
  const style = [a.text_sm, a.leading_snug, ink]
  const last = known.length > 1 ? [styles.last, textStart] : a.flex_shrink
  return (
    <View style={[row, known.length > 1 && a.flex_wrap, {columnGap: a.gap_xs.gap}]}>
      {known.map((part, at) => (
        <Fragment key={String(at)}>
          {at > 0 && <Text style={style}>·</Text>}
          <Text
            emoji
            numberOfLines={1}
            style={[...style, at === known.length - 1 ? last : styles.first]}
          >
            {part}
          </Text>
        </Fragment>
      ))}
    </View>
  )
}

/** Marks what is new. */
export const NewDot = () => (
  <View style={[styles.dot, {backgroundColor: useTheme().palette.primary_500}]} />
)

/** A time or a sum at a row's end. */
export const Figure = ({children}: {children: string}) => (
  <Text numberOfLines={1} style={[a.text_xs, a.tabular, useTheme().atoms.text_contrast_medium]}>
    {children}
  </Text>
)

const styles = StyleSheet.create({
  row: {minHeight: AVATAR + 12, alignItems: 'center', gap: 12, paddingVertical: 6},
  first: {flexShrink: 0, maxWidth: '100%'},
  last: {flexGrow: 1, flexShrink: 1, flexBasis: 56},
  end: {gap: 4, maxWidth: '40%'},
  dot: {width: 8, height: 8, borderRadius: 4},
})
