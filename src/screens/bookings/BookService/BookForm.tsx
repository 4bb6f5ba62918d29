import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import {SellerRow} from '@/components/bookings/service/SellerRow'
import {useReach} from '@/components/bookings/service/useReach'
import {Still} from '@/components/forms/Still'
import * as Layout from '@/components/Layout'
import {QuotePhotoPicker} from '@/components/quotes/QuotePhotoPicker'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isByQuoteOnly} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {useSellerProfile} from '@/state/bookings/queries/services/seller'
import {Asked} from './Asked'
import {Booked} from './Booked'
import {BookFoot} from './BookFoot'
import {Contact} from './Contact'
import {Place, Vehicle} from './Details'
import {FormPart} from './FormPart'
import {Summary} from './Summary'
import {type Form, useBookForm} from './useBookForm'
import {When} from './When'
import {People, WithWhom} from './Who'

const TALL = {minHeight: 108}

interface Props {
  service: Service
  /** A day that was chosen before. */
  date?: string
}

/** Everything that is entered for a booking, from the day to the note, and what came of it. */
export function BookForm({service, date}: Props) {
  const form = useBookForm(service, date)
  const profile = useSellerProfile(service.sellerDid)
  const {archetype, draft, page, isQuote, confirmation, request} = form
  if (confirmation) return <Booked confirmation={confirmation} service={service} />
  if (request) return <Asked request={request} />
  return (
    <>
      <Layout.KeyboardAwareContent
        ref={page as never}
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, {paddingBottom: 32}]}
      >
        <Still isOn={form.isSending} style={[a.pt_sm, a.gap_2xl]}>
          <Summary service={service} archetype={archetype} />
          <SellerRow service={service} profile={profile} />
          {isQuote && <Need form={form} />}
          <When form={form} />
          <WithWhom form={form} />
          <People form={form} />
          <ContactPart form={form} />
          {archetype.serviceMode === 'at_customer' && <PlacePart form={form} />}
          <Extras form={form} />
          <OtherWay form={form} />
        </Still>
      </Layout.KeyboardAwareContent>
      <BookFoot
        service={service}
        archetype={archetype}
        draft={draft}
        isQuote={isQuote}
        isBusy={form.isBusy}
        paidHold={form.paidHold}
        onPress={form.send}
      />
    </>
  )
}

function ContactPart({form: {draft, errors, change, at}}: {form: Form}) {
  const {t} = useLingui()
  return (
    <FormPart title={t`Your contact`} onLayout={at('contact')}>
      <Contact draft={draft} errors={errors} change={change} />
    </FormPart>
  )
}

function PlacePart({form: {service, draft, errors, change, at}}: {form: Form}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reach = useReach(service)
  return (
    <FormPart title={t`Where?`} onLayout={at('address')}>
      {reach && (
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{reach}</Text>
      )}
      <Place draft={draft} errors={errors} change={change} />
    </FormPart>
  )
}

/** What the seller needs to name a price. */
function Need({form: {draft, errors, change, at, isBusy}}: {form: Form}) {
  const {t} = useLingui()
  return (
    <FormPart title={t`What do you need?`} onLayout={at('description')}>
      <Field
        testID="quoteDescription"
        label={t`Tell the seller about it`}
        value={draft.description}
        isNamedAbove
        onChangeText={description => change({description})}
        error={errors.description && t(errors.description)}
        multiline
        style={TALL}
      />
      <QuotePhotoPicker
        drafts={draft.photos}
        onChange={photos => change({photos})}
        disabled={isBusy}
      />
    </FormPart>
  )
}

/** What this service asks for, and a word of one's own. */
function Extras({form: {archetype, draft, errors, change, isQuote}}: {form: Form}) {
  const {t} = useLingui()
  const {intake} = archetype
  return (
    <>
      {intake.includes('vehicle') && (
        <FormPart title={t`Your vehicle`} optional>
          <Vehicle draft={draft} errors={errors} change={change} />
        </FormPart>
      )}
      {intake.includes('meeting_spot') && (
        <FormPart title={t`Where will you meet?`} optional>
          <Field
            label={t`Hotel, station, corner`}
            value={draft.meetingSpot}
            isNamedAbove
            onChangeText={meetingSpot => change({meetingSpot})}
          />
        </FormPart>
      )}
      {!isQuote && (
        <FormPart title={t`Note`} optional>
          <Field
            testID="bookNote"
            label={t`What the seller should know`}
            value={draft.note}
            isNamedAbove
            onChangeText={note => change({note})}
            multiline
            style={TALL}
          />
        </FormPart>
      )}
    </>
  )
}

/** From booking to asking for a price, and back, where the seller takes both. */
function OtherWay({form: {service, archetype, isQuote, setQuote}}: {form: Form}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const words = isQuote ? t`Book at the usual price` : t`Ask for a price`
  return (
    <>
      {archetype.quotesEnabled && !isByQuoteOnly(service) && (
        <Button label={words} color="secondary" size="large" onPress={() => setQuote(!isQuote)}>
          <ButtonText>{words}</ButtonText>
        </Button>
      )}
      {isQuote && (
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {t`Asking costs nothing. You see the price before you say yes.`}
        </Text>
      )}
    </>
  )
}
