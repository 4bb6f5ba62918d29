/*
 * Asks the questions a seller goes through before a shop opens, one component for each, inside a
 * shared Page. What is typed or picked goes at once into the shared answers, and the fields draw
 * themselves from there. When a step is left, its onNext first saves and then returns the step to
 * go to, so the order of the questions is set here: what, name, items, prices, money, opening.
 * Prices are skipped when no item has a title. The items and prices lists belong together by
 * index.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOpenPrivately} from '@/components/open-link/useOpenPrivately'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {NAME_MAX} from '@/lib/business/limits'
import {parseTake} from '@/lib/business/take'
import {writePrice} from '@/lib/currency/currency'
import {effectiveCountry, isPlatformManualProfile} from '@/lib/money/card-settlement'
import {MAX_TITLE} from '@/lib/shop/limits'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {deriveListPrice} from '@/lib/trade/list-price'
import {usePersonCurrency} from '@/state/business/queries/currency'
import {
  answer,
  keptRows,
  STEPS,
  saveStep,
  useAnswers,
} from '@/state/business/seller-onboarding/progress'
import {openProcessor} from '@/state/money/open-processor'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useHomeCountry} from '@/state/shop/seller/home-country'
import {Option} from './Option'
import {Page} from './Page'
import {useTrades} from './words'

export function WhatStep() {
  const {t} = useLingui()
  const trades = useTrades()
  const {vertical} = useAnswers()
  return (
    <Page
      step={STEPS.what}
      title={t`What do you do?`}
      isReady={vertical !== ''}
      onNext={async () => {
        // The save is awaited before the next step is returned. If it throws, onNext rejects and
        // names no step to go to.
        await saveStep({step: STEPS.what, vertical})
        return STEPS.name
      }}
    >
      <View role="radiogroup" style={a.gap_sm}>
        {trades.map(({value, ...words}) => (
          <Option
            key={value}
            {...words}
            testID={`onboardingV2What-${value}`}
            isSelected={value === vertical}
            onPress={() => answer({vertical: value})}
          />
        ))}
      </View>
    </Page>
  )
}

export function NameStep() {
  const {t} = useLingui()
  const {shopName} = useAnswers()
  return (
    <Page
      step={STEPS.name}
      before={STEPS.what}
      title={t`What is your shop called?`}
      note={t`People see this name first. You can change it later.`}
      isReady={shopName.trim() !== ''}
      onNext={async () => {
        // The trim happens here and in the readiness check, but not while typing: the field is
        // drawn from the answer, so trimming there would swallow the space in "My shop" as soon as
        // it was typed.
        await saveStep({step: STEPS.name, shopName: shopName.trim()})
        return STEPS.items
      }}
    >
      <Field
        testID="onboardingV2Name"
        label={t`Name of the shop`}
        value={shopName}
        maxLength={NAME_MAX}
        autoFocus
        onChangeText={text => answer({shopName: text})}
      />
    </Page>
  )
}

/**
 * Gives a new list and leaves the old one untouched. It changes a slot that exists and never adds
 * one: with ['a', ''], index 1 and 'b' it gives ['a', 'b'], but with ['a'] and index 1 it gives
 * ['a'].
 */
const replaced = (list: readonly string[], at: number, text: string) =>
  list.map((one, index) => (index === at ? text : one))

export function ItemsStep() {
  const {t, i18n} = useLingui()
  const {items, hasSentRows} = useAnswers()
  // Blank fields drop out and the gaps close: ['Mug', ' ', 'Bowl'] becomes ['Mug', 'Bowl']. An
  // index in titles may therefore differ from the one in items, so it must not be used to look up
  // a price.
  const titles = items.map(item => item.trim()).filter(Boolean)
  return (
    <Page
      step={STEPS.items}
      before={STEPS.name}
      title={t`What do you offer?`}
      note={t`Up to three things to begin with. There is room for more later.`}
      go={titles.length ? undefined : t`Later`}
      onNext={async () => {
        // When the titles are all gone but hasSentRows is set, an empty product list is sent along
        // with the items. Otherwise this is false, and spreading false adds no key to the save.
        const taken = !titles.length && hasSentRows && {generatedProducts: []}
        await saveStep({step: STEPS.items, items: titles, ...taken})
        // Without anything to sell there is no price to ask for.
        return titles.length ? STEPS.prices : STEPS.money
      }}
    >
      {items.map((item, at) => {
        const place = i18n.number(at + 1)
        // The index is the key because the text changes with each letter. A key made from the text
        // would mount a new field while typing and lose the focus.
        return (
          <Field
            key={at}
            testID={`onboardingV2Item-${at}`}
            label={t`Thing ${place}`}
            optional={at > 0}
            value={item}
            maxLength={MAX_TITLE}
            onChangeText={text => answer({items: replaced(items, at, text)})}
          />
        )
      })}
    </Page>
  )
}

