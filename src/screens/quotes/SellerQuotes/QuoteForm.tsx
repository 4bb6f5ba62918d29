import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {type TextInputInstance, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {customerOf} from '@/components/bookings/booking-row/details'
import {Calendar} from '@/components/bookings/pick-time/Calendar'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {SendButton} from '@/components/forms/buttons'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {Field} from '@/components/studio-kit/Field'
import {Pill} from '@/components/studio-kit/pills'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {formatBookingTime} from '@/lib/bookings/when'
import {resolveStoreCurrency, writePrice} from '@/lib/currency/currency'
import {localDateKey, shiftKey} from '@/lib/days'
import {textOf} from '@/lib/errors/texts'
import {writeNumber} from '@/lib/numbers/write'
import {readAmountCents} from '@/lib/quotes/amount'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {LONGEST_NOTE, START_DAYS_AHEAD, USUAL_VALID_DAYS} from '@/lib/quotes/limits'
import {
  askedFor,
  dayOf,
  type QuoteDraft,
  quoteFrom,
  startsOn,
  stayOf,
  usualStart,
  VALIDITIES,
} from '@/lib/quotes/offer'
import {quoteCustomerName} from '@/lib/quotes/quotes'
import {isolated} from '@/lib/strings/text'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {useSellerZone} from '@/state/bookings/queries/services/place-zone'
import {useCurrentDay} from '@/state/device/tick'
import {useOpenForm} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSureSendQuoteMutation} from '@/state/quotes/queries/quotes'
import {useBusyAt} from './useBusyAt'
import {useInstant, useWhenAsked} from './useWhen'

interface Props {
  control: Dialog.DialogControl
  request?: QuoteRequest
}

/** Where the seller names a price. What was typed stays until it is sent or thrown away. */
export const QuoteForm = ({control, request}: Props) => (
  <EditSheet control={control} testID="quoteForm">
    {request && <Form request={request} />}
  </EditSheet>
)

function draftFor(request: QuoteRequest, timeZone: string): QuoteDraft {
  const {quote, proposedAt, serviceCurrency} = request
  const isAhead = proposedAt && Date.parse(proposedAt) > Date.now()
  // A stay has its days, and no hour to propose.
  const day = stayOf(request) ? undefined : askedFor(request).day
  const isDayAhead = day && day >= localDateKey(new Date())
  return {
    amount: quote ? writeNumber(quote.amountCents / 100) : '',
    currency: quote?.currency ?? serviceCurrency ?? resolveStoreCurrency(),
    note: quote?.note ?? '',
    validDays: USUAL_VALID_DAYS,
    proposedAt: isAhead
      ? proposedAt
      : isDayAhead
        ? usualStart(day, undefined, timeZone)
        : undefined,
  }
}

type Problems = Extract<ReturnType<typeof quoteFrom>, {problems: object}>['problems']

function Form({request}: {request: QuoteRequest}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {textStart, row} = useReading()
  const {close} = Dialog.useDialogContext()
  const playHaptic = useHaptics()
  const send = useSureSendQuoteMutation()
  const {isBusy, once} = useOnce()
  const timeZone = useSellerZone({id: request.serviceId, sellerDid: request.sellerDid})
  const [before] = useState(() => draftFor(request, timeZone))
  const {form: draft, change: write} = useOpenForm(`quote ${request.id}`, before)
  useEditUnsaved(draft !== before, true, isBusy)
  const [problems, setProblems] = useState<Problems>({})
  const amountField = useRef<TextInputInstance>(null)
  const name = isolated(quoteCustomerName(request, i18n))
  const {amount, currency, note, validDays, proposedAt} = draft

  const change = (changes: Partial<QuoteDraft>) => {
    write(changes)
    setProblems({})
  }
  const submit = async () => {
    const read = quoteFrom(draft, request)
    setProblems('problems' in read ? read.problems : {})
    if ('problems' in read) {
      // It stands far above the button.
      if (read.problems.amount) amountField.current?.focus()
      return
    }
    playHaptic('Light')
    try {
      await send.mutateAsync({id: request.id, input: read.input})
      close(() => Toast.show(t`${name} has your price`, {type: 'success'}))
    } catch (error) {
      Toast.showError(error, textOf(error, t`The price could not be sent.`))
    }
  }

  const cents = readAmountCents(amount, currency)
  const price = cents && writePrice(cents / 100, currency)
  return (
    <Dialog.ScrollableInner label={t`Name a price`}>
      <View style={a.gap_xl}>
        <Still isOn={isBusy} style={a.gap_xl}>
          <View style={a.gap_xs}>
            <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, textStart]}>
              {t`Name a price`}
            </Text>
            <Text
              emoji
              numberOfLines={3}
              style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}
            >
              {request.description}
            </Text>
          </View>
          <Field
            testID="quoteAmount"
            inputRef={amountField}
            label={t`What ${name} pays`}
            placeholder={null}
            prefix={currency}
            keyboardType="decimal-pad"
            maxLength={LONGEST_PRICE}
            value={amount}
            onChangeText={text => change({amount: text})}
            helper={price ? t`${name} reads: ${price}` : undefined}
            error={problems.amount ? t`Enter an amount above 0.` : undefined}
          />
          <View>
            <TextField.LabelText>{t`Valid for`}</TextField.LabelText>
            <View style={[row, a.flex_wrap, a.gap_sm]}>
              {VALIDITIES.map(days => (
                <Pill
                  key={days}
                  label={t`${plural(days, {one: '# day', other: '# days'})}`}
                  selected={days === validDays}
                  onPress={() => change({validDays: days})}
                />
              ))}
            </View>
          </View>
          <Start
            request={request}
            proposedAt={proposedAt}
            problem={problems.time}
            onChange={at => change({proposedAt: at})}
          />
          <Field
            testID="quoteNote"
            optional
            multiline
            label={t`Note`}
            placeholder={t`What is included, how long it takes`}
            maxLength={LONGEST_NOTE}
            value={note}
            onChangeText={text => change({note: text})}
          />
        </Still>
        <SendButton
          testID="sendQuote"
          label={price ? t`Send ${price}` : t`Send the price`}
          isBusy={isBusy}
          onPress={() => once(submit)}
        />
      </View>
    </Dialog.ScrollableInner>
  )
}

