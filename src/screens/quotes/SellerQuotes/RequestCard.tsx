import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonText, InSurface} from '@/components/Button/Button'
import {TimeElapsed} from '@/components/controls/TimeElapsed'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {QuotePhotoStrip} from '@/components/quotes/QuotePhotoStrip'
import {Status} from '@/components/studio-kit/Status'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {agreedOf} from '@/lib/orders/agreed'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {quoteCustomerName} from '@/lib/quotes/quotes'
import {soonText} from '@/lib/strings/dates'
import {useSellerQuoteStatus} from '@/state/quotes/useQuoteStatus'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {MetaLine} from './MetaLine'
import {useInstant, useWhenAsked} from './useWhen'

interface Props {
  request: QuoteRequest
  onQuote: (request: QuoteRequest) => void
  onDecline: (request: QuoteRequest) => void
}

const PHOTO = 72

/** What somebody needs, and the way to an answer. */
export function RequestCard(props: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {request} = props
  return (
    <View
      testID={`sellerQuote-${request.id}`}
      style={[a.gap_md, a.p_lg, a.curve_continuous, atoms.bg_contrast_25, CARD]}
    >
      <Customer request={request} />
      {!!request.description && (
        <Text emoji selectable style={[a.text_md, a.leading_snug]}>
          {request.description}
        </Text>
      )}
      {request.status !== 'cancelled' && (
        <QuotePhotoStrip
          photos={request.photos}
          size={PHOTO}
          photoLabel={t`Photo of the request`}
        />
      )}
      <Details request={request} />
      <InSurface.Provider value={true}>
        <Steps {...props} />
      </InSurface.Provider>
    </View>
  )
}

function Customer({request}: Pick<Props, 'request'>) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  const name = quoteCustomerName(request, i18n)
  const {customerDid, customerAvatar, serviceTitle, createdAt} = request
  const status = useSellerQuoteStatus(request)
  return (
    <View style={a.gap_xs}>
      <Pressable
        role="button"
        accessibilityHint={t`Opens the profile`}
        disabled={!customerDid}
        onPress={() => navigation.navigate('Profile', {name: customerDid})}
        style={({pressed}) => [row, a.gap_md, a.align_center, pressed && {opacity: 0.6}]}
      >
        <UserAvatar size={44} avatar={customerAvatar} name={name} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <View style={[row, a.align_center, a.gap_sm]}>
            <Text emoji numberOfLines={1} style={[a.flex_1, a.text_md, a.font_semi_bold]}>
              {name}
            </Text>
            <TimeElapsed timestamp={createdAt}>
              {({timeElapsed}) => (
                <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
                  {timeElapsed}
                </Text>
              )}
            </TimeElapsed>
          </View>
          <Text emoji numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
            {serviceTitle || t`Service`}
          </Text>
          <Status {...status} />
        </View>
      </Pressable>
    </View>
  )
}

function Details({request}: Pick<Props, 'request'>) {
  const {t, i18n} = useLingui()
  const whenAsked = useWhenAsked()
  const instant = useInstant()
  const {quote, proposedAt} = request
  const until = request.status === 'quoted' && quote?.validUntil && soonText(i18n, quote.validUntil)
  const lines: [label: string, value: string | false | null | undefined][] = [
    [t`When`, whenAsked(request)],
    ...agreedOf(request, i18n).map(({label, text}) => [label, text] as [string, string]),
    [t`Your price`, quote && writePrice(quote.amountCents / 100, quote.currency)],
    [t`Your time`, quote && proposedAt && instant(proposedAt)],
    [t`Valid until`, until],
    [t`Your note`, quote?.note],
    [t`Reason`, request.declineReason],
  ]
  const shown = lines.flatMap(([label, value]) => (value ? [{label, value}] : []))
  if (!shown.length) return null
  return (
    <View style={a.gap_xs}>
      {shown.map(line => (
        <MetaLine key={line.label} {...line} />
      ))}
    </View>
  )
}

function Steps({request, onQuote, onDecline}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {status} = request
  const words = {
    requested: t`Name a price`,
    quoted: t`Change the price`,
    expired: t`Name a new price`,
  }
  const label = status in words ? words[status as keyof typeof words] : undefined
  if (!label) return null
  return (
    <View style={[row, a.gap_sm]}>
      {status !== 'expired' && (
        <Button
          label={t`Decline`}
          color="secondary"
          size="large"
          onPress={() => onDecline(request)}
        >
          <ButtonText>{t`Decline`}</ButtonText>
        </Button>
      )}
      <Button
        label={label}
        color={status === 'requested' ? 'primary' : 'secondary'}
        size="large"
        onPress={() => onQuote(request)}
        style={a.flex_1}
      >
        <ButtonText>{label}</ButtonText>
      </Button>
    </View>
  )
}

const CARD = {borderRadius: RADIUS.surface}