/** What the seller gets for each thing. Without every price, the things are left for later. */
export function PriceMomentScreen() {
  const {t} = useLingui()
  const currency = usePersonCurrency()
  const {items, prices, hasSentRows} = useAnswers()
  // Mapped and not filtered, so that takes[2] still belongs to items[2] and prices[2].
  const takes = prices.map(parseTake)
  const rows = keptRows(items, takes, currency)
  return (
    <Page
      step={STEPS.prices}
      before={STEPS.items}
      title={t`What do you want to get for it?`}
      go={rows ? undefined : t`Later`}
      onNext={async () => {
        // There are three outcomes: the rows when keptRows gives them, an empty list when there
        // are none but hasSentRows is set, and undefined otherwise. An empty list is truthy, so it
        // passes the check below and is sent, while undefined leaves the key out of the save.
        const generatedProducts = rows ?? (hasSentRows ? [] : undefined)
        await saveStep({step: STEPS.prices, ...(generatedProducts && {generatedProducts})})
        return STEPS.money
      }}
    >
      {items.map((item, at) =>
        item.trim() ? (
          <PriceField
            key={at}
            at={at}
            label={item.trim()}
            typed={prices[at] ?? ''}
            take={takes[at] ?? null}
            currency={currency}
            onChange={text => answer({prices: replaced(prices, at, text)})}
          />
        ) : null,
      )}
    </Page>
  )
}

/**
 * typed is the raw text of the field and take is the number read from it. They are passed
 * separately so that the field can keep text that gives no number.
 */
interface PriceProps {
  at: number
  label: string
  typed: string
  take: number | null
  currency: string
  onChange: (text: string) => void
}

/** Under the price stands how it was read. */
function PriceField({at, label, typed, take, currency, onChange}: PriceProps) {
  const {t} = useLingui()
  // An empty field is unanswered, not wrong. Both null and 0 count as no price, so text that reads
  // as either brings up the error.
  const isWrong = typed.trim() !== '' && !take
  // The 0 only fills in while there is no take. The helper that holds both amounts is left out
  // then, so it is not seen.
  const yours = writePrice(take ?? 0, currency)
  const paid = writePrice(deriveListPrice(take ?? 0, currency), currency)
  return (
    <Field
      testID={`onboardingV2Price-${at}`}
      label={label}
      prefix={currency}
      keyboardType="decimal-pad"
      maxLength={LONGEST_PRICE}
      value={typed}
      onChangeText={onChange}
      error={isWrong ? t`Enter a number above 0, such as 12.50.` : undefined}
      helper={take ? t`You get ${yours}. With the fee, people pay ${paid}.` : undefined}
    />
  )
}

/**
 * This is the value saved as paymentMethod. The option below and the check in onNext have to share
 * it, or picking card would not lead to the processor.
 */
const CARD = 'stripe'

export function MoneyStep() {
  const {t} = useLingui()
  const openPrivately = useOpenPrivately()
  const {data: store} = useOwnStoreQuery()
  const home = useHomeCountry(store)
  // The country found for the store goes before the home country, which only fills in when the
  // first is null or undefined.
  const sellerCountry = effectiveCountry(store) ?? home ?? undefined
  // sellerCountry comes after the spread so that it replaces a field of that name in the store.
  // While the store is undefined, the spread adds nothing and the country stands alone.
  const isByHand = isPlatformManualProfile({...store, sellerCountry})
  const {paymentMethod, items} = useAnswers()
  const options = [
    {
      value: 'cash',
      title: t`Cash`,
      subtext: t`People pay when they get it. Nothing to set up.`,
      recommended: true,
    },
    {
      value: CARD,
      title: t`Card`,
      subtext: isByHand
        ? t`People pay at once. We collect the money and send it on.`
        : t`People pay at once. The card processor asks who you are first.`,
    },
  ]
  // A failure ends here as a warning and is not thrown on, so onNext still reaches its last line
  // and the seller gets to the opening step.
  const askForCard = async () => {
    try {
      await openProcessor(openPrivately)
    } catch {
      Toast.show(t`The page of the card processor did not open. You can do it later under Money.`, {
        type: 'warning',
      })
    }
  }
  // The way back follows the same rule as the way here: without a titled item it leads to the
  // items, past the price question.
  return (
    <Page
      step={STEPS.money}
      before={items.some(item => item.trim()) ? STEPS.prices : STEPS.items}
      title={t`How do people pay you?`}
      go={t`Open the shop`}
      onNext={async isHere => {
        // Saved before the processor is opened, so the choice is kept even if that page fails to
        // open.
        await saveStep({step: STEPS.money, paymentMethod})
        // Cash never needs the processor, and neither does card when isByHand holds. A store that
        // has not loaded counts as not yet complete.
        const needsCard = paymentMethod === CARD && !isByHand && !store?.stripeOnboardingComplete
        // isHere is called after the save and not before it, because its answer can change during
        // that wait.
        if (needsCard && isHere()) await askForCard()
        return STEPS.opening
      }}
    >
      <View role="radiogroup" style={a.gap_sm}>
        {options.map(({value, ...words}) => (
          <Option
            key={value}
            {...words}
            testID={`onboardingV2MoneyOpt-${value}`}
            isSelected={value === paymentMethod}
            onPress={() => answer({paymentMethod: value})}
          />
        ))}
      </View>
    </Page>
  )
}
