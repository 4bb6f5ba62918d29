import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {type TextInputInstance, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {AddRow} from '@/components/controls/AddRow'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetChips, SheetEditor} from '@/components/MirvakSheet'
import {usePickPhoto} from '@/components/photos/usePickPhoto'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Field} from '@/components/studio-kit/Field'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {FoodItemInput} from '@/lib/food/api/bodies'
import type {FoodItem, FoodMenu} from '@/lib/food/api/records'
import {fromCents} from '@/lib/food/cents'
import {newGroup} from '@/lib/food/choice-groups'
import {type DishForm, type DishProblem, formOf, readDish} from '@/lib/food/dish-form'
import {LONGEST_DISH_DESCRIPTION, LONGEST_DISH_NAME, PREP_DIGITS} from '@/lib/food/limits'
import {inOrder} from '@/lib/food/menu-order'
import {listCents} from '@/lib/food/prices'
import {readAmount} from '@/lib/food/typed-figures'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {useEditDishMutation, useSureAddDishMutation} from '@/state/food/queries/menu'
import {useKitchenCurrency} from '@/state/food/useKitchenCurrency'
import {useOpenForm} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {GroupEditor} from './GroupEditor'
import type {FormProps} from './RenamePage'

/** A row that brings its own sides begins where the fields do. */
const BESIDE = {marginHorizontal: -a.px_lg.paddingLeft}

interface Props extends FormProps {
  /** None for a new one. */
  dish?: FoodItem
  /** Empty for a dish that stands in none. */
  sectionId: string
  menu?: FoodMenu
}

/** Writes a dish, a new one or one of the menu. */
export function DishEditor({dish, sectionId, menu, onDone}: Props) {
  const {t} = useLingui()
  const own = useKitchenCurrency()
  const currency = dish?.currency || own
  const [before] = useState(() => formOf(dish, currency, sectionId))
  const {form, change} = useOpenForm(`dish ${dish?.id ?? sectionId}`, before)
  const [problem, setProblem] = useState<DishProblem>()
  const set = (changed: Partial<DishForm>) => {
    change(changed)
    setProblem(undefined)
  }
  const {isBusy, error, save} = useSaveDish({dish, menu, currency, onDone})
  const isDirty = JSON.stringify(form) !== JSON.stringify(before)

  const title = useRef<TextInputInstance>(null)
  const price = useRef<TextInputInstance>(null)
  const photo = usePickPhoto(image => set({image}), [1, 1])

  const press = () => {
    if (photo.isBusy) return Toast.show(t`The photos are still on their way.`)
    const read = readDish(form, before, !dish, currency)
    if (!('input' in read)) {
      setProblem(read)
      // The field that is marked may have been scrolled away.
      if (read.is === 'fields') (read.title ? title : price).current?.focus()
      return
    }
    save(read.input, form.sectionId)
  }
  const wrong = problem?.is === 'fields' ? problem : undefined
  const take = readAmount(form.price.text, currency)
  const pays =
    typeof take === 'number' && take > 0 && fromCents(listCents(form.price, take, currency))
  const shown = pays && writePrice(pays, currency)
  const sections = inOrder(menu?.sections ?? [])
  const side = {paddingHorizontal: SHEET.SIDE}
  return (
    <SheetEditor
      title={dish ? t`Change the dish` : t`New dish`}
      dirty={isDirty}
      waits
      saving={isBusy}
      error={useProblemText(problem) ?? error}
      onSave={press}
      testID="saveDish"
    >
      <View style={[a.gap_md, side]}>
        <Photo {...photo} image={form.image} onRemove={() => set({image: null})} />
        <Field
          testID="dishTitle"
          inputRef={title}
          label={t`Name`}
          value={form.title}
          maxLength={LONGEST_DISH_NAME}
          error={wrong?.title ? t`Give the dish a name.` : undefined}
          onChangeText={title => set({title})}
        />
        <Field
          testID="dishPrice"
          inputRef={price}
          label={t`What you get for it`}
          prefix={currency}
          keyboardType="decimal-pad"
          maxLength={LONGEST_PRICE}
          value={form.price.text}
          helper={shown ? t`Buyers pay ${shown}` : undefined}
          error={wrong?.price ? t`Enter the price as a number.` : undefined}
          onChangeText={text => set({price: {...form.price, text}})}
        />
        <Field
          testID="dishDescription"
          label={t`Description`}
          optional
          multiline
          maxLength={LONGEST_DISH_DESCRIPTION}
          value={form.description}
          onChangeText={description => set({description})}
          style={{minHeight: 88}}
        />
        <Field
          testID="dishPrep"
          label={t`Minutes it takes`}
          optional
          keyboardType="number-pad"
          maxLength={PREP_DIGITS}
          value={form.prep}
          onChangeText={prep => set({prep})}
        />
      </View>
      {(sections.length > 1 || !sectionId) && (
        <SheetChips
          testID="dishSection"
          label={t`Section`}
          options={sections.map(({id, name}) => ({value: id, label: name}))}
          value={form.sectionId}
          onPick={id => set({sectionId: id})}
        />
      )}
      <View style={[a.gap_md, side]}>
        <SwitchRow
          name="dishAvailable"
          label={t`Buyers can order it`}
          value={form.available}
          onChange={available => set({available})}
        />
        <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
          {t`Choices`}
        </Text>
        {form.groups.map((group, at) => (
          <GroupEditor
            key={group.key}
            group={group}
            onChange={next => set({groups: form.groups.with(at, next)})}
            onRemove={() => set({groups: form.groups.toSpliced(at, 1)})}
          />
        ))}
        <View style={BESIDE}>
          <AddRow
            testID="addGroup"
            label={t`Add a choice`}
            hint={t`A size, a type of bread, something on top`}
            onPress={() => set({groups: [...form.groups, newGroup(form.groups)]})}
          />
        </View>
      </View>
    </SheetEditor>
  )
}

