import {useLingui} from '@lingui/react'
import {Children, Fragment, isValidElement, type ReactNode, useContext} from 'react'
import {View} from 'react-native'
import {InCard} from '@/components/Button/context'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {atoms as a, useBreakpoints, useIsTextLarge, useTheme} from '@/components/theme'
import {figureText, type Value} from './Stat'

/** How many figures stand beside one another. */
export const columnsOf = (count: number, gtPhone: boolean) =>
  gtPhone || count < 4 ? Math.max(1, count) : 2

/** How many signs fit into a third of a phone's width with large letters, and into half of it with the largest. */
const FIT = {third: 6, half: 7}
/** A label is smaller than its figure, and breaks between its words. */
const LONGEST_WORD = 8

type FigureProps = Value & {label?: string; compact?: boolean}

function useColumns(figures: ReactNode[]) {
  const {i18n} = useLingui()
  const {gtPhone} = useBreakpoints()
  const isLarge = useIsTextLarge()
  const isHuge = !!useRoomForWords()
  const columns = columnsOf(figures.length, gtPhone)
  if (gtPhone || !isLarge) return columns
  const known = figures.filter(figure => isValidElement<FigureProps>(figure))
  const isLong = (most: number) =>
    known.some(({props}) => figureText(i18n, props, props.compact).length > most)
  const hasLongWord = () =>
    known.some(({props}) => props.label?.split(' ').some(({length}) => length > LONGEST_WORD))
  if (isHuge && (isLong(FIT.half) || hasLongWord())) return 1
  return isHuge || isLong(FIT.third) ? Math.min(2, columns) : columns
}

/** Figures in a row; on a phone, more than three stand in two columns, and what large letters make too wide in fewer. */
export function StatGroup({children}: {children?: ReactNode}) {
  const {border_contrast_low} = useTheme().atoms
  const figures = Children.toArray(children)
  const columns = useColumns(figures)
  const isInCard = useContext(InCard)
  const rows = [figures.slice(0, columns)]
  for (let at = columns; at < figures.length; at += columns)
    rows.push(figures.slice(at, at + columns))
  return (
    <View>
      {rows.map((row, index) => (
        <View
          key={index}
          style={index > 0 && [a.border_t, border_contrast_low, !isInCard && [a.mt_sm, a.pt_sm]]}
        >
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
