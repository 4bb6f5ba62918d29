/*
 * Lists products that are running low and lets the seller restock one in place. Pressing a row
 * opens a step under it: a quantity field for a plain product, or a way to the stock screen for
 * one with variants. The chosen product and the typed text live in LowStockCard, so one step is
 * open at a time and the steps themselves hold no state. Sending goes through useRestock, and
 * success closes the step.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Pill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {STOCK_DIGITS} from '@/lib/shop/limits'
import {coverOf} from '@/lib/shop/listings/cover'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {stockIn, useLowStockProducts} from '@/state/studio/duties/low-stock'
import {quantityIn} from '@/state/studio/duties/restock'
import {useRestock} from '@/state/studio/duties/useRestock'
import {DutyList} from './DutyList'
import {DutyRow} from './DutyRow'
import {ProductThumb} from './pictures'
import {Sliding, Step, StepAction, StepActions} from './Step'

/**
 * Amounts offered as pills. Each replaces the typed text, so 25 pressed after 10 gives 25 and not
 * 35.
 */
const QUICK = [5, 10, 25, 50]

/** The products of which few are left. */
export function LowStockCard({isAsked}: {isAsked: boolean}) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {danger, warning} = useStatusColors()
  const {restock, isRestocking} = useRestock()
  // `seen` is the stock shown when the product was chosen. It is sent with the restock even if the
  // list has been refreshed since.
  const [chosen, setChosen] = useState<{id: string; seen: number}>()
  const [typed, setTyped] = useState('')

  // All rows share one typed text, so it is emptied with each choice; otherwise a quantity meant
  // for one product would appear under the next.
  const choose = (next: typeof chosen) => {
    setChosen(next)
    setTyped('')
  }
  const fill = async (productId: string, seen: number) => {
    // Text that gives no quantity, or gives zero, stops here with a message and nothing is sent.
    const quantity = quantityIn(typed)
    if (!quantity) return Toast.show(t`Enter a quantity to add`, {type: 'error'})
    // When the restock does not succeed, the step stays open with its text, ready for another try.
    if (!(await restock({productId, quantity, seen}))) return
    // Another product can be chosen by the time this one is there.
    setChosen(now => (now?.id === productId ? undefined : now))
  }

  return (
    <DutyList
      {...useLowStockProducts({toEnd: isAsked})}
      empty={t`Nothing is running low`}
      failed={t`Your products could not be loaded.`}
      keyOf={({id}) => id}
    >
      {product => {
        const {id} = product
        const title = product.title || t`Product`
        // A stock that is not known counts as 0. So 3 reads "3 left" in the warning colour, while
        // 0 or unknown reads "Out of stock" in the danger colour.
        const stock = stockIn(product) ?? 0
        const left = i18n.number(stock)
        const stockLabel = stock ? t`${left} left` : t`Out of stock`
        const stockColor = stock ? warning : danger
        const isChosen = chosen?.id === id
        // Pressing the chosen row again clears the choice and closes its step.
        return (
          <Sliding>
            <DutyRow
              testID={`restock-${id}`}
              picture={<ProductThumb image={coverOf(product)} title={title} />}
              title={title}
              end={<Text style={[a.tabular, {fontSize: 13, color: stockColor}]}>{stockLabel}</Text>}
              label={listed([title, stockLabel])}
              hint={t`Selects this product`}
              selected={isChosen}
              onPress={() => choose(isChosen ? undefined : {id, seen: stock})}
            />
            {isChosen &&
              (product.variantCount ? (
                <FormsStep product={product} />
              ) : (
                <RestockStep
                  typed={typed}
                  isBusy={isRestocking(id)}
                  onType={setTyped}
                  onSend={() => void fill(id, chosen.seen)}
                />
              ))}
          </Sliding>
        )
      }}
    </DutyList>
  )
}

interface StepProps {
  typed: string
  isBusy: boolean
  onType: (text: string) => void
  onSend: () => void
}

function RestockStep({typed, isBusy, onType, onSend}: StepProps) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const quantity = quantityIn(typed)
  // Without a usable quantity this is falsy and the helper is left out. For 10 it reads "Adds 10",
  // and the +10 pill shows as selected even if the number was typed by hand.
  const num = quantity && i18n.number(quantity)
  return (
    <Step>
      <Field
        testID="restockQuantity"
        label={t`How many`}
        placeholder={null}
        keyboardType="number-pad"
        maxLength={STOCK_DIGITS}
        helper={num ? t`Adds ${num}` : undefined}
        value={typed}
        onChangeText={onType}
      />
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {QUICK.map(amount => (
          <Pill
            key={amount}
            label={`+${i18n.number(amount)}`}
            selected={quantity === amount}
            onPress={() => onType(String(amount))}
          />
        ))}
      </View>
      <StepActions>
        <StepAction testID="restockConfirm" label={t`Restock`} isBusy={isBusy} onPress={onSend} />
      </StepActions>
    </Step>
  )
}

/** A product in several forms is filled where each of them is counted. */
function FormsStep({product: {id}}: {product: CommerceProduct}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  // No quantity is asked here, since one number could not say which variant it is for.
  return (
    <Step>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`It comes in several variants, each with its own stock.`}
      </Text>
      <StepActions>
        <StepAction
          testID="restockForms"
          label={t`See the stock`}
          onPress={() => navigation.navigate('InventoryLevels', {productId: id})}
        />
      </StepActions>
    </Step>
  )
}
