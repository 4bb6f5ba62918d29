import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Status} from '@/components/studio-kit/Status'
import type {Tone} from '@/components/studio-kit/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useOtherShop} from '@/state/studio/rooms/scope'
import {RowMenu, type RowMenuItem} from './RowMenu'
import {SelectMark} from './SelectMark'

interface Mark {
  label: string
  tone?: Tone
}

interface Props {
  testID: string
  title: string
  /** Its price, and what else there is to tell in a line. */
  details: string
  /** The business that it is of. */
  projectId?: string | null
  /** How it stands comes first. */
  marks: readonly [Mark, ...Mark[]]
  /** Its picture: of this side, or as wide as its place. */
  picture: (size?: number) => ReactNode
  /** One of several tiles beside one another, and no row. */
  isTile: boolean
  /** What a press does. */
  hint?: string
  /** Nothing where there is no page of it. */
  onOpen?: () => void
  menu: readonly RowMenuItem[]
  /** Nothing while nothing is being chosen. */
  isSelected?: boolean
  /** Where it can be chosen. */
  onToggle?: () => void
}

const ROW_PICTURE = 64

/** A press opens it, or chooses it while others are chosen; a long one begins to choose. */
const pressesOf = ({testID, isSelected, hint, onOpen, onToggle}: Props) => {
  const isSelecting = isSelected !== undefined
  return {
    testID,
    role: isSelecting ? ('checkbox' as const) : ('button' as const),
    'aria-checked': isSelected,
    accessibilityHint: isSelecting || !onOpen ? '' : hint,
    disabled: !isSelecting && !onOpen,
    onPress: isSelecting ? onToggle : onOpen,
    onLongPress: onToggle,
  }
}

/**
 * One of the things that a seller offers, as the seller sees it. A tile has room for how it stands and for
 * what is wrong with it.
 */
export function ListingItem(props: Props) {
  const {inLine} = useReading()
  const shop = useOtherShop(props.projectId)
  const details = shop ? inLine(props.details, shop) : props.details
  return props.isTile ? (
    <Tile {...props} details={details} />
  ) : (
    <ListingRow {...props} details={details} />
  )
}

function ListingRow(props: Props) {
  const {title, details, marks, picture, isSelected} = props
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  return (
    <View style={[row, a.align_center]}>
      <Pressable
        {...pressesOf(props)}
        accessibilityLabel={listed([title, details, ...marks.map(({label}) => label)])}
        style={({pressed}) => [
          row,
          a.flex_1,
          a.align_center,
          a.gap_md,
          a.px_lg,
          a.py_md,
          pressed && {opacity: 0.6},
        ]}
      >
        <View>
          {picture(ROW_PICTURE)}
          <SelectMark isSelected={isSelected} />
        </View>
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
            {title}
          </Text>
          <Text numberOfLines={2} style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {details}
          </Text>
          <View style={[row, a.flex_wrap, {columnGap: 12, rowGap: 2}]}>
            {marks.map(({label, tone}) => (
              <Status key={label} label={label} tone={tone} />
            ))}
          </View>
        </View>
      </Pressable>
      {isSelected === undefined && (
        <View style={{paddingHorizontal: 8}}>
          <More {...props} />
        </View>
      )}
    </View>
  )
}

function Tile(props: Props) {
  const {title, details, marks, picture, isSelected} = props
  const {atoms} = useTheme()
  const {listed, row, atEnd} = useReading()
  return (
    <View style={[a.flex_1, a.p_sm]}>
      <Pressable
        {...pressesOf(props)}
        accessibilityLabel={listed([title, details, ...marks.map(({label}) => label)])}
        style={({pressed}) => [a.gap_xs, pressed && {opacity: 0.6}]}
      >
        <View>
          {picture()}
          <SelectMark isSelected={isSelected} />
        </View>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
          {title}
        </Text>
        <Text numberOfLines={2} style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          {details}
        </Text>
        <View style={[row, a.flex_wrap, {columnGap: 12, rowGap: 2}]}>
          {marks
            .filter(({tone}, at) => !at || tone === 'negative')
            .map(({label, tone}) => (
              <Status key={label} label={label} tone={tone} />
            ))}
        </View>
      </Pressable>
      {isSelected === undefined && (
        <View style={[a.absolute, {top: 14}, atEnd(14)]}>
          <More {...props} />
        </View>
      )}
    </View>
  )
}

function More({title, menu, isTile}: Props) {
  const {t} = useLingui()
  return <RowMenu label={t`More about ${title}`} items={menu} isOverPicture={isTile} />
}
