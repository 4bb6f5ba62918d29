/*
 * Frames a focused view: a header with title, count and a close button, the content, and a footer
 * that leads to a whole page when there is one. The footer lies over the content instead of
 * shortening it, so its height and that of the bottom bar go down through EndRoom, for the content
 * to leave free at its end. Closing is up to the caller: the close button calls onCollapse, and so
 * does the back button while this screen has the focus.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useIsKeyboardVisible} from '@/components/controls/useIsKeyboardVisible'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Icon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, transparentifyColor, useTheme} from '@/components/theme'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useBackButton} from '@/state/shell/layers'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {routeOf} from '@/state/shell/routes/table'
import type {WholePage} from './config'
import {EndRoom} from './room'

/**
 * Has to match the height of the footer above the bar, which nothing measures: 20 above the button
 * and 8 below it leave 32 for the button itself. With too small a number the last row would end
 * behind the footer.
 */
const FOOTER = 60

interface Props {
  title: string
  /** How many things are listed. */
  count?: number
  /**
   * Needs an entry in the route table, as the footer takes its title from there and throws while
   * drawing if there is none.
   */
  page?: WholePage
  onCollapse: () => void
  children: ReactNode
}

/** The frame of what fills the workspace. */
export function FocusedView({title, count, page, onCollapse, children}: Props) {
  const {bg} = useTheme().atoms
  const bar = useBottomBarOffset()
  // A page that was opened from here goes first.
  useBackButton(onCollapse, useIsFocused())
  // The bar would rise with the keyboard, in front of what is typed.
  const [isTyping] = useIsKeyboardVisible()
  useMinimalShell(isTyping)
  // Over a bar of 50 the room is 110 with a page and 50 without. The footer comes last so that it
  // is drawn above the content.
  return (
    <View testID="focusedView" style={[a.flex_1, bg]}>
      <FocusedHeader title={title} count={count} onCollapse={onCollapse} />
      <EndRoom value={bar + (page ? FOOTER : 0)}>
        <View style={a.flex_1}>{children}</View>
      </EndRoom>
      {page && <FocusedFooter page={page} />}
    </View>
  )
}

export function FocusedHeader({title, count, onCollapse}: Omit<Props, 'page' | 'children'>) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  // Only undefined hides the count, so an empty list still shows its 0.
  return (
    <Layout.Header.Outer noBottomBorder>
      <View style={[row, a.flex_1, a.align_baseline, a.gap_sm]}>
        <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, a.flex_shrink]}>
          {title}
        </Text>
        {count !== undefined && (
          <Text testID="focusedCount" style={[a.text_md, a.tabular, text_contrast_medium]}>
            {i18n.number(count)}
          </Text>
        )}
      </View>
      <HeadButton testID="focusedClose" icon={Times} label={t`Close`} onPress={onCollapse} />
    </Layout.Header.Outer>
  )
}

/** The way to the page that has more of it. Rows fade out behind it. */
export function FocusedFooter({page}: {page: WholePage}) {
  const {t} = useLingui()
  const {row} = useReading()
  // The fade starts from this same colour at no opacity, since a blend from plain transparent,
  // which is a black, can turn grey on the way.
  const {backgroundColor} = useTheme().atoms.bg
  const navigation = useNavigationDeduped()
  const bar = useBottomBarOffset()
  const title = t(routeOf(page)!.title)
  return (
    <View style={[styles.footer, {paddingBottom: bar + 8}]}>
      <LinearGradient
        colors={[transparentifyColor(backgroundColor, 0), backgroundColor, backgroundColor]}
        locations={[0, 0.35, 1]}
        style={styles.fade}
      />
      <Button
        testID="focusedPage"
        label={title}
        accessibilityHint={t`Opens the page that has all of it`}
        color="secondary"
        size="small"
        onPress={() => navigation.navigate(page as 'Schedule')}
      >
        <View style={[row, a.align_center, a.gap_xs]}>
          <ButtonText>{title}</ButtonText>
          <Icon icon={Chevron} size="sm" muted mirror />
        </View>
      </Button>
    </View>
  )
}

/**
 * box-none lets touches beside the button through to the rows, and the fade takes none at all, or
 * it would block scrolling there.
 */
const styles = StyleSheet.create({
  title: {fontSize: 20, lineHeight: 26, fontWeight: '700', letterSpacing: -0.3},
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    alignItems: 'center',
    paddingTop: 20,
    pointerEvents: 'box-none',
  },
  fade: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'none'},
})
