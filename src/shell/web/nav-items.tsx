import {useLingui} from '@lingui/react/macro'
import {cloneElement, type ReactElement} from 'react'
import {View} from 'react-native'
import {
  Inbox_Stroke2_Corner0_Rounded as Inbox,
  Inbox_Filled_Corner0_Rounded as InboxFilled,
} from '@/components/icons/Inbox'
import {MirvakVorn} from '@/components/icons/MirvakVorn'
import {
  SettingsGear2_Stroke2_Corner0_Rounded as Gear,
  SettingsGear2_Filled_Corner0_Rounded as GearFilled,
} from '@/components/icons/SettingsGear2'
import type {IconProps} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {followLink} from '@/components/Link/follow'
import {useLinkNavigation, useLinkOpener} from '@/components/Link/host'
import {PressableWithHover} from '@/components/Link/PressableWithHover'
import {usePalette} from '@/components/legacy-theme/theme'
import {Text} from '@/components/Text/Text'
import {atoms as a, useLayoutBreakpoints, useTheme} from '@/components/theme'
import {IS_WEB} from '@/env'
import {useIsVornActive} from '@/state/assistant/ask/page'
import {useSelectedFeed, useSetSelectedFeed} from '@/state/feeds/selected-feed/selected-feed'
import {useIsWatchPageActive} from '@/state/home/home-rooms/pager'
import {useUnreadMessageCount} from '@/state/messages/queries/unread'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {navigate} from '@/state/shell/navigation/ref'
import {useIsSettingsRailOpen, useSetIsSettingsRailOpen} from '@/state/shell/page-flags/flags'
import {matchPath} from '@/state/shell/routes/match'
import {isTab} from '@/state/shell/routes/state'
import {useCurrentRoute} from './current-route'

export const ICON_WIDTH = 26
const ACTIVE = '#FE2C55'

type Glyph = ReactElement<IconProps>
const tintIconRed = (icon: Glyph) => cloneElement(icon, {fill: ACTIVE})

interface RowProps {
  label: string
  hint?: string
  active: boolean
  icon: Glyph
  iconFilled: Glyph
  count?: string
  hasNew?: boolean
  onPress: () => void
}

/** One line of the side navigation: an icon, and its name where there is room. */
function NavRow({label, hint = '', active, icon, iconFilled, count, hasNew, onPress}: RowProps) {
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const {leftNavMinimal} = useLayoutBreakpoints()
  return (
    <PressableWithHover
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      style={[reading.row, a.align_center, a.p_sm, a.rounded_sm, a.gap_sm]}
      hoverStyle={atoms.bg_contrast_25}
    >
      <View style={[a.align_center, a.justify_center, {width: 32, height: 32}]}>
        {active ? tintIconRed(iconFilled) : icon}
        {count ? (
          <View
            style={[
              a.absolute,
              a.rounded_full,
              a.px_xs,
              reading.atStart(18),
              {top: -4, backgroundColor: ACTIVE},
            ]}
          >
            <Text style={[a.text_xs, a.font_bold, {color: palette.white}]}>{count}</Text>
          </View>
        ) : hasNew ? (
          <View
            style={[
              a.absolute,
              a.rounded_full,
              reading.atEnd(0),
              {top: 0, width: 8, height: 8, backgroundColor: palette.primary_500},
            ]}
          />
        ) : null}
      </View>
      {!leftNavMinimal && (
        <Text style={[a.text_lg, active ? [a.font_bold, {color: ACTIVE}] : a.font_normal]}>
          {label}
        </Text>
      )}
    </PressableWithHover>
  )
}

interface HomeTabProps extends Pick<RowProps, 'label' | 'icon' | 'iconFilled'> {
  feedDescriptor: string
}

/** One feed of Home. */
export function HomeTabItem({feedDescriptor, ...rest}: HomeTabProps) {
  const onHome = useCurrentRoute().name === 'Home'
  const active = useSelectedFeed() === feedDescriptor && onHome
  const select = useSetSelectedFeed()
  const onPress = () => {
    select(feedDescriptor)
    if (active) return emitSoftReset()
    if (onHome) return
    if (IS_WEB) navigate('Home')
    else navigate('HomeTab', {screen: 'Home'})
  }
  return <NavRow {...rest} active={active} onPress={onPress} />
}

export function SettingsNavItem({navIconStyle}: {navIconStyle?: IconProps['style']}) {
  const {t} = useLingui()
  const isOpen = useIsSettingsRailOpen()
  const setOpen = useSetIsSettingsRailOpen()
  const look = {width: ICON_WIDTH, style: navIconStyle, 'aria-hidden': true}
  return (
    <NavRow
      label={t`Settings`}
      active={isOpen}
      icon={<Gear {...look} />}
      iconFilled={<GearFilled {...look} />}
      onPress={() => setOpen(!isOpen)}
    />
  )
}

interface NavItemProps extends Omit<RowProps, 'active' | 'onPress'> {
  /** The page's path. */
  href: string
}

/** A page with an address of its own. */
export function NavItem({href, ...rest}: NavItemProps) {
  const navigation = useLinkNavigation()
  const openLink = useLinkOpener()
  const active = isTab(useCurrentRoute().name, matchPath(href)[0])
  const onPress = () => {
    if (active) emitSoftReset()
    else followLink(undefined, {href, action: 'navigate', navigation, openLink})
  }
  return <NavRow {...rest} active={active} onPress={onPress} />
}

export function ChatNavItem() {
  const {t} = useLingui()
  const {numUnread, hasNew} = useUnreadMessageCount()
  const {colors} = usePalette('default')
  const look = {
    width: ICON_WIDTH,
    fill: useIsWatchPageActive() ? '#fff' : colors.text,
    'aria-hidden': true,
  }
  return (
    <NavItem
      href="/messages"
      label={t`Messages`}
      count={numUnread}
      hasNew={hasNew}
      icon={<Inbox {...look} />}
      iconFilled={<InboxFilled {...look} />}
    />
  )
}

export function VornNavItem() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const icon = <MirvakVorn width={ICON_WIDTH} fill={atoms.text.color} />
  const onPress = async () => {
    const {setPendingChatPrefill} = await import('@/state/assistant/ask/pending-prefill')
    setPendingChatPrefill('')
    navigate('StudioWorkspace')
  }
  return (
    <NavRow
      label={t`Assistant`}
      hint={t`Opens the assistant`}
      active={useIsVornActive()}
      icon={icon}
      iconFilled={icon}
      onPress={onPress}
    />
  )
}
