import {useLingui} from '@lingui/react'
import {Children, Fragment, isValidElement, type ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {atoms as a, useBreakpoints, useIsTextLarge, useTheme} from '@/components/theme'
import {figureText, type Value} from './Stat'

/** How many figures stand beside one another. */
export const columnsOf = (count: number, gtPhone: boolean) =>
  gtPhone || count < 4 ? Math.max(1, count) : 2

/** With large letters, no more fit into a third of a phone's width. */
const FIT = 6

function useIsTight(figures: ReactNode[]) {
  const {i18n} = useLingui()
  const isLarge = useIsTextLarge()
  const isHuge = !!useRoomForWords()
  const isLong = (figure: ReactNode) =>
    isValidElement<Value & {compact?: boolean}>(figure) &&
    figureText(i18n, figure.props, figure.props.compact).length > FIT
  return figures.length > 2 && (isHuge || (isLarge && figures.some(isLong)))
}

/** Figures in a row; on a phone, more than three stand in two columns, and three that large letters make too wide. */
export function StatGroup({children}: {children?: ReactNode}) {
  const {gtPhone} = useBreakpoints()
  const {border_contrast_low} = useTheme().atoms
  const figures = Children.toArray(children)
  const isTight = useIsTight(figures) && !gtPhone
  const columns = isTight ? 2 : columnsOf(figures.length, gtPhone)
  const rows = [figures.slice(0, columns)]
  for (let at = columns; at < figures.length; at += columns)
    rows.push(figures.slice(at, at + columns))
  return (
    <View>
      {rows.map((row, index) => (
        <View key={index} style={index > 0 && [a.border_t, border_contrast_low]}>
          <Figures row={row} missing={index > 0 ? columns - row.length : 0} />
        </View>
      ))}
    </View>
  )
}

function Figures({row, missing}: {row: ReactNode[]; missing: number}) {
  const {borderColor} = useTheme().atoms.border_contrast_low
  const reading = useReading()
  return (
    <View style={reading.row}>
      {row.map((figure, index) => (
        <Fragment key={isValidElement(figure) ? figure.key : index}>
          {index > 0 && <View style={[a.my_md, {width: 1, backgroundColor: borderColor}]} />}
          <View style={a.flex_1}>{figure}</View>
        </Fragment>
      ))}
      {missing > 0 && (
        <>
          <View style={{width: 1}} />
          <View style={a.flex_1} />
        </>
      )}
    </View>
  )
}