type Saving = Pick<Props, 'dish' | 'menu' | 'onDone'> & {currency: string}

function useSaveDish({dish, menu, currency, onDone}: Saving) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const add = useSureAddDishMutation(menu)
  const edit = useEditDishMutation()
  const {isBusy, error, send} = useSending()

  const save = (input: FoodItemInput, sectionId: string) => {
    playHaptic('Light')
    send(async () => {
      if (dish) await edit.mutateAsync({itemId: dish.id, input})
      else await add.mutateAsync({sectionId, input: {...input, currency}})
      playHaptic('Medium')
      Toast.show(dish ? t`The dish was changed` : t`The dish is on the menu`, {type: 'success'})
    }, onDone)
  }
  return {isBusy, error, save}
}

/** What is wrong, where no field can say it. */
function useProblemText(problem?: DishProblem): string | undefined {
  const {t} = useLingui()
  const name = problem && 'name' in problem ? problem.name : ''
  switch (problem?.is) {
    case 'prep':
      return t`Enter the minutes as a number, or leave them out.`
    case 'section':
      return t`Choose the section where it belongs.`
    case 'nameless':
      return t`Say what buyers choose, such as Size.`
    case 'empty':
      return t`“${name}” needs options to choose from.`
    case 'max':
      return t`“${name}”: enter a number of 1 or more for “At most”, or leave it empty.`
    case 'min':
      return t`“${name}”: “At least” must be 1 or more, and not above “At most”.`
    case 'few':
      return t`“${name}” asks for more options than it has.`
    case 'delta':
      return t`“${name}”: enter its price as a number.`
  }
}

interface PhotoProps extends ReturnType<typeof usePickPhoto> {
  image: string | null
  onRemove: () => void
}

function Photo({image, isBusy, pick, onRemove}: PhotoProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const small = {size: 'small', color: 'secondary', disabled: isBusy} as const
  return (
    <View style={[row, a.align_center, a.gap_md, a.pt_xs]}>
      <ProductThumb uri={image} size={88} icon={Pizza} />
      <View style={[a.flex_1, row, a.flex_wrap, a.gap_sm]}>
        <Button {...small} label={t`Choose a photo`} onPress={() => pick('library')}>
          <ButtonText>{isBusy ? t`One moment…` : t`Choose a photo`}</ButtonText>
        </Button>
        <Button {...small} label={t`Take a photo`} onPress={() => pick('camera')}>
          <ButtonText>{t`Take a photo`}</ButtonText>
        </Button>
        {image && (
          <Button {...small} variant="ghost" label={t`Remove the photo`} onPress={onRemove}>
            <ButtonText>{t`Remove`}</ButtonText>
          </Button>
        )}
      </View>
    </View>
  )
}
