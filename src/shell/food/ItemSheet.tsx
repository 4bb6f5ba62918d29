import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SHEET,
  SheetButton,
  SheetField,
  SheetHead,
  SheetScroll,
} from '@/components/MirvakSheet'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {FoodItem, FoodModifierGroup} from '@/lib/food/api/records'
import {
  type BasketLine,
  lackingGroup,
  lineOf,
  offeredOf,
  togglePick,
  unitOf,
} from '@/lib/food/basket'
import {fromCents} from '@/lib/food/cents'
import {prepWords} from '@/lib/food/labels'
import {LONGEST_KITCHEN_NOTE} from '@/lib/food/limits'
import {groupPickBounds} from '@/lib/food/picks'
import {roundTo} from '@/lib/numbers/write'
import {useOpenState} from '@/state/kept-forms'
import {PickRow, PickTitle} from '../hub/picks'
import {useMoney} from './money'
import {Stepper} from './Stepper'

interface Props {
  /** The sheet stays with its last dish while it leaves. */
  dish: FoodItem | null
  isOpen: boolean
  /** The kitchen takes no orders, now or for later: its menu is there to be read. */
  isClosed: boolean
  onClose: () => void
  onAdd: (line: BasketLine) => void
}

/** A dish, and how one wants it. */
export function ItemSheet({dish, isOpen, isClosed, onClose, onAdd}: Props) {
  return (
    <MirvakSheet open={isOpen} onClose={onClose} label={dish?.title ?? ''} testID="hubEatItem">
      {dish && (
        <Choices
          key={dish.id}
          dish={dish}
          isClosed={isClosed}
          onAdd={line => {
            // A second tap on a sheet that is leaving adds nothing more.
            if (!isOpen) return
            onAdd(line)
            onClose()
          }}
        />
      )}
    </MirvakSheet>
  )
}

interface ChoicesProps {
  dish: FoodItem
  isClosed: boolean
  onAdd: (line: BasketLine) => void
}

function Choices({dish, isClosed, onAdd}: ChoicesProps) {
  const {t, i18n} = useLingui()
  const {muted} = useSheetTones()
  const {row} = useReading()
  const money = useMoney()
  const [ids, setIds] = useOpenState<string[]>(`dish ${dish.id}: choices`, [])
  const [note, setNote] = useOpenState(`dish ${dish.id}: note`, '')
  const [qty, setQty] = useOpenState(`dish ${dish.id}: how many`, 1)
  const {title, description, image, currency, modifier_groups: groups} = dish
  const prep = prepWords(dish, i18n)
  const lacking = lackingGroup(dish, ids)?.name
  const price = money(roundTo(unitOf(dish, ids) * qty), currency)
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          testID="hubEatAdd"
          tone="strong"
          label={isClosed ? t`Closed now` : lacking ? t`Choose: ${lacking}` : t`Add · ${price}`}
          hint={t`Puts it into your basket`}
          disabled={isClosed || !!lacking}
          onPress={() => onAdd(lineOf(dish, {ids, qty, note}))}
        />
      }
    >
      <SheetHead title={title} />
      <View style={[a.gap_lg, {paddingHorizontal: SHEET.SIDE}]}>
        {!!image && (
          <Image
            accessibilityIgnoresInvertColors
            source={image}
            contentFit="cover"
            style={styles.picture}
          />
        )}
        {!!description && (
          <Text emoji style={[a.text_md, a.leading_normal, {color: muted}]}>
            {description}
          </Text>
        )}
        {prep && <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{prep}</Text>}
        {groups.map(group => (
          <Group
            key={group.id}
            group={group}
            chosen={ids}
            price={cents => {
              const adds = money(fromCents(cents), currency)
              return cents > 0 ? `+ ${adds}` : cents ? adds : undefined
            }}
            onPick={id => setIds(togglePick(ids, group, id))}
          />
        ))}
        <View style={[row, a.align_center, a.justify_between]}>
          <Text style={[a.text_md, a.font_semi_bold]}>{t`How many`}</Text>
          <Stepper value={qty} name={title} onChange={setQty} />
        </View>
      </View>
      <SheetField
        testID="hubEatNote"
        label={t`For the kitchen`}
        placeholder={t`No onions, please`}
        value={note}
        maxLength={LONGEST_KITCHEN_NOTE}
        onChangeText={setNote}
      />
    </SheetScroll>
  )
}

/** How many of a group one takes. */
function useRule() {
  const {t} = useLingui()
  return (group: FoodModifierGroup) => {
    const {min, max} = groupPickBounds(group)
    const isBounded = Number.isFinite(max)
    if (min === 1 && max === 1) return t`choose one`
    if (min > 0 && min === max) return t`choose exactly ${min}`
    if (min > 0) return isBounded ? t`choose ${min} to ${max}` : t`choose at least ${min}`
    return isBounded ? t`choose up to ${max}` : t`optional`
  }
}

interface GroupProps {
  group: FoodModifierGroup
  chosen: readonly string[]
  price: (cents: number) => string | undefined
  onPick: (id: string) => void
}

function Group({group, chosen, price, onPick}: GroupProps) {
  const ruleOf = useRule()
  const {inLine} = useReading()
  const isOneOf = groupPickBounds(group).max === 1
  const options = offeredOf(group)
  if (!options.length) return null
  return (
    <View accessibilityRole={isOneOf ? 'radiogroup' : undefined}>
      <PickTitle flush label={inLine(group.name, ruleOf(group))} />
      {options.map(({id, name, price_delta_cents}) => (
        <PickRow
          key={id}
          testID={`hubEatPick-${id}`}
          label={name}
          value={price(price_delta_cents)}
          isChosen={chosen.includes(id)}
          isOneOf={isOneOf}
          // As many as one may have are taken: the others wait until one of them is put back.
          disabled={!chosen.includes(id) && !togglePick(chosen, group, id).includes(id)}
          onPress={() => onPick(id)}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  picture: {width: '100%', aspectRatio: 1.6, borderRadius: 18},
})
