import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View, type ViewStyle} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useFollowPress} from '@/components/people/useFollowPress'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import type {Shop} from '@/lib/shop/api/shops'
import {shortHandle, stallIdentity} from '@/lib/shop/api/stalls'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import type {StoreProfile} from '@/lib/trade/api/types'
import {useProfileShadow, useToldProfile} from '@/state/cache/profile-shadow'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth, useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useShopFollowMutation, useShopsOfQuery} from '@/state/shop/queries/shops/shops'
import {useWriteToSeller} from '@/state/shop/useWriteToSeller'
import {MetricCol} from './MetricCol'

interface Props {
  sellerDid: string
  store: StoreProfile
  /** Comes from the network, perhaps later. */
  profile: ProfileViewDetailed | undefined
}

/** A store that nobody has named goes by its seller's name. */
export function storeNameOf({storeName = ''}: StoreProfile, profile?: ProfileViewDetailed) {
  const {label, fromHandle, anonymous} = stallIdentity({
    name: storeName,
    handle: profile?.handle ?? null,
  })
  return ((fromHandle || anonymous) && sanitizeDisplayName(profile?.displayName)) || label
}

const COVER_HEIGHT = 140

/** The name is about so far below the top of the head. */
export const nameEnds = ({coverImageUrl}: StoreProfile) =>
  64 + (coverImageUrl ? COVER_HEIGHT + a.gap_lg.gap : 0)

/** Whose store this is, in a few figures. */
export function StoreHead({sellerDid, store, profile}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  const {currentAccount, hasSession} = useSession()
  const isOwn = currentAccount?.did === sellerDid
  // Guests aren’t told of them.
  const shops = useShopsOfQuery(hasSession ? sellerDid : undefined)
  const shop = shops.data?.[0]
  const person = useToldProfile(profile)
  // Who has no shop of that kind is followed as a person.
  const followers = shop?.followers ?? (shops.isLoading ? 0 : (person?.followersCount ?? 0))
  const name = storeNameOf(store, profile)
  const isLarge = useIsTextLarge()
  /** With large letters, the buttons stand one below the other. */
  const part = isLarge ? undefined : a.flex_1
  const colors = {txt: atoms.text.color, muted: atoms.text_contrast_medium.color}
  return (
    <View style={[a.px_lg, a.pb_md, a.gap_lg]}>
      {!!store.coverImageUrl && <TilePicture uri={store.coverImageUrl} style={styles.cover} />}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={name}
        accessibilityHint={t`Opens the seller’s profile`}
        onPress={() => navigation.push('Profile', {name: sellerDid})}
        style={({pressed}) => [row, a.align_center, a.gap_md, pressed && {opacity: 0.6}]}
      >
        <UserAvatar size={72} avatar={store.logoUrl ?? profile?.avatar} name={name} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text
            emoji
            accessibilityRole="header"
            numberOfLines={2}
            style={[a.text_2xl, a.font_bold, a.leading_snug]}
          >
            {name}
          </Text>
          {/* The line is there before its words are: nothing moves when they come. */}
          <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {shortHandle(profile?.handle) ?? ' '}
          </Text>
        </View>
      </Pressable>
      <View style={[row, {justifyContent: 'space-around'}]}>
        <MetricCol {...colors} count={store.productCount ?? 0} label={t`Products`} />
        <MetricCol {...colors} count={store.reviewCount ?? 0} label={t`Reviews`} />
        <MetricCol {...colors} count={followers} label={t`Followers`} />
      </View>
      {isOwn ? (
        <Button
          label={t`Add a product`}
          color="primary"
          size="large"
          onPress={() => navigation.push('EditProduct', {productId: 'new'})}
        >
          <ButtonIcon icon={Plus} position="left" />
          <ButtonText>{t`Add a product`}</ButtonText>
        </Button>
      ) : (
        <View style={[isLarge ? a.flex_col : row, a.gap_sm]}>
          <View style={part}>
            {shop ? (
              <FollowShop shop={shop} />
            ) : profile && !shops.isLoading ? (
              <FollowPerson profile={profile} />
            ) : (
              <Button label={t`Follow`} color="primary" size="large" disabled>
                <ButtonText>{t`Follow`}</ButtonText>
              </Button>
            )}
          </View>
          <Write sellerDid={sellerDid} style={part} />
        </View>
      )}
    </View>
  )
}

function Write({sellerDid, style}: {sellerDid: string; style?: ViewStyle}) {
  const {t} = useLingui()
  const {write, isAwaited} = useWriteToSeller(sellerDid)
  if (!write && !isAwaited) return null
  return (
    <View aria-hidden={isAwaited} style={[style, isAwaited && {opacity: 0}]}>
      <Button
        testID="storeWrite"
        label={t`Write to the seller`}
        accessibilityHint={t`Opens the chat`}
        color="secondary"
        size="large"
        disabled={isAwaited}
        onPress={write}
      >
        <ButtonText>{t`Write`}</ButtonText>
      </Button>
    </View>
  )
}

/** The same as on the profile of its owner. */
function FollowShop({shop: {id, ownerDid, following}}: {shop: Shop}) {
  const playHaptic = useHaptics()
  const {mutate: follow} = useShopFollowMutation(ownerDid)
  const press = () => {
    playHaptic('Light')
    follow({id, on: !following})
  }
  return <FollowButton isFollowing={following} onPress={press} />
}

function FollowPerson({profile: held}: {profile: ProfileViewDetailed}) {
  const {isFollowing, press} = useFollowPress(useProfileShadow(held), 'Store')
  return <FollowButton isFollowing={isFollowing} onPress={press} />
}

function FollowButton({isFollowing, onPress}: {isFollowing: boolean; onPress: () => unknown}) {
  const {t} = useLingui()
  const requireAuth = useRequireAuth()
  const words = isFollowing ? t`Following` : t`Follow`
  return (
    <Button
      testID="storeFollow"
      label={words}
      color={isFollowing ? 'secondary' : 'primary'}
      size="large"
      onPress={() => requireAuth(onPress)}
    >
      <ButtonText>{words}</ButtonText>
    </Button>
  )
}

const styles = StyleSheet.create({
  cover: {height: COVER_HEIGHT, borderRadius: 14},
})
