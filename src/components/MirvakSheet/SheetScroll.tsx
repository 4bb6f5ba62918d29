import {LinearGradient} from 'expo-linear-gradient'
import {
  Children,
  cloneElement,
  isValidElement,
  type ReactElement,
  type ReactNode,
  useContext,
  useEffect,
  useState,
} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {atoms as a, transparentifyColor} from '@/components/theme'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSheetInk} from './ink'
import {SHEET} from './metrics'
import {PageBody} from './PageBody'
import {BareContext, BottomInsetContext, CardControlsContext, SheetHead} from './page'
import {SheetSectionTitle} from './SheetSectionTitle'

/** A section title that comes first stands right under the head and needs no rule above it. */
export function onTheEdge(children: ReactNode): ReactNode {
  const list = Children.toArray(children)
  const at = list.findIndex(child => !(isValidElement(child) && child.type === SheetHead))
  const first = list[at]
  if (!isValidElement(first) || first.type !== SheetSectionTitle) return children
  list[at] = cloneElement(first as ReactElement<{edge?: boolean}>, {edge: true})
  return list
}

interface Props {
  /** Drawn above the scrolling content. */
  head?: ReactNode
  /** Stands at the bottom edge while the content scrolls. */
  foot?: ReactNode
  /** The sheet is as high as the content. */
  fit?: boolean
  children?: ReactNode
}

/** The scrolling body of a sheet's page. */
export function SheetScroll({head, foot, fit = false, children}: Props) {
  const bare = useContext(BareContext)
  const inset = useContext(BottomInsetContext)
  const {reportFit} = useContext(CardControlsContext)
  const [content, setContent] = useState(0)

  const footRoom = foot ? SHEET.BUTTON_H + 2 * SHEET.BUTTON_TOP : 0
  const paddingTop = bare ? SHEET.GRAB_ROOM : SHEET.HEAD_H
  const paddingBottom = Math.max(inset, 16) + footRoom
  const height = content && paddingTop + content + paddingBottom
  useEffect(() => {
    if (!fit || !height) return
    reportFit(height)
  }, [fit, height, reportFit])
  useEffect(() => {
    if (fit) return () => reportFit(0)
  }, [fit, reportFit])

  return (
    <View style={a.flex_1}>
      <PageBody contentContainerStyle={{paddingTop, paddingBottom}} bottomOffset={footRoom + 16}>
        <View onLayout={event => setContent(event.nativeEvent.layout.height)}>
          {bare ? children : onTheEdge(children)}
        </View>
      </PageBody>
      {head}
      {foot && <Foot inset={inset}>{foot}</Foot>}
    </View>
  )
}

function Foot({inset, children}: {inset: number; children: ReactNode}) {
  const {ground} = useSheetInk()
  const {height: keyboard} = useReanimatedKeyboardAnimation()
  const bottom = Math.max(SHEET.BUTTON_TOP, inset)
  const above = bottom - SHEET.BUTTON_TOP
  const riding = useAnimatedStyle(() => ({
    transform: [{translateY: Math.min(0, keyboard.get() + above)}],
  }))
  return (
    <Animated.View pointerEvents="box-none" style={[styles.foot, riding]}>
      <LinearGradient
        colors={[transparentifyColor(ground, 0), ground]}
        locations={[0, 0.3]}
        style={[a.absolute, a.inset_0, a.pointer_events_none, {bottom: -above}]}
      />
      <View style={[styles.through, {paddingTop: 2 * SHEET.BUTTON_TOP, paddingBottom: bottom}]}>
        {children}
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  foot: {position: 'absolute', left: 0, right: 0, bottom: 0},
  through: {pointerEvents: 'box-none'},
})
