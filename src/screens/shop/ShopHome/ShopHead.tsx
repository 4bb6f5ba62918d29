import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {StoreProfile} from '@/lib/trade/api/types'

interface Props {
  name: string
  store: StoreProfile
  onPress: () => void
  onShare: () => void
}

/** The own shop as its buyers know it. */
export function ShopHead({name, store, onPress, onShare}: Props) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row, textStart} = useReading()
  const bio = store.storeDescription?.trim()
  return (
    <View testID="shopHead" style={[row, a.align_center, a.gap_md, a.px_lg, a.pb_xs]}>
      <Pressable
        role="button"
        accessibilityLabel={name}
        accessibilityHint={t`Changes what buyers see of your shop`}
        onPress={onPress}
        style={({pressed}) => [row, styles.shop, pressed && {opacity: 0.6}]}
      >
        <UserAvatar size={64} avatar={store.logoUrl ?? undefined} name={name} />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[styles.name, textStart]}>
            {name}
          </Text>
          {!!bio && (
            <Text emoji numberOfLines={2} style={[styles.bio, textStart, text_contrast_medium]}>
              {bio}
            </Text>
          )}
        </View>
      </Pressable>
      <Button
        testID="shareShop"
        label={t`Share your shop`}
        size="small"
        color="secondary"
        shape="round"
        hitSlop={6}
        onPress={onShare}
      >
        <ButtonIcon icon={Share} size="md" />
      </Button>
    </View>
  )
}

/** As high as the head, so that nothing moves when it comes. */
export function ShopHeadLoading() {
  const {row} = useReading()
  return (
    <View style={[row, a.align_center, a.gap_md, a.px_lg, a.pb_xs]}>
      <LoadingPlaceholder width={64} height={64} style={a.rounded_full} />
      <LoadingPlaceholder width={140} height={20} />
    </View>
  )
}

const styles = StyleSheet.create({
  shop: {flex: 1, alignItems: 'center', gap: 12},
  name: {fontSize: 20, fontWeight: '700', lineHeight: 25, letterSpacing: -0.3},
  bio: {fontSize: 15, lineHeight: 20},
})
