import {useLingui} from '@lingui/react/macro'
import {type ReactNode, type Ref, useContext, useEffect} from 'react'
import {
  Pressable,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import {SheetBodyContext} from '@/components/BottomSheet/context'
import {ScrollBody} from '@/components/scroll-body/ScrollBody'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useA11y} from '@/state/device/a11y'

/** The grab handle. A screen reader, which cannot drag, closes the dialog with it. */
export function Handle({difference = false}: {difference?: boolean}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {screenReaderEnabled} = useA11y()
  const {entry, dismiss} = useContext(SheetBodyContext)
  const bar = difference
    ? {backgroundColor: palette.white, opacity: 0.85, boxShadow: '0 0 3px rgba(0,0,0,0.45)'}
    : {backgroundColor: palette.contrast_300}
  const grip = <View style={[{width: 36, height: 4, borderRadius: 2}, bar]} />
  if (!screenReaderEnabled || !dismiss)
    return <View style={[styles.handle, a.pointer_events_none]}>{grip}</View>
  return (
    <Pressable
      ref={entry}
      accessibilityRole="button"
      accessibilityLabel={t`Close the dialog`}
      onPress={() => dismiss()}
      style={styles.handle}
    >
      {grip}
    </Pressable>
  )
}

/** On a phone a dialog is closed by its handle, by a tap beside it and by the back button. */
export const Close = () => null

interface ScrollableProps {
  ref?: Ref<ScrollViewInstance>
  onContentSizeChange?: (width: number, height: number) => void
  /** The dialog's name for a screen reader. */
  label?: string
  style?: StyleProp<ViewStyle>
  contentContainerStyle?: StyleProp<ViewStyle>
  accessibilityLabelledBy?: string
  accessibilityDescribedBy?: string
  children?: ReactNode
}

export function ScrollableInner({
  label,
  style,
  contentContainerStyle,
  accessibilityLabelledBy,
  accessibilityDescribedBy,
  children,
  ...scroll
}: ScrollableProps) {
  const {bottom} = useSafeAreaInsets()
  const {bottomInset, ground, nameId, setPage} = useContext(SheetBodyContext)
  useEffect(() => {
    if (label) setPage?.(label)
  }, [label, setPage])
  const free = bottomInset === undefined ? Math.max(bottom, tokens.space.sm) : 0
  return (
    <ScrollBody
      {...scroll}
      nativeID={label && nameId}
      accessibilityLabel={label}
      aria-labelledby={accessibilityLabelledBy}
      aria-describedby={accessibilityDescribedBy}
      bounces={false}
      overScrollMode="never"
      style={[{flexGrow: 0, flexShrink: 1, backgroundColor: ground}, style]}
      contentContainerStyle={[
        a.px_xl,
        a.pt_3xl,
        {paddingBottom: tokens.space.lg + free},
        contentContainerStyle,
      ]}
    >
      {children}
    </ScrollBody>
  )
}

interface InnerProps {
  header?: ReactNode
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A body that does not scroll. */
export function Inner({children, style, header}: InnerProps) {
  const {top, bottom} = useSafeAreaInsets()
  return (
    // The sheet stands lower than the window by the system's bar above it: that much lies below the edge.
    <View style={{marginBottom: -top}}>
      {header}
      <View style={[a.pt_2xl, a.px_xl, {paddingBottom: bottom + top}, style]}>{children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  handle: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 20,
    height: 20,
    paddingTop: 8,
    alignItems: 'center',
  },
})
