import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useIsOnItsWay} from '@/base/useOnce'
import {PickDeck} from '@/components/actions/pickers/PickDeck'
import {ActionConfirm} from '@/components/actions/stage/ActionConfirm'
import {CallRows} from '@/components/actions/stage/CallRows'
import {WorkingLine} from '@/components/actions/stage/WorkingLine'
import {Button, ButtonText} from '@/components/Button/Button'
import {Still} from '@/components/forms/Still'
import {BowlIcon as Bowl} from '@/components/icons/BowlIcon'
import {SHEET} from '@/components/MirvakSheet'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {money} from '@/components/trade/money'
import {isAsked} from '@/lib/actions/action'
import {dishKey} from '@/lib/food/dishes'
import {laterText} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import {isOnlySaid} from '@/state/actions/sentence/handed'
import {sentenceNow} from '@/state/actions/sentence/sentence-now'
import {type EatDish, useEatProposals, useRetryDishes} from '@/state/food/dishes'
import {useOpenMenu} from '@/state/food/useOpenMenu'
import {useOrderDish} from '@/state/food/useOrderDish'
import {editSlot, endAction, getAction} from '@/state/home/explore/action'
import {useRequireAuth} from '@/state/session'
import {type StageProps, useTellSending} from './useTellSending'

/** Up to three dishes for the sentence, and the way to have the one in sight. */
export function FoodStage({action, onSending}: StageProps) {
  const {t} = useLingui()
  const found = useEatProposals(action)
  const retry = useRetryDishes()
  const openMenu = useOpenMenu()
  const isOrdering = useIsOnItsWay('meal')
  useTellSending(isOrdering, onSending)
  const [index, setIndex] = useState(0)
  const from = action.slots.from?.value
  if (found.phase === 'looking' || (from && isOnlySaid(from))) {
    return <WorkingLine text={t`Looking for what is being cooked near you…`} working />
  }
  if (found.phase === 'missing') {
    return (
      <View style={a.gap_md}>
        {from && (
          <WorkingLine text={t`A meal is brought to a door. Say where exactly.`} working={false} />
        )}
        <ActionConfirm
          quiet
          testID="eatWhere"
          label={t`Choose where it is brought`}
          onConfirm={() => editSlot('from')}
        />
      </View>
    )
  }
  if (found.phase === 'none' && found.by) {
    const {by} = found
    const kitchen = isolated(by.name)
    return (
      <View style={a.gap_md} testID="eatInMenu">
        <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>{t`${kitchen} has it`}</Text>
        <Text
          style={[a.text_md, a.leading_snug]}
        >{t`You choose in the menu how you want it.`}</Text>
        <ActionConfirm quiet label={t`See the menu`} onConfirm={() => openMenu(by, action.slots)} />
      </View>
    )
  }
  if (found.phase === 'none' && found.failed) {
    return (
      <View style={a.gap_md}>
        <WorkingLine text={t`The kitchens could not be loaded.`} working={false} />
        <Button label={t`Try again`} color="secondary" size="large" onPress={retry}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    )
  }
  if (found.phase === 'none') {
    return (
      <View style={a.gap_lg} testID="eatNone">
        <Text style={[a.text_md, a.leading_snug]}>
          {found.kitchens
            ? t`Nothing like that was found. Try something else.`
            : action.slots.at?.value.iso
              ? t`No kitchen brings food there at that time.`
              : t`No kitchen brings food there right now.`}
        </Text>
        <CallRows at={from} kind="restaurant" title={t`Places to call`} />
      </View>
    )
  }
  if (isAsked(action, 'at')) {
    return (
      <ActionConfirm
        quiet
        testID="eatWhen"
        label={t`Choose when`}
        onConfirm={() => editSlot('at')}
      />
    )
  }
  const {dishes} = found
  const dish = dishes[Math.min(index, dishes.length - 1)]!
  return (
    <View style={a.gap_lg} testID="eatStage">
      <Still isOn={isOrdering} style={styles.deck}>
        <PickDeck
          picks={dishes.map(one => ({
            id: dishKey(one),
            picture: <DishPhoto dish={one} />,
            title: one.item.title,
            line: `${money(one.total, one.item.currency)}\n${isolated(one.store.name)}`,
          }))}
          shown={dishes.indexOf(dish)}
          onShow={setIndex}
        />
      </Still>
      <Order
        key={`${dishKey(dish)} ${dish.total} ${JSON.stringify(action.slots)}`}
        dish={dish}
        at={action.slots.at?.value.iso}
      />
    </View>
  )
}

function DishPhoto({dish: {item, store}}: {dish: EatDish}) {
  const {fill, muted} = useSheetTones()
  const photo = item.image ?? store.logo
  return (
    <View style={[a.flex_1, a.align_center, a.justify_center, {backgroundColor: fill}]}>
      {photo ? (
        <Image source={photo} contentFit="cover" style={StyleSheet.absoluteFill} />
      ) : (
        <Bowl size={32} style={{color: muted}} />
      )}
    </View>
  )
}

function Order({dish, at}: {dish: EatDish; at?: string}) {
  const {t, i18n} = useLingui()
  const requireAuth = useRequireAuth()
  const {orderDish, busy} = useOrderDish()
  const order = async () => {
    const sentence = sentenceNow('eat')
    if (!sentence) return
    await orderDish(sentence, dish)
    // The order is followed on the eat page, which lies in front by now.
    const now = getAction()
    if (now?.done && !now.inTab) endAction()
  }
  return (
    <View style={a.gap_sm}>
      {at && <PhonesClocks place={dish.store.place} at={[at]} />}
      <ActionConfirm
        testID="orderDish"
        label={t({message: 'Order', context: 'To have a meal brought'})}
        busy={busy}
        note={[laterText(i18n, at), t`Brought to you and paid in cash.`].filter(Boolean).join('\n')}
        gate={requireAuth}
        onConfirm={() => void order()}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  // The cards run from side to side of the screen.
  deck: {marginHorizontal: -SHEET.SIDE},
})
