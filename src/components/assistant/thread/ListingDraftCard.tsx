import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Money} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import {atoms as a, useTheme} from '@/components/theme'
import type {ListingDraft} from '@/state/assistant/list-it'

interface Props {
  draft: ListingDraft
  /** Keeps it among the seller's products, and gives its id there. */
  onKeep: (draft: ListingDraft) => Promise<string | null>
  onOpen: (productId: string) => void
}

const ids = new WeakMap<ListingDraft, string>()

/** A listing that the assistant wrote from photos. It is kept as a draft before it can be looked over. */
export function ListingDraftCard({draft, onKeep, onOpen}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const {isBusy, once} = useOnce()
  const openLate = useOpensLate()
  const [id, setId] = useState(ids.get(draft))
  const {title, price, currency = '', images = []} = draft
  const keep = async () => {
    const kept = id ?? (await onKeep(draft))
    if (!kept) return void Toast.show(t`The listing could not be saved.`, {type: 'error'})
    ids.set(draft, kept)
    setId(kept)
    await openLate(() => onOpen(kept), t`Your listing is ready`)
  }
  const label = id ? t`Open the listing` : t`Look it over`
  return (
    <View style={[a.gap_md, atoms.border_contrast_low, styles.card]}>
      <View style={[row, a.align_center, a.gap_md]}>
        <Image
          accessibilityIgnoresInvertColors
          source={images[0]}
          contentFit="cover"
          style={[styles.photo, atoms.bg_contrast_50]}
        />
        <View style={[a.flex_1, a.gap_xs]}>
          <Text numberOfLines={2} style={[a.font_semi_bold, a.leading_snug, {fontSize: 16}]}>
            {title?.trim()}
          </Text>
          {price !== undefined && price > 0 && <Money amount={price} currency={currency} />}
        </View>
      </View>
      <Button
        label={label}
        color="primary"
        size="small"
        disabled={isBusy}
        onPress={() => once(keep)}
      >
        <ButtonText>{label}</ButtonText>
      </Button>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {borderRadius: 20, borderWidth: StyleSheet.hairlineWidth, padding: 14, marginTop: 12},
  photo: {width: 64, height: 64, borderRadius: 14},
})
