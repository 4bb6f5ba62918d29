import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type Stall, stallIdentity} from '@/lib/shop/api/stalls'
import {initialOf} from '@/lib/strings/initials'
import {useWelcome} from '@/state/people/queries/my-accounts/avoided'
import {useStallsQuery} from '@/state/shop/queries/stalls'
import {ShopRowHeader} from './ShopRowHeader'

const FEWEST = 2
const MOST = 12
const FACE = 56

/** Those who sell in a city, or everywhere. */
export function StallsRow({city}: {city?: string | null}) {
  const {t} = useLingui()
  const {data, isPending, isFetching, refetch} = useStallsQuery(city)
  const welcome = useWelcome()
  if (isPending) return <StallsRowSkeleton />
  if (!data) return <StallsRowError onRetry={() => void refetch()} busy={isFetching} />
  const stalls = welcome(data)
  if (stalls.length < FEWEST) return null
  return (
    <View>
      <ShopRowHeader title={t`Shops`} />
      <DraggableScrollView contentContainerStyle={styles.row}>
        {stalls.slice(0, MOST).map(stall => (
          <StallCard key={stall.sellerDid} stall={stall} />
        ))}
      </DraggableScrollView>
    </View>
  )
}

function StallCard({stall}: {stall: Stall}) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigation()
  const {sellerDid, avatar, city, openNow, offeringCount} = stall
  const {label} = stallIdentity(stall)
  const count = i18n.number(offeringCount)
  const line = openNow
    ? t`Open now`
    : city || t({message: `${count} on sale`, comment: 'So many things and services of a shop'})
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={listed([label, line])}
      accessibilityHint={t`Opens the shop`}
      onPress={() => navigation.navigate('Store', {sellerDid})}
      style={({pressed}) => [styles.card, atoms.border_contrast_low, pressed && {opacity: 0.7}]}
    >
      {avatar ? (
        <Image
          accessibilityIgnoresInvertColors
          source={avatar}
          style={[styles.face, atoms.bg_contrast_50]}
        />
      ) : (
        <View style={[styles.face, a.align_center, a.justify_center, atoms.bg_contrast_50]}>
          <Text style={[a.text_2xl, a.font_semi_bold, atoms.text_contrast_medium]}>
            {initialOf(label)}
          </Text>
        </View>
      )}
      <Text
        emoji
        numberOfLines={2}
        style={[a.text_sm, a.font_semi_bold, a.leading_tight, a.text_center, a.mt_sm]}
      >
        {label}
      </Text>
      <Text numberOfLines={2} style={[a.text_xs, a.text_center, atoms.text_contrast_medium]}>
        {line}
      </Text>
    </Pressable>
  )
}

/** Has the row's own measures. */
export function StallsRowSkeleton() {
  const {atoms} = useTheme()
  const bar = (width: number, height: number) => (
    <View style={[a.rounded_xs, atoms.bg_contrast_50, {width, height}]} />
  )
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      <View style={[useRow(), a.px_lg, a.pb_md]}>{bar(90, 17)}</View>
      <View style={[useRow(), a.overflow_hidden, styles.row]}>
        {[0, 1, 2, 3].map(index => (
          <View key={index} style={[styles.card, atoms.border_contrast_low]}>
            <View style={[styles.face, a.mb_sm, atoms.bg_contrast_50]} />
            {bar(70, 11)}
            {bar(46, 9)}
          </View>
        ))}
      </View>
    </View>
  )
}

interface ErrorProps {
  onRetry: () => void
  busy: boolean
}

export function StallsRowError({onRetry, busy}: ErrorProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View>
      <ShopRowHeader title={t`Shops`} />
      <View style={[useRow(), a.align_center, a.gap_md, a.px_lg]}>
        <Text style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>
          {t`The shops could not be loaded.`}
        </Text>
        <Button
          label={t`Try again`}
          color="secondary"
          size="small"
          disabled={busy}
          onPress={onRetry}
        >
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: 16, gap: 10},
  card: {
    width: 140,
    minHeight: 168,
    paddingVertical: 12,
    borderRadius: 16,
    borderWidth: 1,
    paddingHorizontal: 10,
    gap: 4,
    alignItems: 'center',
    justifyContent: 'center',
    flexShrink: 0,
  },
  face: {width: FACE, height: FACE, borderRadius: FACE / 2},
})
