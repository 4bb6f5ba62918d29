import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon, InSurface} from '@/components/Button/Button'
import {FormError} from '@/components/forms/FormError'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {ChevronTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ChevronTop'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {AskForStreet} from '@/components/shop/AskForStreet'
import {CardsForFiles} from '@/components/shop/CardsForFiles'
import {TypedField} from '@/components/studio-kit/TypedField'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LinkSource} from '@/lib/composer/listing/linkable'
import {
  bringsPeople,
  buyerPrice,
  type ComposerListing,
  type Need,
  quoteOnly,
  thingKindOf,
} from '@/lib/composer/listing/listing'
import {detailsLine, needSentence, sellSummary, thingWord} from '@/lib/composer/listing/texts'
import {typedPrice} from '@/lib/composer/listing/typed'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import type {Refusal} from '@/state/composer/listing/useSale'
import {FileToSell} from './FileToSell'
import {LinkDetails} from './LinkDetails'
import {ListingDetails} from './ListingDetails'

interface Props {
  listing: ComposerListing
  onChange: (listing: ComposerListing) => void
  onRemove: () => void
  /** Folded, it is one line. */
  isOpen: boolean
  onToggle: () => void
  /** What the post still lacks to sell it. */
  missing: readonly Need[]
  /** The account that writes. */
  did: string
  source: LinkSource
  refusal?: Refusal
}

/** What a post sells, below what it says. */
export function SellPanel(props: Props) {
  const {listing, onChange, isOpen, refusal} = props
  const {atoms} = useTheme()
  return (
    <View
      testID="sellPanel"
      style={[
        a.mx_lg,
        a.px_lg,
        a.curve_continuous,
        atoms.bg_contrast_25,
        {borderRadius: RADIUS.surface},
      ]}
    >
      <InSurface.Provider value={true}>
        <Head {...props} />
        {/* Below the fields it would stand under the screen's edge. */}
        <Missing {...props} />
        {isOpen && (
          <View style={[a.gap_lg, a.pb_lg]}>
            <Kinds {...props} />
            {listing.kind === 'link' ? (
              <LinkDetails {...props} />
            ) : (
              <NewThing
                // Each kind has fields of its own.
                key={thingKindOf(listing)}
                listing={listing}
                onChange={onChange}
                refusal={refusal}
              />
            )}
          </View>
        )}
      </InSurface.Provider>
    </View>
  )
}

function Head({listing, isOpen, onToggle, onRemove}: Props) {
  const {t, i18n} = useLingui()
  const {palette, atoms} = useTheme()
  const reading = useReading()
  const summary = sellSummary(i18n, listing)
  const Chevron = isOpen ? Up : Down
  return (
    <View style={[reading.row, a.align_center, a.gap_sm, {minHeight: 56}]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`On sale with this post: ${summary}`}
        aria-expanded={isOpen}
        onPress={onToggle}
        style={({pressed}) => [
          a.flex_1,
          reading.row,
          a.align_center,
          a.gap_sm,
          {minHeight: MIN_TAP, opacity: pressed ? 0.6 : 1},
        ]}
      >
        <Bag size="md" fill={palette.primary_600} />
        <Text emoji numberOfLines={1} style={[a.flex_shrink, a.text_md, a.font_semi_bold]}>
          {summary}
        </Text>
        <Chevron size="xs" fill={atoms.text_contrast_medium.color} />
      </Pressable>
      <Button
        label={t`Sell nothing with this post`}
        size="tiny"
        shape="round"
        color="secondary"
        variant="ghost"
        onPress={onRemove}
      >
        <ButtonIcon icon={Cross} size="sm" />
      </Button>
    </View>
  )
}

function Kinds({listing, onChange, source}: Props) {
  const {t, i18n} = useLingui()
  const things = ['product', 'file', 'service'] as const
  const shown: 'link' | (typeof things)[number] =
    listing.kind === 'link' ? 'link' : thingKindOf(listing)
  const kinds = [
    ...things.map(kind => [kind, thingWord(i18n, kind)] as const),
    ['link', t({message: 'Link', context: 'To something on sale'})] as const,
  ]
  return (
    <SegmentedControl.Root
      label={t`What you sell`}
      size="small"
      value={shown}
      onChange={kind =>
        onChange({
          ...listing,
          kind: kind === 'file' ? 'product' : kind,
          product: {...listing.product, isFile: kind === 'file'},
        })
      }
    >
      {kinds
        .filter(([kind]) => kind !== 'service' || source.services)
        .map(([kind, label]) => (
          <SegmentedControl.Item key={kind} value={kind} label={label}>
            <SegmentedControl.ItemText>{label}</SegmentedControl.ItemText>
          </SegmentedControl.Item>
        ))}
    </SegmentedControl.Root>
  )
}

function NewThing({listing, onChange, refusal}: Pick<Props, 'listing' | 'onChange' | 'refusal'>) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const [areDetailsOpen, setDetailsOpen] = useState(false)
  const price = buyerPrice(listing)
  const isRefused = refusal?.problem === 'price' || refusal?.problem === 'price-high'
  const line = detailsLine(i18n, listing)
  const Chevron = areDetailsOpen ? Up : Down
  return (
    <View style={a.gap_sm}>
      <TypedField
        label={t`What you get for it`}
        placeholder={null}
        prefix={listing.currency}
        keyboardType="decimal-pad"
        maxLength={LONGEST_PRICE}
        value={listing.take}
        read={text => typedPrice(text, listing.currency)}
        onChange={take => onChange({...listing, take})}
        helper={
          price
            ? t`Buyers pay ${price}`
            : quoteOnly(listing)
              ? t`Without a price, buyers ask you for one.`
              : t`Buyers pay a little more: the fee comes on top.`
        }
        error={
          isRefused ? refusal.text : listing.take === '0' ? t`This is not a price yet.` : undefined
        }
      />
      {thingKindOf(listing) === 'file' && (
        <>
          <FileToSell listing={listing} onChange={onChange} />
          <CardsForFiles />
        </>
      )}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Details: ${line}`}
        aria-expanded={areDetailsOpen}
        onPress={() => setDetailsOpen(!areDetailsOpen)}
        style={({pressed}) => [
          reading.row,
          a.align_center,
          a.gap_sm,
          {minHeight: MIN_TAP, opacity: pressed ? 0.6 : 1},
        ]}
      >
        <Text numberOfLines={1} style={[a.flex_1, a.text_sm, a.font_medium]}>
          {line}
        </Text>
        <Chevron size="xs" fill={atoms.text_contrast_medium.color} />
      </Pressable>
      {areDetailsOpen && <ListingDetails listing={listing} onChange={onChange} />}
      {bringsPeople(listing) && (
        <AskForStreet
          projectId={listing.projectId}
          street={listing.street ?? ''}
          onChange={street => onChange({...listing, street})}
        />
      )}
    </View>
  )
}

/** What keeps it from going out. */
function Missing({listing, missing, refusal}: Props) {
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  const sentences = missing.map(need => needSentence(i18n, need))
  const isAtField = refusal?.problem?.startsWith('price') && listing.kind !== 'link'
  if (!sentences.length && (!refusal || isAtField)) return null
  return (
    <View style={[a.gap_sm, a.pb_lg]}>
      {refusal && !isAtField && <FormError error={refusal.text} />}
      {sentences.length > 0 && (
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {sentences.join(' ')}
        </Text>
      )}
    </View>
  )
}
