import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useContext,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react'
import {type ScrollViewProps, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {SheetBodyContext} from '@/components/BottomSheet/context'
import {SheetScrollView, useSheetScroll} from '@/components/BottomSheet/scroll'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import {List, type ListProps, type ListRef} from '@/components/List/List'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useDialogContext} from './context'

type Props<Item> = ListProps<Item> & {
  ref?: Ref<ListRef<Item>>
  /** Stands over the list's lower end. */
  footer?: ReactNode
}

/** A long list as a dialog's body. Scrolled away from its top it scrolls; at its top it moves the sheet. */
export function InnerFlatList<Item>({footer, style, ref, ...rest}: Props<Item>): ReactElement {
  const {top, bottom} = useSafeAreaInsets()
  const {nativeSnapPoint, disableDrag, setDisableDrag} = useDialogContext()
  const {fill} = useContext(SheetBodyContext)
  useLayoutEffect(() => fill(), [fill])
  useEffect(() => () => setDisableDrag(false), [setDisableDrag])

  const {scroller, onSheetScroll} = useSheetScroll()
  // The list would start anew with another function.
  const [scrollView] = useState(() => (props: ScrollViewProps) => (
    <SheetScrollView {...(props as object)} scroller={scroller} />
  ))
  const isFull = nativeSnapPoint === BottomSheetSnapPoint.Full

  return (
    // The sheet stands lower than the window by the system's bar above it: that much lies below the edge.
    <View style={[a.flex_1, {marginBottom: -top}]}>
      <ScrollProvider
        onScroll={(event, context) => {
          'worklet'
          onSheetScroll(event, context)
          const {y} = event.contentOffset
          if (y > 0 && !disableDrag) scheduleOnRN(setDisableDrag, true)
          else if (y <= 1 && disableDrag) scheduleOnRN(setDisableDrag, false)
        }}
      >
        <List
          ref={ref}
          keyboardShouldPersistTaps="handled"
          bounces={isFull}
          overScrollMode={isFull ? 'auto' : 'never'}
          showsVerticalScrollIndicator={false}
          ListFooterComponent={<View style={{height: bottom + 100}} />}
          renderScrollComponent={scrollView}
          {...rest}
          style={[a.h_full, style]}
        />
        {footer}
      </ScrollProvider>
    </View>
  )
}

/** A bar over the lower end of a dialog's list. It stays in sight while the sheet is half open. */
export function FlatListFooter({children}: {children?: ReactNode}) {
  const {top, bottom} = useSafeAreaInsets()
  const {atoms} = useTheme()
  const {below, ground} = useContext(SheetBodyContext)
  const risen = useAnimatedStyle(() => ({transform: [{translateY: -below.get()}]}))
  return (
    <Animated.View
      style={[
        a.absolute,
        a.bottom_0,
        a.w_full,
        a.z_10,
        a.border_t,
        atoms.border_contrast_low,
        atoms.bg,
        ground !== undefined && {backgroundColor: ground},
        a.px_lg,
        a.pt_md,
        {paddingBottom: tokens.space.md + bottom + top},
        risen,
      ]}
    >
      {children}
    </Animated.View>
  )
}
