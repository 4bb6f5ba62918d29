import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type TextStyle, View} from 'react-native'
import {useStore} from '@/base/store'
import {useReading} from '@/components/kit/reading'
import {AskMirvakStill} from '@/components/star/drawing'
import {Field} from '@/components/studio-kit/Field'
import {TypedField} from '@/components/studio-kit/TypedField'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {MAX_TITLE, STOCK_DIGITS} from '@/lib/shop/limits'
import {FIELD_OF, formOfProduct} from '@/lib/shop/listings/form'
import {type ListingProblem, readPrice, withoutOpenEnd} from '@/lib/shop/listings/rules'
import {isCounted, UNCOUNTED} from '@/lib/shop/stock'
import {typedStock} from '@/lib/shop/variants'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {deriveListPrice} from '@/lib/trade/list-price'
import type {ListingEditor} from './editor-state'

interface Props {
  editor: ListingEditor
  product?: CommerceProduct
  /** Of a price that is typed now. */
  currency: string
}

interface FieldsProps extends Props {
  /** Where there are variants, each has a stock of its own. */
  hasStock: boolean
}

/** What the listing says, and what it costs. A letter redraws its own field. */
export function Fields({editor, product, currency, hasStock}: FieldsProps) {
  const reading = useReading()
  return (
    <View style={a.gap_lg}>
      <Title editor={editor} />
      <Description editor={editor} />
      <View style={[reading.row, a.gap_md]}>
        <View style={{flex: 2}}>
          <Price editor={editor} product={product} currency={currency} />
        </View>
        {hasStock && (
          <View style={a.flex_1}>
            <Stock editor={editor} product={product} />
          </View>
        )}
      </View>
    </View>
  )
}

type Part = Pick<Props, 'editor' | 'product'>

function Title({editor}: Part) {
  const {t} = useLingui()
  const title = useStore(editor.now, ({form}) => form.title)
  const isMissing = useStore(editor.now, ({problems}) => problems.includes('title'))
  const words = useProblemWords()
  return (
    <Written isByAssistant={useStore(editor.now, ({written}) => written.title)}>
      <Field
        testID="listingTitle"
        label={t`Title`}
        placeholder={t`What is it?`}
        value={title}
        onChangeText={text => editor.change({title: text})}
        maxLength={MAX_TITLE}
        error={isMissing ? words.title : undefined}
      />
    </Written>
  )
}

function Description({editor}: Part) {
  const {t} = useLingui()
  const description = useStore(editor.now, ({form}) => form.description)
  return (
    <Written isByAssistant={useStore(editor.now, ({written}) => written.description)}>
      <Field
        testID="listingDescription"
        label={t`Description`}
        placeholder={t`Size, material, its story`}
        multiline
        value={description}
        onChangeText={text => editor.change({description: text})}
        style={{minHeight: 104}}
      />
    </Written>
  )
}

function Price({editor, product, currency}: Props) {
  const {t} = useLingui()
  const price = useStore(editor.now, ({form}) => form.price)
  const problem = useStore(editor.now, ({problems}) =>
    problems.find(one => FIELD_OF[one] === 'price'),
  )
  const words = useProblemWords()
  const isKept = product && price === formOfProduct(product).price
  const paidIn = isKept ? product.currency : currency
  const take = readPrice(price, currency)
  const shown = writePrice(isKept ? product.price : deriveListPrice(take, paidIn), paidIn)
  return (
    <TypedField
      testID="listingPrice"
      label={t`What you get for it`}
      placeholder={null}
      prefix={paidIn}
      keyboardType="decimal-pad"
      maxLength={LONGEST_PRICE}
      value={price}
      read={withoutOpenEnd}
      onChange={text => editor.change({price: text})}
      helper={
        take > 0 ? t`Buyers pay ${shown}` : t`Buyers pay a little more: the fee comes on top.`
      }
      error={
        problem
          ? words[problem]
          : price.trim() && !(take > 0)
            ? t`This is not a price yet.`
            : undefined
      }
    />
  )
}

function Stock({editor, product}: Part) {
  const {t} = useLingui()
  const stock = useStore(editor.now, ({form}) => form.stock)
  const isTouched = useStore(editor.now, now => now.isStockTouched)
  // Where nobody counts them, a 0 would say that they are sold out.
  const none = product && !isCounted(product.stock) ? UNCOUNTED : 0
  return (
    <TypedField
      testID="listingStock"
      label={t`In stock`}
      placeholder={none ? '∞' : '0'}
      keyboardType="number-pad"
      maxLength={STOCK_DIGITS}
      value={none && !isTouched ? none : stock}
      read={text => (text.trim() ? Math.max(0, typedStock(text)) : none)}
      write={count => (count < 0 ? '' : String(count))}
      onChange={count => (count < 0 ? editor.leaveStock() : editor.change({stock: count}))}
    />
  )
}

/** Marks what the assistant wrote. */
function Written({isByAssistant, children}: {isByAssistant?: boolean; children: ReactNode}) {
  const {t} = useLingui()
  const reading = useReading()
  return (
    <View>
      {children}
      {isByAssistant && (
        <View
          accessible
          accessibilityRole="image"
          accessibilityLabel={t`Written by the assistant`}
          style={[a.absolute, {top: 2}, reading.atEnd(4)]}
        >
          <AskMirvakStill size={15} />
        </View>
      )}
    </View>
  )
}

export function useProblemWords(): Record<ListingProblem, string> {
  const {t} = useLingui()
  return {
    photo: t`Add a photo.`,
    price: t`Say what you want to get for it.`,
    'price-high': t`This price is too high.`,
    title: t`Give it a title.`,
  }
}

/** A problem where there is no field to mark. */
export function Problem({problem, style}: {problem: ListingProblem; style?: TextStyle}) {
  const {palette} = useTheme()
  const words = useProblemWords()
  return (
    <Text
      accessibilityLiveRegion="polite"
      style={[a.text_sm, a.leading_snug, {color: palette.negative_600}, style]}
    >
      {words[problem]}
    </Text>
  )
}
