import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {EditBody, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {FormError} from '@/components/forms/FormError'
import {useNamed} from '@/components/kit/named'
import {useRow} from '@/components/kit/row'
import {LoadError} from '@/components/List/LoadError'
import {Field} from '@/components/studio-kit/Field'
import {Pill} from '@/components/studio-kit/pills'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {textOf} from '@/lib/errors/texts'
import {
  type DraftField,
  type DraftForm,
  draftFrom,
  EMPTY_DRAFT,
  sellable,
  variantName,
} from '@/lib/orders/draft-order'
import {LONGEST_DRAFT_NOTE, LONGEST_EMAIL, QUANTITY_DIGITS} from '@/lib/orders/limits'
import type {ProductVariant} from '@/lib/trade/api/types'
import {LONGEST_PERSON_NAME, LONGEST_PRICE} from '@/lib/trade/limits'
import {useOpenForm} from '@/state/kept-forms'
import {useMakeDraft} from '@/state/orders/useMakeDraft'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useProductVariantsQuery} from '@/state/shop/queries/products'
import {ProductChoice, ProductRow} from './ProductChoice'

interface Props {
  /** The drafts that are there already, once that is known. */
  known?: readonly string[]
  onDone: () => void
}

/** Where a seller writes down what somebody ordered by word of mouth. */
export function CreateDraftForm({known, onDone}: Props) {
  const {t} = useLingui()
  const make = useMakeDraft(known)
  const {isBusy, once} = useOnce()
  const {form, change: write} = useOpenForm('draft order', EMPTY_DRAFT)
  useEditUnsaved(form !== EMPTY_DRAFT, true, isBusy)
  const [wrong, setWrong] = useState<DraftField[]>([])
  const [trouble, setTrouble] = useState<string>()
  const {isHere, fail} = useTellFailure(setTrouble)
  const {product, variant} = form
  const variants = useProductVariantsQuery(product?.id ?? '')
  const hasVariants = (variants.data ?? []).some(({isActive}) => isActive)
  const read = draftFrom(form, hasVariants)

  const change = (changes: Partial<DraftForm>) => {
    write(changes)
    setWrong([])
  }
  const create = async () => {
    const {draft} = read
    setWrong(read.wrong)
    if (!draft) return
    setTrouble(undefined)
    try {
      await make(draft)
      Toast.show(t`The draft is saved`, {type: 'success'})
      if (isHere()) onDone()
      return PLACED
    } catch (error) {
      fail(error, textOf(error, t`The draft could not be saved.`))
    }
  }

  const error = (field: DraftField, words: string) => (wrong.includes(field) ? words : undefined)
  return (
    <EditBody
      title={t`New draft`}
      canSave={!!product && variants.isSuccess}
      isSaving={isBusy}
      onSave={() => once(create)}
    >
      {product ? (
        <>
          <Surface>
            <ProductRow
              product={product}
              hint={t`Chooses another one`}
              onPress={() => change({product: undefined, variant: undefined})}
            />
          </Surface>
          {variants.isError && !variants.isFetching && (
            <LoadError
              variant="row"
              sentence={t`The sizes and colours could not be loaded.`}
              onRetry={() => void variants.refetch()}
            />
          )}
          {hasVariants && (
            <VariantChoice
              offered={sellable(variants.data ?? [])}
              chosen={variant}
              isMissing={wrong.includes('variant')}
              onChoose={chosen => change({variant: chosen})}
            />
          )}
          <Field
            testID="draftQuantity"
            label={t`Quantity`}
            keyboardType="number-pad"
            placeholder={null}
            maxLength={QUANTITY_DIGITS}
            value={form.quantity}
            onChangeText={quantity => change({quantity})}
            error={error('quantity', t`Enter a whole number, no more than there are.`)}
          />
          <Field
            testID="draftName"
            label={t`Name of the buyer`}
            optional
            placeholder={null}
            autoComplete="off"
            maxLength={LONGEST_PERSON_NAME}
            value={form.buyerName}
            onChangeText={buyerName => change({buyerName})}
          />
          <Field
            testID="draftEmail"
            label={t`E-mail of the buyer`}
            optional
            placeholder={null}
            keyboardType="email-address"
            autoComplete="off"
            maxLength={LONGEST_EMAIL}
            value={form.buyerEmail}
            onChangeText={buyerEmail => change({buyerEmail})}
            error={error('buyerEmail', t`This is not an e-mail address.`)}
          />
          <Field
            testID="draftDiscount"
            label={t`Discount`}
            optional
            placeholder={null}
            prefix={product.currency}
            keyboardType="decimal-pad"
            maxLength={LONGEST_PRICE}
            value={form.discount}
            onChangeText={discount => change({discount})}
            error={error('discount', t`It can’t be more than the price.`)}
          />
          <Field
            testID="draftNotes"
            label={t`Note`}
            helper={t`Where it goes, and a phone number`}
            optional
            multiline
            numberOfLines={3}
            placeholder={null}
            maxLength={LONGEST_DRAFT_NOTE}
            value={form.notes}
            onChangeText={notes => change({notes})}
          />
          {read.total !== undefined && <Total sum={writePrice(read.total, product.currency)} />}
          <FormError error={trouble} />
        </>
      ) : (
        <ProductChoice onChoose={chosen => change({product: chosen})} />
      )}
    </EditBody>
  )
}

interface VariantProps {
  offered: readonly ProductVariant[]
  chosen?: ProductVariant
  /** The draft can't be saved without one. */
  isMissing: boolean
  onChoose: (variant: ProductVariant) => void
}

function VariantChoice({offered, chosen, isMissing, onChoose}: VariantProps) {
  const {t} = useLingui()
  const row = useRow()
  return (
    <View>
      <TextField.LabelText>{t`Which one`}</TextField.LabelText>
      <View role="radiogroup" style={[row, a.flex_wrap, a.gap_sm]}>
        {offered.map(one => (
          <Pill
            key={one.id}
            label={variantName(one)}
            selected={one.id === chosen?.id}
            onPress={() => onChoose(one)}
          />
        ))}
      </View>
      {(isMissing || !offered.length) && (
        <FormError error={offered.length ? t`Choose which one it is.` : t`This is sold out.`} />
      )}
    </View>
  )
}

function Total({sum}: {sum: string}) {
  const {t} = useLingui()
  const row = useRow()
  const named = useNamed()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View
      accessible
      accessibilityLabel={named(t`Total`, sum)}
      style={[row, a.justify_between, a.gap_md]}
    >
      <Text style={[a.text_md, text_contrast_medium]}>{t`Total`}</Text>
      <Text style={[a.text_lg, a.font_bold, a.tabular]}>{sum}</Text>
    </View>
  )
}
