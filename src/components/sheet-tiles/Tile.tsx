import {createContext, type ReactNode, useContext, useRef, useState} from 'react'
import {type HostInstance, type LayoutChangeEvent, Pressable, StyleSheet, View} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSheetTones} from './tones'

const GAP = 8
/** A row is as wide as a tile that spans this many columns. */
const COLUMNS = 4

/** How wide a tile is; nothing where it takes an equal share of its row. */
export const tileWidth = (row: number, span?: number) =>
  row > 0 && span ? Math.floor(((row + GAP) / COLUMNS) * span) - GAP : undefined

const RowWidth = createContext(0)
RowWidth.displayName = 'SheetTilesWidth'

/** A grid of tiles of different widths. No page of the app has one by now. */
export function SheetTiles({children}: {children?: ReactNode}) {
  const [width, setWidth] = useState(0)
  const row = useRow()
  return (
    <View
      onLayout={event => setWidth(event.nativeEvent.layout.width)}
      style={[row, a.flex_wrap, {gap: GAP}]}
    >
      <RowWidth.Provider value={width}>{children}</RowWidth.Provider>
    </View>
  )
}

/** Where a tile stands in the window. */
interface TileRect {
  x: number
  y: number
  width: number
  height: number
}

export interface TileProps {
  testID?: string
  /** How many of its row's columns it takes. */
  span?: number
  label: string
  hint?: string
  onPress: () => void
  /** Hears, after each press, where the tile stands: what it opens can grow out of there. */
  onMeasure?: (rect: TileRect) => void
  onLayout?: (event: LayoutChangeEvent) => void
  /** Its content runs to its edges. */
  bare?: boolean
  /** Something in there waits for the user. */
  alert?: boolean
  children?: ReactNode
}

export function Tile({
  testID,
  span,
  label,
  hint,
  onPress,
  onMeasure,
  onLayout,
  bare = false,
  alert = false,
  children,
}: TileProps) {
  const {fill, tone} = useSheetTones()
  const reading = useReading()
  const press = useIslandPress()
  const {view, measure} = useMeasure(onMeasure)
  const width = tileWidth(useContext(RowWidth), span)

  const run = () => {
    measure()
    onPress()
  }
  return (
    <Pressable
      ref={view as never}
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onLayout={onLayout}
      {...press(run)}
      style={({pressed}) => [
        styles.tile,
        {backgroundColor: fill},
        width === undefined ? a.flex_1 : {width},
        !bare && styles.padded,
        pressed && PRESSED,
      ]}
    >
      {children}
      {alert && (
        <View style={[styles.alert, reading.atEnd(10), {backgroundColor: tone('negative')}]} />
      )}
    </Pressable>
  )
}

/** Apart, as the compiler keeps nothing of a view that reads a ref in what it hands to `press`. */
function useMeasure(onMeasure: TileProps['onMeasure']) {
  const view = useRef<HostInstance>(null)
  const measure = () => {
    if (!onMeasure) return
    // The phone may answer on the spot, but the press comes first.
    view.current?.measureInWindow((x, y, width, height) =>
      queueMicrotask(() => onMeasure({x, y, width, height})),
    )
  }
  return {view, measure}
}

export const PRESSED = {opacity: 0.6}

export function TileLabel({label}: {label: string}) {
  return (
    <Text numberOfLines={1} style={[a.text_sm, a.font_medium, {color: useSheetTones().muted}]}>
      {label}
    </Text>
  )
}

export function TileSub({sub, tone}: {sub?: string; tone?: string}) {
  const tones = useSheetTones()
  const row = useRow()
  if (!sub) return null
  return (
    <View style={[row, a.align_center, {gap: 6}]}>
      {tone && <View style={[styles.dot, {backgroundColor: tones.tone(tone)}]} />}
      <Text numberOfLines={1} style={[a.flex_1, a.text_sm, {color: tones.muted}]}>
        {sub}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  tile: {minHeight: 84, gap: 6, borderRadius: 14, borderCurve: 'continuous', overflow: 'hidden'},
  padded: {padding: 12},
  alert: {
    position: 'absolute',
    top: 10,
    width: 8,
    height: 8,
    borderRadius: 4,
    pointerEvents: 'none',
  },
  dot: {width: 6, height: 6, borderRadius: 3},
})
