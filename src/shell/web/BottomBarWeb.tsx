import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {
  Home_Stroke2_Corner0_Rounded as Home,
  Home_Filled_Corner0_Rounded as HomeFilled,
} from '@/components/icons/Home'
import {
  Inbox_Stroke2_Corner0_Rounded as Inbox,
  Inbox_Filled_Corner0_Rounded as InboxFilled,
} from '@/components/icons/Inbox'
import {
  MagnifyingGlass_Stroke2_Corner0_Rounded as Search,
  MagnifyingGlass_Filled_Stroke2_Corner0_Rounded as SearchFilled,
} from '@/components/icons/MagnifyingGlass'
import type {IconComponent} from '@/components/icons/template'
import {
  UserCircle_Stroke2_Corner0_Rounded as You,
  UserCircle_Filled_Corner0_Rounded as YouFilled,
} from '@/components/icons/UserCircle'
import {useReading} from '@/components/kit/reading'
import {Link} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useUnreadMessageCount} from '@/state/messages/queries/unread'
import {useSession} from '@/state/session'
import {useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {navigate} from '@/state/shell/navigation/ref'
import {matchPath} from '@/state/shell/routes/match'
import {isTab} from '@/state/shell/routes/state'
import {CreatePlate} from '../bottom-bar/CreateBtn'
import {useCurrentRoute} from './current-route'

/** The bar of narrow windows. Guests have the sign-in at the top instead. */
export function BottomBarWeb() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {bottom} = useSafeAreaInsets()
  const {currentAccount} = useSession()
  const {numUnread} = useUnreadMessageCount()
  const {footerHeight} = useShellLayout()
  const {row, paddingStart, paddingEnd} = useReading()
  if (!currentAccount) return null
  return (
    <View
      role="navigation"
      onLayout={({nativeEvent}) => footerHeight.set(nativeEvent.layout.height)}
      style={[
        styles.bar,
        row,
        paddingStart(5),
        paddingEnd(10),
        atoms.bg,
        atoms.border_contrast_low,
        {paddingBottom: bottom},
      ]}
    >
      <Item label={t`Home`} href="/" icons={[Home, HomeFilled]} />
      <Item label={t`Search`} href="/search" icons={[Search, SearchFilled]} />
      <CreateBtnWeb />
      <Item label={t`Messages`} href="/messages" icons={[Inbox, InboxFilled]} count={numUnread} />
      <Item label={t`Profile`} href={makeProfileLink(currentAccount)} icons={[You, YouFilled]} />
    </View>
  )
}

interface ItemProps {
  label: string
  href: string
  icons: [IconComponent, IconComponent]
  count?: string
}

function Item({label, href, icons, count}: ItemProps) {
  const {atoms, palette} = useTheme()
  const {atStart} = useReading()
  const active = isTab(useCurrentRoute().name, matchPath(href)[0])
  const Icon = icons[active ? 1 : 0]
  return (
    <Link to={href} action="navigate" label={label} style={[styles.ctrl, a.justify_center]}>
      <Icon width={24} fill={atoms.text.color} />
      {count ? (
        <View style={[styles.count, atStart('52%')]}>
          <Text style={[styles.countLabel, {color: palette.white}]}>{count}</Text>
        </View>
      ) : null}
    </Link>
  )
}

export function CreateBtnWeb() {
  const {t} = useLingui()
  const {name} = useTheme()
  const [plate, plus] = name === 'light' ? ['#000', '#fff'] : ['#fff', '#000']
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Create`}
      onPress={() => navigate('StoryCamera')}
      style={[styles.ctrl, a.pb_lg, a.align_center]}
    >
      <CreatePlate plus={plus!} style={{backgroundColor: plate}} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  bar: {
    ...a.fixed,
    bottom: 0,
    left: 0,
    right: 0,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  ctrl: {flex: 1, paddingTop: 13, paddingBottom: 4},
  count: {
    position: 'absolute',
    top: 8,
    paddingHorizontal: 4,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: '#FE2C55',
    zIndex: 1,
  },
  countLabel: {fontSize: 12, fontWeight: '600', fontVariant: ['tabular-nums']},
})
