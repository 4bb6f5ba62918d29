import {LinearGradient} from 'expo-linear-gradient'
import {Pressable, StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Icon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {SubscriptionTier} from '@/lib/subscriptions/api/subscriptions'
import {dollars} from '@/state/money/store-purchases/store'
import {tierIcon, tierLook} from './looks'

interface Props {
  tier: SubscriptionTier
  /** Its place among the creator's tiers. */
  index: number
  isCurrent: boolean
  isOff: boolean
  onPress: () => void
}

/** One way to subscribe, with its price and what one gets. */
export function TierCard({tier, index, isCurrent, isOff, onPress}: Props) {
  const {atoms} = useTheme()
  const reading = useReading()
  const {name, priceUsd, badgeColor, features = []} = tier
  const {gradient, ink} = tierLook(badgeColor)
  const TierIcon = tierIcon(index)
  const price = `${dollars(priceUsd)}/mo`
  const disabled = isCurrent || isOff
  return (
    <Pressable
      role="button"
      testID={`tier-${tier.id}`}
      accessibilityLabel={reading.listed([
        name,
        price,
        isCurrent ? 'Current' : 'Subscribe',
        ...features,
      ])}
      aria-selected={isCurrent}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        a.p_lg,
        a.gap_md,
        a.curve_continuous,
        atoms.bg_contrast_25,
        {borderRadius: RADIUS.surface, opacity: pressed || (isOff && !isCurrent) ? 0.6 : 1},
      ]}
    >
      <View style={[reading.row, a.align_center, a.gap_md]}>
        <LinearGradient
          colors={gradient}
          start={{x: 0, y: 0.5}}
          end={{x: 1, y: 0.5}}
          style={styles.badge}
        >
          <TierIcon size="md" fill="#fff" />
        </LinearGradient>
        <View style={[a.flex_1, a.gap_2xs, reading.alignStart]}>
          <Text numberOfLines={2} style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>
            {name}
          </Text>
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>{price}</Text>
        </View>
        {isCurrent ? (
          <Text style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_medium]}>Current</Text>
        ) : (
          <View style={[styles.pill, {backgroundColor: gradient[0]}]}>
            <Text style={[a.text_sm, a.font_semi_bold, {color: ink}]}>Subscribe</Text>
          </View>
        )}
      </View>
      {features.length > 0 && (
        <View style={a.gap_sm}>
          {features.map((feature, at) => (
            <View key={at} style={[reading.row, a.gap_sm]}>
              <View style={styles.check}>
                <Icon icon={Check} size="sm" muted />
              </View>
              <Text style={[a.flex_1, a.text_sm, a.leading_snug, reading.textStart]}>
                {feature}
              </Text>
            </View>
          ))}
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  badge: {width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center'},
  pill: {borderRadius: 999, paddingHorizontal: 14, paddingVertical: 8},
  check: {paddingTop: 2},
})
