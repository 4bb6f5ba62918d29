/*
 * Lists the variants of a listing and opens a sheet for a new one. `Variants` supplies the rows,
 * the loading error, `retry` and `change`; the list itself remembers just whether the sheet is
 * open. Edits, removals and additions take the same path: a whole new array is built and given to
 * `change`, and the rows that come back are drawn.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {LoadError} from '@/components/List/LoadError'
import {MirvakSheet} from '@/components/MirvakSheet'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {optionNames, type VariantRow} from '@/lib/shop/variants'
import type {Variants} from '@/state/shop/seller/useVariants'
import {AddVariant} from './AddVariant'
import {Variant} from './Variant'

interface Props {
  variants: Variants
  basePrice: string
  currency: string
}

/** The forms in which the thing can be had. */
export function VariantList({variants, basePrice, currency}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const [isAdding, setAdding] = useState(false)
  // `rows` is missing until loaded, and an empty array is something else: it counts as loaded, so
  // the button to add appears. Rows are looked at before `error`, so a failure doesn't hide those
  // already there.
  const {rows, error, retry, change} = variants
  return (
    <View style={a.gap_md}>
      <View style={a.gap_2xs}>
        <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>{t`Variants`}</Text>
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {rows?.length
            ? t`The price is what you get: buyers pay a little more. Without a price of its own, it costs what the listing costs. Without a stock, it never sells out.`
            : t`Sizes or colours that buyers choose from.`}
        </Text>
      </View>
      {rows ? (
        <Rows rows={rows} basePrice={basePrice} currency={currency} onChange={change} />
      ) : error ? (
        <LoadError variant="row" sentence={t`The variants could not be loaded.`} onRetry={retry} />
      ) : (
        <Loading rows={2} />
      )}
      {rows && (
        <Button
          label={t`Add a variant`}
          color="secondary"
          size="small"
          onPress={() => setAdding(true)}
        >
          <ButtonIcon icon={Plus} position="left" />
          <ButtonText>{t`Add a variant`}</ButtonText>
        </Button>
      )}
      <MirvakSheet open={isAdding} onClose={() => setAdding(false)} label={t`New variant`}>
        {isAdding && rows && (
          <AddVariant
            names={optionNames(rows)}
            rows={rows}
            onAdd={next => {
              // The sheet's content is mounted only while it is open, so the next variant starts
              // with empty fields.
              change(next)
              setAdding(false)
            }}
          />
        )}
      </MirvakSheet>
    </View>
  )
}

interface RowsProps extends Omit<Props, 'variants'> {
  rows: VariantRow[]
  onChange: (rows: VariantRow[]) => void
}

/**
 * A row without an `id` goes by its label, so two such rows must not share one. An index would not
 * do as a key: after the first row is removed, the second would take over the text that the first
 * had kept in its fields.
 */
const keyOf = ({id, label}: VariantRow) => id ?? label

/**
 * Builds new arrays and leaves the old rows as they are. Editing the stock at place 1 copies that
 * row with its new value, and the others keep their identity. `price` gathers the remaining props,
 * `basePrice` and `currency`.
 */
const Rows = ({rows, onChange, ...price}: RowsProps) =>
  rows.map((variant, at) => (
    <Variant
      key={keyOf(variant)}
      variant={variant}
      at={at}
      {...price}
      onEdit={(place, field, value) =>
        onChange(rows.map((row, i) => (i === place ? {...row, [field]: value} : row)))
      }
      onRemove={place => onChange(rows.filter((_, i) => i !== place))}
    />
  ))
