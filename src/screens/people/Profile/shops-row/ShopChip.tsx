import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Shop} from '@/lib/shop/api/shops'
import {shopName} from '@/lib/shop/shop-name'
import {openBusinessStatus} from '@/state/business/business'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {openExplore} from '@/state/home/explore/open'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useShopFollowMutation} from '@/state/shop/queries/shops/shops'

interface Props {
  shop: Shop
  /** It belongs to the user. */
  mine: boolean
  ownerDid: string
}

/** One shop: a tap opens it, its pill follows it. */
export function ShopChip({shop, mine, ownerDid}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, paddingEnd} = useReading()
  const open = useOpenShop(mine)
  const {followers, logoUrl} = shop
  const name = shopName(shop.name)
  return (
    <View style={[row, styles.chip, atoms.bg, atoms.border_contrast_medium]}>
      <Pressable
        testID={`shopChip-${shop.id}`}
        accessibilityRole="button"
        accessibilityLabel={name}
        accessibilityHint={t`Opens the shop`}
        onPress={() => open(shop)}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_sm,
          a.h_full,
          mine && paddingEnd(10),
          pressed && {opacity: 0.6},
        ]}
      >
        <UserAvatar size={32} avatar={logoUrl} name={name} />
        <View style={{maxWidth: 132}}>
          <Text emoji numberOfLines={1} style={[a.text_sm, a.font_semi_bold, a.leading_tight]}>
            {name}
          </Text>
          <Text
            numberOfLines={1}
            style={[a.text_xs, a.tabular, a.leading_tight, atoms.text_contrast_medium]}
          >
            {t`${plural(followers, {one: '# follower', other: '# followers'})}`}
          </Text>
        </View>
      </Pressable>
      {!mine && <FollowPill shop={shop} ownerDid={ownerDid} />}
    </View>
  )
}

function useOpenShop(mine: boolean) {
  const navigation = useNavigationDeduped()
  const openLink = useOpenLink()
  const playHaptic = useHaptics()
  const {data: projects = []} = useProjectsQuery(mine)
  return ({id, publicUrl, ownerDid: sellerDid}: Shop) => {
    playHaptic('Light')
    if (mine && projects.some(project => project.id === id)) {
      openBusinessStatus(id)
      openExplore(BUSINESS)
    } else if (!mine && publicUrl) void openLink(publicUrl)
    else navigation.push('Store', {sellerDid})
  }
}

function FollowPill({shop, ownerDid}: Omit<Props, 'mine'>) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const playHaptic = useHaptics()
  const requireAuth = useRequireAuth()
  const {mutate: follow} = useShopFollowMutation(ownerDid)
  const {id, following} = shop
  const name = shopName(shop.name)
  return (
    <Pressable
      testID={`shopFollow-${id}`}
      accessibilityRole="button"
      accessibilityLabel={following ? t`Unfollow ${name}` : t`Follow ${name}`}
      accessibilityHint={t`Counts you among its followers`}
      aria-selected={following}
      hitSlop={{top: 11, bottom: 11, left: 4, right: 8}}
      onPress={() =>
        requireAuth(() => {
          playHaptic('Light')
          follow({id, on: !following})
        })
      }
      style={({pressed}) => [
        styles.follow,
        following ? atoms.border_contrast_medium : {borderColor: palette.primary_600},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text
        style={[
          a.text_xs,
          a.font_semi_bold,
          a.leading_tight,
          following ? atoms.text_contrast_medium : {color: palette.primary_600},
        ]}
      >
        {following ? t`Following` : t`Follow`}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    height: 48,
    borderRadius: 24,
    borderWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: 8,
    gap: 10,
    alignItems: 'center',
  },
  follow: {
    height: 26,
    borderRadius: 13,
    borderWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: 10,
    justifyContent: 'center',
  },
})
