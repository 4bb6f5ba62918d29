import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type LayoutChangeEvent, View} from 'react-native'
import {useStore} from '@/base/store'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {AskForStreet} from '@/components/shop/AskForStreet'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {atoms as a} from '@/components/theme'
import type {PaymentMode} from '@/lib/bookings/api/services/record'
import {CAPACITY_DIGITS, DURATION_DIGITS, WINDOW_DIGITS} from '@/lib/bookings/limits'
import {
  AREAS,
  DURATIONS,
  formOfService,
  hasNoPrice,
  isFormFree,
  listPriceOf,
  type ServiceForm,
  type ServiceProblem,
  typedCount,
  typedWindow,
} from '@/lib/bookings/service-form'
import {writePrice} from '@/lib/currency/currency'
import {takesCards} from '@/lib/orders/payment'
import {MAX_TITLE} from '@/lib/shop/limits'
import {shopCurrencyOf} from '@/lib/shop/listings/rules'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {useFormatDuration} from '@/screens/bookings/Services/shape'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import type {ServiceEditor} from './editor'
import {Choice, Section, Written} from './pieces'

interface Props {
  editor: ServiceEditor
}

/** A letter redraws its own field. */
const useField = <Name extends keyof ServiceForm>({now}: ServiceEditor, name: Name) =>
  now.useValue(({form}) => form[name])
const useHas = ({now}: ServiceEditor, problem: ServiceProblem) =>
  now.useValue(({problems}) => problems.includes(problem))

interface FieldsProps extends Props {
  /** Tells where the part of the form lies in which a problem shows. */
  onPlace: (problem: ServiceProblem, y: number) => void
}

export function Fields({editor, onPlace}: FieldsProps) {
  const at = (problem: ServiceProblem) => (event: LayoutChangeEvent) =>
    onPlace(problem, event.nativeEvent.layout.y)
  return (
    <View>
      <Section onLayout={at('title')}>
        <Title editor={editor} />
        <Description editor={editor} />
      </Section>
      <Section separated onLayout={at('price')}>
        <Price editor={editor} />
        <Quotes editor={editor} />
      </Section>
      <Section separated onLayout={at('duration')}>
        <Unit editor={editor} />
        <Duration editor={editor} />
        <Capacity editor={editor} />
      </Section>
      <Section separated>
        <Mode editor={editor} />
      </Section>
      <Section separated>
        <Confirmation editor={editor} />
        <Who editor={editor} />
        <FreeWindow editor={editor} />
      </Section>
      <Section
        separated
        onLayout={event => {
          at('deposit')(event)
          at('noShowFee')(event)
        }}
      >
        <Payment editor={editor} />
      </Section>
      <Section separated>
        <Website editor={editor} />
      </Section>
    </View>
  )
}

function Title({editor}: Props) {
  const {t} = useLingui()
  return (
    <Written
      testID="serviceTitle"
      label={t`Title`}
      required
      value={useField(editor, 'title')}
      maxLength={MAX_TITLE}
      onChangeText={title => editor.change({title})}
      error={useHas(editor, 'title') ? t`Give it a title.` : undefined}
    />
  )
}

function Description({editor}: Props) {
  const {t} = useLingui()
  const isRoom = useField(editor, 'bookingUnit') === 'night'
  return (
    <Written
      testID="serviceDescription"
      label={t`Description`}
      optional
      multiline
      placeholder={
        isRoom
          ? t`What is there, what is included, the rules of the house`
          : t`What happens, what to bring, what is included`
      }
      value={useField(editor, 'description')}
      onChangeText={description => editor.change({description})}
      style={{minHeight: 104}}
    />
  )
}

