/*
 * A card for one variant, with a switch for selling it, a button to remove it, and fields for
 * price, stock and code. The card doesn't keep the variant: edits go up through `onEdit` with the
 * index and the name of the field, and the new row comes back as a prop. The three fields share
 * `Figure`, which keeps the typed text locally and turns it into a value through `read` and back
 * through `write`. That allows half-typed numbers while the parent holds just the meaning.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonIcon, InSurface} from '@/components/Button/Button'
import * as Toggle from '@/components/forms/Toggle'
import {Trash_Stroke2_Corner2_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'
import {leadingNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import {LONGEST_SKU} from '@/lib/shop/limits'
import {UNCOUNTED} from '@/lib/shop/stock'
import {typedStock, type VariantRow} from '@/lib/shop/variants'
import {LONGEST_PRICE} from '@/lib/trade/limits'

interface Props {
  variant: VariantRow
  /**
   * The place in the list, handed back with each edit or removal so that the parent knows which
   * row is meant.
   */
  at: number
  /** What the seller wants to get for the product, where a variant has no price of its own. */
  basePrice: string
  currency: string
  /**
   * The type parameter ties the value to its field, so a text can't be passed for `isActive`.
   */
  onEdit: <Field extends keyof VariantRow>(
    at: number,
    field: Field,
    value: VariantRow[Field],
  ) => void
  onRemove: (at: number) => void
}

/** One variant with its own price, stock and code. */
export function Variant({variant, at, basePrice, currency, onEdit, onRemove}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // A variant that is not for sale is dimmed, but its fields can still be edited. An uncounted
  // stock is written as an empty text, which lets the ∞ of the placeholder show.
  const {label, isActive, price, stock, sku} = variant
  return (
    <View
      testID={`variant-${at}`}
      style={[
        a.border,
        a.p_md,
        a.gap_sm,
        a.curve_continuous,
        atoms.border_contrast_low,
        styles.card,
        isActive ? atoms.bg : [atoms.bg_contrast_25, {opacity: 0.6}],
      ]}
    >
      <View style={[reading.row, a.align_center, a.gap_md]}>
        <Text emoji numberOfLines={2} style={[a.flex_1, a.text_sm, a.font_bold]}>
          {label}
        </Text>
        <Toggle.Item
          type="switch"
          name={`variant-${at}`}
          label={t`Sell ${label}`}
          value={isActive}
          onChange={next => onEdit(at, 'isActive', next)}
        >
          <Toggle.Switch />
        </Toggle.Item>
        <Button
          label={t`Remove ${label}`}
          size="tiny"
          shape="round"
          color="secondary"
          variant="ghost"
          onPress={() => onRemove(at)}
        >
          <ButtonIcon icon={Trash} size="sm" />
        </Button>
      </View>
      <InSurface.Provider value={!isActive}>
        <View style={[reading.row, a.flex_wrap, a.align_end, a.gap_sm]}>
          <Cell caption={t`Price`} minWidth={80}>
            <Figure
              label={t`Price of ${label}`}
              placeholder={basePrice}
              keyboardType="decimal-pad"
              value={price}
              read={text => leadingNumber(text, currency)}
              write={writeNumber}
              onChange={next => onEdit(at, 'price', next)}
            />
          </Cell>
          <Cell caption={t`Stock`} minWidth={60}>
            <Figure
              label={t`Stock of ${label}`}
              placeholder="∞"
              keyboardType="number-pad"
              value={stock}
              read={typedStock}
              write={count => (count === UNCOUNTED ? '' : String(count))}
              onChange={next => onEdit(at, 'stock', next)}
            />
          </Cell>
          <Cell caption="SKU" minWidth={80}>
            <Figure
              label={t`Your code for ${label}`}
              placeholder="—"
              autoCapitalize="characters"
              autoCorrect={false}
              maxLength={LONGEST_SKU}
              value={sku}
              read={String}
              write={String}
              onChange={next => onEdit(at, 'sku', next)}
            />
          </Cell>
        </View>
      </InSurface.Provider>
    </View>
  )
}

/**
 * The caption is hidden from screen readers, because the field below has a fuller label of its
 * own, such as the price of a certain variant.
 */
function Cell(props: {caption: string; minWidth: number; children: ReactNode}) {
  const {atoms} = useTheme()
  return (
    <View style={[a.flex_1, a.gap_2xs, {minWidth: props.minWidth}]}>
      <Text
        aria-hidden
        importantForAccessibility="no"
        style={[a.text_xs, a.font_medium, a.px_2xs, atoms.text_contrast_medium]}
      >
        {props.caption}
      </Text>
      {props.children}
    </View>
  )
}

/**
 * Other input props pass through to the field. `chrome` is left out because it is fixed here,
 * while a `maxLength` from the caller replaces the default of `LONGEST_PRICE`, as the SKU field
 * does.
 */
interface FigureProps<Value>
  extends Omit<TextField.InputProps, 'value' | 'onChange' | 'onChangeText' | 'chrome'> {
  value: Value
  /**
   * The result is compared with `value` by `===`, so it has to be a plain value that equals
   * itself. With a fresh object or NaN the typed text would never be shown.
   */
  read: (typed: string) => Value
  write: (value: Value) => string
  onChange: (value: Value) => void
}

/** A small field that keeps what is typed as it was typed, and hands on what it means. */
function Figure<Value>({value, read, write, onChange, ...field}: FigureProps<Value>) {
  // The text shows as long as it still means `value`. If `read` takes "12." as 12 and the parent
  // sends 12 back, the point stays and the seller can go on to "12.5". If `value` turns into 15
  // from outside, the two no longer agree and `write(15)` is shown instead.
  const [typed, setTyped] = useState(() => write(value))
  return (
    <TextField.Root style={a.px_sm}>
      <TextField.Input
        maxLength={LONGEST_PRICE}
        {...field}
        chrome="kit"
        value={read(typed) === value ? typed : write(value)}
        onChangeText={text => {
          setTyped(text)
          onChange(read(text))
        }}
        style={styles.input}
      />
    </TextField.Root>
  )
}

/**
 * Digits of equal width keep the figures from shifting while they are typed.
 */
const styles = StyleSheet.create({
  card: {borderRadius: RADIUS.surface},
  input: {minHeight: 40, fontVariant: ['tabular-nums']},
})
