import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useContext,
  useEffect,
  useLayoutEffect,
} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {SheetBodyContext} from '@/components/BottomSheet/context'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import type {ListProps, ListRef} from '@/components/List/List'
import {ListBody} from '@/components/scroll-body/ListBody'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useDialogContext} from './context'

type Props<Item> = ListProps<Item> & {
  ref?: Ref<ListRef<Item>>
  /** Stands over the list's lower end. */
  footer?: ReactNode
  /** The dialog is no higher than the list's rows. */
  fit?: boolean
}

/** A long list as a dialog's body. Scrolled away from its top it scrolls; at its top it moves the sheet. */
export function InnerFlatList<Item>({footer, fit, style, ref, ...rest}: Props<Item>): ReactElement {
  const {top, bottom} = useSafeAreaInsets()
  const {nativeSnapPoint, disableDrag, setDisableDrag} = useDialogContext()
  const {fill, reportFit} = useContext(SheetBodyContext)
  useLayoutEffect(() => fill(), [fill])
  useEffect(() => () => setDisableDrag(false), [setDisableDrag])

  const isFull = nativeSnapPoint === BottomSheetSnapPoint.Full
  const spare = fit ? top + tokens.space.lg : 100

  return (
    // The sheet stands lower than the window by the system's bar above it: that much lies below the edge.
    <View style={[a.flex_1, {marginBottom: -top}]}>
      <ListBody
        ref={ref}
        bounces={isFull}
        overScrollMode={isFull ? 'auto' : 'never'}
        ListFooterComponent={<View style={{height: bottom + spare}} />}
        onContentSizeChange={fit ? (_, height) => reportFit(height - top) : undefined}
        {...rest}
        style={[a.h_full, style]}
        onBodyScroll={event => {
          'worklet'
          const {y} = event.contentOffset
          if (y > 0 && !disableDrag) scheduleOnRN(setDisableDrag, true)
          else if (y <= 1 && disableDrag) scheduleOnRN(setDisableDrag, false)
        }}
      />
      {footer}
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