function Price({editor}: Props) {
  const {t} = useLingui()
  const typed = useField(editor, 'price')
  const quotesEnabled = useField(editor, 'quotesEnabled')
  const currency = useField(editor, 'currency')
  const price = useStore(editor.now, ({form}) => listPriceOf(form, editor.service))
  const isFree = useStore(editor.now, ({form}) => isFormFree(form, editor.service))
  const isMissing = useHas(editor, 'price')
  const store = useStoreProfileQuery(editor.service.sellerDid)
  const shown = writePrice(price, currency)
  // A store that has chosen a currency sells in it; this service may have begun in another one.
  const before = formOfService(editor.service).currency
  const choices = [...new Set([before, shopCurrencyOf(store.data) ?? before])]
  return (
    <>
      <Written
        testID="servicePrice"
        label={t`What you get for it`}
        required={!quotesEnabled}
        before={currency}
        keyboardType="decimal-pad"
        maxLength={LONGEST_PRICE}
        value={typed}
        onChangeText={text => editor.change({price: text})}
        hint={
          price > 0
            ? t`Buyers pay ${shown}`
            : isFree
              ? t`It is free: people only book it.`
              : hasNoPrice({quotesEnabled, price: typed})
                ? t`Without a price, people write to you what they need, and you answer with one.`
                : t`Buyers pay a little more: the fee comes on top.`
        }
        error={
          isMissing
            ? t`Say what you want to get for it.`
            : typed.trim() && !price && !isFree
              ? t`This is not a price yet.`
              : undefined
        }
      />
      {choices.length > 1 && (
        <Choice
          label={t`Currency`}
          choices={choices.map(code => [code, code] as const)}
          chosen={currency}
          onChoose={code => editor.change({currency: code})}
        />
      )}
    </>
  )
}

function Quotes({editor}: Props) {
  const {t} = useLingui()
  return (
    <SwitchRow
      name="quotesEnabled"
      label={t`People can ask for a price`}
      description={t`For jobs that differ: a wall, a party, a repair.`}
      value={useField(editor, 'quotesEnabled')}
      onChange={quotesEnabled => editor.change({quotesEnabled})}
    />
  )
}

function Unit({editor}: Props) {
  const {t} = useLingui()
  return (
    <Choice
      label={t`How people book it`}
      choices={[
        ['slot', t`At a time`],
        ['day', t`By the day`],
        ['night', t`By the night`],
      ]}
      chosen={useField(editor, 'bookingUnit')}
      onChoose={bookingUnit => editor.change({bookingUnit})}
    />
  )
}

const CUSTOM = 0

function Duration({editor}: Props) {
  const isSlot = useField(editor, 'bookingUnit') === 'slot'
  const isMissing = useHas(editor, 'duration')
  // Whole days and nights have no length of their own. A missing one must be seen all the same.
  if (!isSlot && !isMissing) return null
  return (
    <>
      <Length editor={editor} isMissing={isMissing} />
      <Buffers editor={editor} />
    </>
  )
}

function Length({editor, isMissing}: Props & {isMissing: boolean}) {
  const {t} = useLingui()
  const formatDuration = useFormatDuration()
  const duration = useField(editor, 'durationMinutes')
  const isCustom = useField(editor, 'isCustomDuration')
  return (
    <>
      <Choice
        label={t`How long it takes`}
        required
        choices={[
          ...DURATIONS.map(one => [one, formatDuration(one)] as const),
          [CUSTOM, t({message: 'Other', context: 'Another duration'})],
        ]}
        chosen={isCustom ? CUSTOM : typedCount(duration)}
        onChoose={one =>
          editor.change(
            one === CUSTOM
              ? {isCustomDuration: true}
              : {isCustomDuration: false, durationMinutes: String(one)},
          )
        }
      />
      {isCustom && (
        <Written
          testID="serviceDuration"
          label={t`Duration in minutes`}
          keyboardType="number-pad"
          maxLength={DURATION_DIGITS}
          value={duration}
          onChangeText={durationMinutes => editor.change({durationMinutes})}
          error={isMissing ? t`Say how long it takes.` : undefined}
        />
      )}
    </>
  )
}

/** The time that is kept free around each booking. */
function Buffers({editor}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const before = useField(editor, 'bufferBeforeMinutes')
  const after = useField(editor, 'bufferAfterMinutes')
  const shared = {
    after: t({message: 'min', comment: 'Minutes, after a number'}),
    keyboardType: 'number-pad',
    maxLength: 4,
  } as const
  return (
    <View style={[row, a.gap_md, a.align_end]}>
      <View style={a.flex_1}>
        <Written
          {...shared}
          label={t`Break before`}
          value={before}
          onChangeText={bufferBeforeMinutes => editor.change({bufferBeforeMinutes})}
        />
      </View>
      <View style={a.flex_1}>
        <Written
          {...shared}
          label={t`Break after`}
          value={after}
          onChangeText={bufferAfterMinutes => editor.change({bufferAfterMinutes})}
        />
      </View>
    </View>
  )
}

