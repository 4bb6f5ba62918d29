import {type ReactNode, useContext} from 'react'
import {Pressable, View} from 'react-native'
import {InCard} from '@/components/Button/context'
import {BesideWords} from '@/components/kit/BesideWords'
import {RowWords} from '@/components/kit/RowWords'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {useKitPress} from '@/components/notes/kit-press'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {Icon, type KitIcon} from './Icon'
import {RowChevron} from './RowChevron'

interface Props {
  /** What stands at the reading start: an element, or an icon. */
  leading?: ReactNode
  icon?: KitIcon
  /** Keeps the room of an icon where the row has none, so that titles line up. */
  iconColumn?: boolean
  title?: string
  titleLines?: number
  subtitle?: string
  subtitleLines?: number | 'all'
  /** A short text at the end. */
  value?: string
  /** The same for an amount of money. */
  sum?: string
  trailing?: ReactNode
  chevron?: boolean
  onPress?: () => void
  /** Only for what can be reached by a press as well. */
  onLongPress?: () => void
  testID?: string
  accessibilityLabel?: string
  accessibilityHint?: string
  accessibilityValue?: {text: string}
  /** In place of title and subtitle. */
  children?: ReactNode
}

/** What a line has no room for any more takes one more: a price must not be cut off. */
function useLines() {
  const more = useIsTextLarge() ? 1 : 0
  return (lines: number | 'all') => (lines === 'all' ? undefined : lines + more)
}

/** The kit's list row. */
export function Row({
  leading,
  icon,
  iconColumn = false,
  title,
  titleLines = 1,
  subtitle,
  subtitleLines = 1,
  value,
  sum,
  trailing,
  chevron = false,
  onPress,
  onLongPress,
  testID,
  accessibilityLabel,
  accessibilityHint = '',
  accessibilityValue,
  children,
}: Props) {
  const {listed} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const row = useRow()
  const isInCard = useContext(InCard)
  const press = useKitPress(onPress)
  const linesOf = useLines()
  const end = sum ?? value
  const style = [
    row,
    a.align_center,
    a.gap_md,
    {paddingVertical: SURFACE_ROW_PAD_Y},
    isInCard && a.px_md,
  ]
  const content = (
    <>
      {leading ?? (icon && <Icon icon={icon} size="lg" />)}
      {!leading && !icon && iconColumn && <View style={{width: 24}} />}
      <BesideWords>
        <RowWords>
          {children ?? (
            <>
              <Text numberOfLines={linesOf(titleLines)} style={[a.text_md, a.font_medium]}>
                {title}
              </Text>
              {!!subtitle && (
                <Text
                  numberOfLines={linesOf(subtitleLines)}
                  style={[a.text_sm, a.leading_snug, text_contrast_medium]}
                >
                  {subtitle}
                </Text>
              )}
            </>
          )}
        </RowWords>
        {!!end && (
          <Text
            numberOfLines={1}
            style={[
              a.max_w_full,
              a.text_md,
              a.tabular,
              sum ? a.font_semi_bold : text_contrast_medium,
            ]}
          >
            {end}
          </Text>
        )}
        {trailing}
      </BesideWords>
      {chevron && <RowChevron />}
    </>
  )
  const spoken = accessibilityLabel ?? listed([title, subtitle, end])
  if (!press) {
    // What belongs together is one stop: apart, a figure would be read first in Arabic, and "With" could belong to the
    // name above it or below.
    const isFact = !!(end || (title && subtitle)) && !trailing && !children
    return (
      <View
        testID={testID}
        style={style}
        {...(isFact && {accessible: true, accessibilityLabel: spoken})}
      >
        {content}
      </View>
    )
  }
  return (
    <Pressable
      role="button"
      accessibilityLabel={spoken}
      accessibilityHint={accessibilityHint}
      accessibilityValue={accessibilityValue}
      testID={testID}
      onPress={() => press()}
      onLongPress={onLongPress}
      style={({pressed}) => [style, pressed && {opacity: 0.6}]}
    >
      {content}
    </Pressable>
  )
}
