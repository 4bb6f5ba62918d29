/*
 * Supplies the pieces from which a screen's top bar is put together. `Outer` lays its children in
 * a row, usually a `Slot` or a button that brings its own, then `Content`, then another `Slot`.
 * `Content` passes its alignment down through a context, from which `SubtitleText` takes its text
 * direction. `BackButton` and `MenuButton` act on the app's navigation and drawer, and
 * `ViewHeader` joins the pieces into a ready bar.
 */
import {useLingui} from '@lingui/react/macro'
import {createContext, type ReactNode, useContext} from 'react'
import {
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
} from 'react-native'
import {Button, ButtonIcon, type ButtonProps} from '@/components/Button/Button'
import {GoBackButton} from '@/components/Button/GoBackButton'
import {Menu_Stroke2_Corner0_Rounded as Menu} from '@/components/icons/Menu'
import {HITSLOP_30} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useBreakpoints, useGutters, useTheme} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useSetDrawerOpen} from '@/state/shell/drawer/open'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {BUTTON_VISUAL_ALIGNMENT_OFFSET, HEADER_SLOT_SIZE} from './constants'

/**
 * `string & {}` admits any string while editors still suggest the named ones. The code here
 * compares only with `left` and `right`; other values leave the alignment as it is.
 */
type Align = 'left' | 'platform' | (string & {})

/**
 * The default holds for a subtitle drawn outside `Content`, which is then not set to the right.
 */
const AlignmentContext = createContext<Align>('platform')
AlignmentContext.displayName = 'AlignmentContext'

interface OuterProps {
  children: ReactNode
  noBottomBorder?: boolean
}

/** A screen's bar: a leading slot, the content and a trailing slot, in reading order. */
export function Outer({children, noBottomBorder}: OuterProps) {
  const {atoms} = useTheme()
  const row = useRow()
  const gutters = useGutters([0, 'base'])
  return (
    <View
      style={[
        styles.bar,
        row,
        a.w_full,
        a.align_center,
        a.gap_sm,
        gutters,
        a.py_sm,
        !noBottomBorder && [styles.line, atoms.border_contrast_low],
      ]}
    >
      {children}
    </View>
  )
}

/**
 * Slot and content share one measure, so a bar without buttons is no lower than one with them.
 */
const styles = StyleSheet.create({
  // Its buttons answer beyond their edges, but not over what lies below the bar.
  bar: {isolation: 'isolate'},
  line: {borderBottomWidth: StyleSheet.hairlineWidth},
  slot: {width: HEADER_SLOT_SIZE},
  content: {minHeight: HEADER_SLOT_SIZE},
})

/** Holds one button, or keeps the title between two equal sides. */
export const Slot = ({children}: {children?: ReactNode}) => (
  <View style={[a.z_50, styles.slot]}>{children}</View>
)

/**
 * `left` means the side where reading starts, as `alignStart` comes from the reading direction.
 * The value is also handed on, because aligning the box doesn't align the lines of a wrapped
 * subtitle.
 */
export function Content({children, align = 'left'}: {children?: ReactNode; align?: Align}) {
  const {alignStart} = useReading()
  return (
    <View style={[a.flex_1, a.justify_center, styles.content, align === 'left' && alignStart]}>
      <AlignmentContext.Provider value={align}>{children}</AlignmentContext.Provider>
    </View>
  )
}

/** Pulls a button towards the side where reading starts. */
const useStartMargin = () => useReading().marginStart(-BUTTON_VISUAL_ALIGNMENT_OFFSET)

/** Goes back, whatever is below the screen. `event.preventDefault()` in `onPress` keeps the screen open. */
export function BackButton({
  onPress,
  style,
  ...rest
}: Omit<Partial<ButtonProps>, 'onPress'> & {onPress?: (event: GestureResponderEvent) => void}) {
  // A negative margin of 8 points, which offsets the button's own inner room. It comes first in
  // the style list, so a caller's `style` can replace it.
  const start = useStartMargin()
  const goBack = useGoBack()
  return (
    <Slot>
      <GoBackButton
        hitSlop={HITSLOP_30}
        {...rest}
        style={[start, a.bg_transparent, style]}
        onPress={event => {
          // The caller's handler has to run before the check, or its `preventDefault()` would come
          // too late. It must also call it synchronously: after an `await` the screen has already
          // been left.
          onPress?.(event)
          if (!event.defaultPrevented) goBack()
        }}
      />
    </Slot>
  )
}

/** Opens the drawer where the window has no room for it. */
export function MenuButton() {
  const {t} = useLingui()
  const start = useStartMargin()
  const {gtMobile} = useBreakpoints()
  const setDrawerOpen = useSetDrawerOpen()
  // In wide windows not even the empty slot is left, so the content moves to the bar's start. The
  // check stands after the hooks, which React needs in the same order on each render.
  if (gtMobile) return null
  return (
    <Slot>
      <Button
        label={t`Open menu`}
        size="small"
        variant="ghost"
        color="secondary"
        shape="square"
        hitSlop={HITSLOP_30}
        style={[start, a.bg_transparent]}
        onPress={() => {
          // The keyboard is sent away first, so that it doesn't stay up over the opening drawer.
          dismissKeyboard()
          setDrawerOpen(true)
        }}
      >
        <ButtonIcon icon={Menu} size="lg" />
      </Button>
    </Slot>
  )
}

interface TitleProps {
  children: ReactNode
  /**
   * Applied last, so it wins over the title's own size and weight, including the larger size of
   * wide windows.
   */
  style?: StyleProp<TextStyle>
}

export function TitleText({children, style}: TitleProps) {
  // Wide windows get larger letters. Two lines and a capped font scale keep a long title or a
  // large system font from pushing the page down.
  const {gtMobile} = useBreakpoints()
  return (
    <Text
      emoji
      accessibilityRole="header"
      numberOfLines={2}
      maxFontSizeMultiplier={MOST_SCALE}
      style={[a.text_lg, a.font_semi_bold, a.leading_tight, gtMobile && a.text_xl, style]}
    >
      {children}
    </Text>
  )
}

export function SubtitleText({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  // Only the subtitle asks for the alignment; a title to be set to the right needs its own
  // `style`.
  const toTheRight = useContext(AlignmentContext) === 'right'
  return (
    <Text
      numberOfLines={2}
      maxFontSizeMultiplier={MOST_SCALE}
      style={[a.text_sm, a.leading_snug, toTheRight && a.text_right, atoms.text_contrast_medium]}
    >
      {children}
    </Text>
  )
}

interface ViewHeaderProps {
  title: ReactNode
  /**
   * Left out when empty. The trailing slot, by contrast, is drawn even without `renderButton`, so
   * that the title keeps equal room on both sides.
   */
  subtitle?: ReactNode
  /** What stands at the end of the header. */
  renderButton?: () => ReactNode
}

/** The bar of a plain screen: a way back, a title and perhaps a button. */
export const ViewHeader = ({title, subtitle, renderButton}: ViewHeaderProps) => (
  <Outer noBottomBorder>
    <BackButton />
    <Content>
      {title && <TitleText>{title}</TitleText>}
      {subtitle && <SubtitleText>{subtitle}</SubtitleText>}
    </Content>
    <Slot>{renderButton?.()}</Slot>
  </Outer>
)