function Capacity({editor}: Props) {
  const {t} = useLingui()
  const capacity = useField(editor, 'capacity')
  return (
    <Written
      testID="serviceCapacity"
      label={t`How many can come together`}
      keyboardType="number-pad"
      maxLength={CAPACITY_DIGITS}
      value={capacity}
      onChangeText={capacity => editor.change({capacity})}
      hint={typedCount(capacity) > 1 ? t`One booking has one price, however many come.` : undefined}
      onBlur={() =>
        editor.change({capacity: String(typedCount(editor.now.get().form.capacity) || 1)})
      }
    />
  )
}

const ANYWHERE = 0

function Mode({editor}: Props) {
  const {t, i18n} = useLingui()
  const mode = useField(editor, 'serviceMode')
  const street = useField(editor, 'street')
  const area = useField(editor, 'serviceAreaKm')
  const kept = formOfService(editor.service).serviceAreaKm
  const areas = [...new Set([...AREAS, ...(kept ? [kept] : [])])].sort((one, two) => one - two)
  return (
    <>
      <Choice
        label={t`Where it happens`}
        choices={[
          ['in_person', t`At your place`],
          ['at_customer', t`At the customer’s`],
          ['remote', t`By video`],
          ['phone', t`By phone`],
        ]}
        chosen={mode}
        onChoose={serviceMode => editor.change({serviceMode})}
      />
      {mode === 'in_person' && !editor.service.locationNote && (
        <AskForStreet
          projectId={editor.service.projectId ?? undefined}
          street={street}
          onChange={next => editor.change({street: next})}
        />
      )}
      {mode === 'at_customer' && (
        <Choice
          label={t`How far you come`}
          choices={[
            ...areas.map(km => {
              const distance = i18n.number(km)
              return [km, t`${distance} km`] as const
            }),
            [ANYWHERE, t`Anywhere`],
          ]}
          chosen={area ?? ANYWHERE}
          onChoose={km => editor.change({serviceAreaKm: km || null})}
        />
      )}
    </>
  )
}

function Confirmation({editor}: Props) {
  const {t} = useLingui()
  const isOn = useField(editor, 'isAutoConfirmed')
  return (
    <SwitchRow
      name="isAutoConfirmed"
      label={t`Confirm bookings automatically`}
      description={isOn ? t`A free time is booked at once.` : t`You answer each booking yourself.`}
      value={isOn}
      onChange={isAutoConfirmed => editor.change({isAutoConfirmed})}
    />
  )
}

function Who({editor}: Props) {
  const {t} = useLingui()
  return (
    <Choice
      label={t`Who takes care of it`}
      choices={[
        ['any_available', t`Whoever is free`],
        ['customer_choice', t`Customers choose`],
      ]}
      chosen={useField(editor, 'resourceSelection')}
      onChoose={resourceSelection => editor.change({resourceSelection})}
    />
  )
}

function FreeWindow({editor}: Props) {
  const {t} = useLingui()
  const hours = useField(editor, 'cancellationWindowHours')
  const before = formOfService(editor.service).cancellationWindowHours
  const count = typedCount(hours)
  return (
    <Written
      testID="serviceWindow"
      label={t`Free cancellation`}
      after={t({message: 'h', comment: 'Hours, after a number'})}
      keyboardType="number-pad"
      maxLength={WINDOW_DIGITS}
      value={hours}
      onChangeText={cancellationWindowHours => editor.change({cancellationWindowHours})}
      onBlur={() => {
        if (hours !== before) editor.change({cancellationWindowHours: String(typedWindow(hours))})
      }}
      hint={
        count
          ? t`${plural(count, {one: 'It ends an hour before the start.', other: 'It ends # hours before the start.'})}`
          : hours === before
            ? t`Nobody can cancel this service for free.`
            : undefined
      }
    />
  )
}

