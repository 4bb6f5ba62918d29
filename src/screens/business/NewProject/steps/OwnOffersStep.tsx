import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetField, SheetGroup, SheetRow, useSheetInk} from '@/components/MirvakSheet'
import type {OfferLine} from '@/lib/business/draft/draft'
import {newOfferLine} from '@/lib/business/draft/offers'
import {NAME_MAX} from '@/lib/business/limits'
import {useCurrency} from '@/state/business/useCurrency'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'
import {Ask} from '../Ask'
import {PriceNote} from '../pieces/PriceNote'
import {PriceRow} from '../pieces/PriceRow'

interface Props {
  offers: OfferLine[]
  country: string | null
  onChange: (offers: OfferLine[]) => void
}

/** What somebody offers for whose trade nothing is ready-made. */
export function OwnOffersStep({offers, country, onChange}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const currency = useCurrency(country)
  const lines = offers.length ? offers : [newOfferLine([])]
  const isWhole = lines.every(({title, take}) => title.trim() && take)
  return (
    <Ask
      question={offers.length > 1 ? t`What do you offer?` : t`What do you offer first?`}
      note={t`One thing is enough to begin with.`}
    >
      {lines.map((offer, at) => (
        <Card
          key={offer.key}
          offer={offer}
          currency={currency}
          onChange={changes => onChange(lines.with(at, {...offer, ...changes}))}
          onRemove={lines.length > 1 ? () => onChange(lines.toSpliced(at, 1)) : undefined}
        />
      ))}
      {isWhole ? (
        <SheetGroup>
          <SheetRow
            testID="wizardAddOffer"
            icon={Plus}
            label={t`Add another`}
            chevron={false}
            onPress={() => {
              haptic('Light')
              onChange([...lines, newOfferLine(lines)])
            }}
          />
        </SheetGroup>
      ) : (
        offers.length > 0 && <PriceNote words={t`Each needs a name and a price.`} />
      )}
    </Ask>
  )
}

interface CardProps {
  offer: OfferLine
  currency: string
  onChange: (changes: Partial<OfferLine>) => void
  onRemove?: () => void
}

function Card({offer: {key, title, take}, currency, onChange, onRemove}: CardProps) {
  const {t} = useLingui()
  const {rule, mark} = useSheetInk()
  const {atEnd} = useReading()
  const name = title.trim() || t`this service`
  const noteTap = useCatchesTapOnLeaving()
  return (
    <View testID={`wizardOwnOffer-${key}`} style={[styles.card, {borderTopColor: rule}]}>
      <SheetField
        testID={`wizardOwnOfferName-${key}`}
        label={t`Service`}
        hint={t`What customers read`}
        autoCapitalize="sentences"
        maxLength={NAME_MAX}
        value={title}
        onChangeText={next => onChange({title: next})}
      />
      {onRemove && (
        <Pressable
          role="button"
          accessibilityLabel={t`Remove ${name}`}
          hitSlop={10}
          onPressIn={noteTap}
          onPress={onRemove}
          style={({pressed}) => [styles.remove, atEnd(SHEET.SIDE), pressed && {opacity: 0.5}]}
        >
          <Trash size="md" fill={mark} />
        </Pressable>
      )}
      <PriceRow
        testID={`wizardOwnOfferPrice-${key}`}
        label={t`Price`}
        value={take}
        currency={currency}
        onChange={price => onChange({take: price})}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: {paddingVertical: 10, borderTopWidth: StyleSheet.hairlineWidth},
  // Beside the field's label.
  remove: {position: 'absolute', top: 18},
})