interface StartProps {
  request: QuoteRequest
  proposedAt?: string
  problem?: 'missing' | 'past'
  onChange: (proposedAt: string | undefined) => void
}

/** When it would be: as the buyer asked, or at a time that the seller proposes. */
function Start({request, proposedAt, problem, onChange}: StartProps) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const {selfStart} = useReading()
  const whenAsked = useWhenAsked()
  const instant = useInstant()
  const {at} = askedFor(request)
  const isSettled = stayOf(request) !== undefined || (!!at && Date.parse(at) > Date.now())
  const [isPicking, setPicking] = useState(!isSettled)
  const asked = whenAsked(request)
  const today = useCurrentDay()
  const timeZone = useSellerZone({id: request.serviceId, sellerDid: request.sellerDid})
  const shownAt = stayOf(request) === undefined ? (proposedAt ?? at) : undefined
  const day = proposedAt && dayOf(proposedAt)
  const taken = useBusyAt(shownAt, request)
  const other = taken && 'quote' in taken ? isolated(quoteCustomerName(taken, i18n)) : ''
  const note = proposedAt
    ? instant(proposedAt)
    : asked && (isSettled ? t`${asked}, as asked` : t`Asked for: ${asked}`)
  return (
    <View style={a.gap_sm}>
      <View>
        <TextField.LabelText style={a.mb_2xs}>{t`When`}</TextField.LabelText>
        {!!note && <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>{note}</Text>}
        {shownAt && <PhonesClocks place={timeZone} at={[shownAt]} />}
        {taken && (
          <Text
            testID="quoteBusy"
            accessibilityLiveRegion="polite"
            style={[a.text_sm, a.leading_snug, {color: palette.negative_600}]}
          >
            {'quote' in taken
              ? t`You have offered this time to ${other}, too.`
              : t`Already booked at that time: ${customerOf(taken, i18n)}`}
          </Text>
        )}
      </View>
      {isPicking ? (
        <>
          <Calendar
            first={today}
            last={shiftKey(today, START_DAYS_AHEAD)}
            from={day}
            onPick={picked => onChange(usualStart(picked, undefined, timeZone))}
          />
          {day && (
            <View style={SIDEWAYS}>
              <SiblingPills
                key={day}
                accessibilityLabel={t`Time`}
                items={startsOn(day, timeZone).map(start => ({
                  key: start,
                  label: formatBookingTime(start, i18n.locale),
                }))}
                selectedKey={proposedAt}
                onSelect={onChange}
              />
            </View>
          )}
        </>
      ) : (
        stayOf(request) === undefined && (
          <Button
            label={t`Propose another time`}
            size="small"
            color="secondary"
            onPress={() => setPicking(true)}
            style={selfStart}
          >
            <ButtonText>{t`Propose another time`}</ButtonText>
          </Button>
        )
      )}
      {problem ? (
        <Text
          accessibilityLiveRegion="polite"
          style={[a.text_sm, a.leading_snug, {color: palette.negative_600}]}
        >
          {problem === 'missing' ? t`Choose a day and a time.` : t`This time has passed.`}
        </Text>
      ) : (
        isPicking &&
        !day && (
          <Text
            style={[a.text_sm, atoms.text_contrast_medium]}
          >{t`Choose a day, then a time.`}</Text>
        )
      )}
    </View>
  )
}

/** The row of times runs to the edges of the sheet. */
const SIDEWAYS = {marginHorizontal: -20}