function Payment({editor}: Props) {
  const {t} = useLingui()
  const mode = useField(editor, 'paymentMode')
  const type = useField(editor, 'depositType')
  const value = useField(editor, 'depositValue')
  const currency = useField(editor, 'currency')
  const isWrong = useHas(editor, 'deposit')
  const isShare = type === 'percent'
  const store = useStoreProfileQuery(editor.service.sellerDid)
  const isOwn = useSession().currentAccount?.did === editor.service.sellerDid
  const navigation = useNavigationDeduped()
  const {selfStart} = useReading()
  // Until it takes cards, a shop can ask for none.
  const lacksCards = mode !== 'on_arrival' && !!store.data && !takesCards(store.data)
  const hints: Record<PaymentMode, string> = {
    full: t`The whole price is paid when booking.`,
    deposit: t`A part is paid when booking, the rest later.`,
    card_hold: t`The card is only charged if nobody comes.`,
    on_arrival: t`You are paid when you meet.`,
  }
  return (
    <>
      <Choice
        label={t`When people pay`}
        choices={[
          ['on_arrival', t`On arrival`],
          ['full', t`When booking`],
          ['deposit', t`A deposit`],
          ['card_hold', t`With a card as security`],
        ]}
        chosen={mode}
        onChoose={paymentMode => editor.change({paymentMode})}
        hint={
          lacksCards
            ? t`Your shop takes no cards yet. Until it does, people pay when you meet.`
            : hints[mode]
        }
      />
      {lacksCards && isOwn && (
        <Button
          label={t`Getting paid`}
          color="secondary"
          size="small"
          style={selfStart}
          onPress={() => navigation.navigate('GettingPaid')}
        >
          <ButtonText>{t`Getting paid`}</ButtonText>
        </Button>
      )}
      {mode === 'deposit' && (
        <>
          <Choice
            label={t`The deposit is`}
            choices={[
              ['percent', t`A share`],
              ['fixed', t`An amount`],
            ]}
            // Whatever is no share is an amount.
            chosen={isShare ? 'percent' : 'fixed'}
            onChoose={depositType => editor.change({depositType})}
          />
          <Written
            testID="serviceDeposit"
            label={t`Deposit`}
            required
            before={isShare ? undefined : currency}
            after={isShare ? '%' : undefined}
            keyboardType="decimal-pad"
            maxLength={LONGEST_PRICE}
            value={value}
            onChangeText={depositValue => editor.change({depositValue})}
            error={
              isWrong
                ? isShare
                  ? t`From 1 to 100%.`
                  : t`An amount above 0, and no more than the price.`
                : undefined
            }
          />
        </>
      )}
      {mode === 'card_hold' && <NoShowFee editor={editor} />}
    </>
  )
}

function NoShowFee({editor}: Props) {
  const {t} = useLingui()
  return (
    <Written
      testID="serviceNoShowFee"
      label={t`What it costs not to come`}
      required
      before={useField(editor, 'currency')}
      keyboardType="decimal-pad"
      maxLength={LONGEST_PRICE}
      value={useField(editor, 'noShowFee')}
      onChangeText={noShowFee => editor.change({noShowFee})}
      error={useHas(editor, 'noShowFee') ? t`Say what it costs.` : undefined}
    />
  )
}

function Website({editor}: Props) {
  const {t} = useLingui()
  const isOn = useField(editor, 'publishToWebsite')
  const metaTitle = useField(editor, 'metaTitle')
  const metaDescription = useField(editor, 'metaDescription')
  return (
    <>
      <SwitchRow
        name="publishToWebsite"
        label={t`Show it on your website`}
        value={isOn}
        onChange={publishToWebsite => editor.change({publishToWebsite})}
      />
      {isOn && (
        <>
          <Written
            label={t`Title for search engines`}
            optional
            value={metaTitle}
            onChangeText={text => editor.change({metaTitle: text})}
          />
          <Written
            label={t`Description for search engines`}
            optional
            multiline
            value={metaDescription}
            onChangeText={text => editor.change({metaDescription: text})}
          />
        </>
      )}
    </>
  )
}
