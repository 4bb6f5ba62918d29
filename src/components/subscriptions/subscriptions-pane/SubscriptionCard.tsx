import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText, InSurface} from '@/components/Button/Button'
import {CreditCard_Stroke2_Corner0_Rounded as Card} from '@/components/icons/CreditCard'
import {Pause_Stroke2_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Stroke2_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {useOpenPrivately} from '@/components/open-link/useOpenPrivately'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import {atoms as a, STATUS_FILL, statusInk, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {ProductSubscription} from '@/lib/orders/api/subscriptions'
import {
  useSureCancelSubscriptionMutation,
  useSurePauseSubscriptionMutation,
  useSureResumeSubscriptionMutation,
  useSureUnpauseSubscriptionMutation,
} from '@/state/orders/queries/subscriptions'
import {askFirst} from '@/state/shell/ask-first'

const OTHER = '#9CA3AF'

const STATUSES = new Map<string, [label: MessageDescriptor, color: string]>([
  ['active', [msg({message: 'Running', context: 'A subscription'}), STATUS_FILL.success]],
  ['trialing', [msg`On trial`, STATUS_FILL.purple]],
  ['past_due', [msg`Payment overdue`, STATUS_FILL.warning]],
  ['cancelled', [msg({message: 'Cancelled', context: 'A subscription'}), STATUS_FILL.danger]],
  ['paused', [msg({message: 'Paused', context: 'A subscription'}), OTHER]],
])

const EVERY = new Map<string, (price: string) => MessageDescriptor>([
  ['week', price => msg`${price} every week`],
  ['month', price => msg`${price} every month`],
  ['year', price => msg`${price} every year`],
])

/** One thing that comes regularly: what, how often, when next, and how to change that. */
export function SubscriptionCard({subscription}: {subscription: ProductSubscription}) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const {atoms} = theme
  const reading = useReading()
  const {id, productTitle, productImage, sellerName} = subscription
  const {price, currency, interval = '', nextAt} = subscription
  const [label, color] = STATUSES.get(subscription.status) ?? [undefined, OTHER]
  const amount = price === undefined ? '' : writePrice(price, currency)
  const every = EVERY.get(interval)?.(amount)
  const isOff = subscription.status === 'cancelled' || subscription.status === 'paused'
  const day = !isOff && nextAt && i18n.date(nextAt, {day: 'numeric', month: 'short'})
  return (
    <View
      testID={`subscription-${id}`}
      style={[a.gap_md, a.p_md, a.curve_continuous, atoms.bg_contrast_25, CARD]}
    >
      <View style={[reading.row, a.gap_md]}>
        {productImage && (
          <Image source={productImage} contentFit="cover" style={[atoms.bg_contrast_100, THUMB]} />
        )}
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {productTitle || t`Subscription`}
          </Text>
          {!!sellerName && (
            <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
              {sellerName}
            </Text>
          )}
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {every && amount ? t(every) : amount}
          </Text>
          <View style={[reading.row, a.align_center, a.gap_xs]}>
            <View style={[a.rounded_full, DOT, {backgroundColor: statusInk(theme, color)}]} />
            <Text numberOfLines={1} style={[a.flex_1, a.text_sm]}>
              {label ? t(label) : subscription.status}
            </Text>
          </View>
          {day && <Text style={[a.text_sm, atoms.text_contrast_medium]}>{t`Next on ${day}`}</Text>}
        </View>
      </View>
      <InSurface.Provider value={true}>
        <Steps subscription={subscription} />
      </InSurface.Provider>
    </View>
  )
}

/** What can be done with it as it stands. */
function Steps({subscription: {id, status, productTitle}}: {subscription: ProductSubscription}) {
  const {t} = useLingui()
  const {row} = useReading()
  const openPrivately = useOpenPrivately()
  const openLate = useOpensLate()
  const pause = useSurePauseSubscriptionMutation()
  const unpause = useSureUnpauseSubscriptionMutation()
  const resume = useSureResumeSubscriptionMutation()
  const cancel = useSureCancelSubscriptionMutation()
  const {isBusy, once} = useOnce({rests: 600})

  const run = async ({mutateAsync}: typeof pause) => {
    try {
      const url = (await mutateAsync(id))?.url
      if (url) {
        const words = t`The payment page of your subscription is ready`
        void openLate(() => void openPrivately(url), words)
      }
    } catch (error) {
      Toast.showError(error)
    }
  }
  const askToCancel = async () => {
    const isWanted = await askFirst({
      title: t`Cancel this subscription?`,
      message: productTitle,
      no: t`Keep it`,
      yes: t`Cancel the subscription`,
      isDestructive: true,
    })
    if (isWanted) await run(cancel)
  }

  const step = (label: string, icon: typeof Play, act: typeof pause) => (
    <Button
      label={label}
      color="secondary"
      size="small"
      disabled={isBusy}
      onPress={() => once(() => run(act))}
    >
      <ButtonIcon icon={icon} position="left" />
      <ButtonText>{label}</ButtonText>
    </Button>
  )
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {status === 'active' && step(t({message: 'Pause', context: 'A subscription'}), Pause, pause)}
      {status === 'paused' && step(t`Resume`, Play, unpause)}
      {status === 'past_due' && step(t`Settle the payment`, Card, resume)}
      {status === 'cancelled' ? (
        step(t`Subscribe again`, Play, resume)
      ) : (
        <Button
          label={t`Cancel the subscription`}
          color="negative_subtle"
          size="small"
          disabled={isBusy}
          onPress={() => once(askToCancel)}
        >
          <ButtonText>{t`Cancel`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

const CARD = {borderRadius: RADIUS.surface}
const THUMB = {width: 64, height: 64, borderRadius: RADIUS.thumb}
const DOT = {width: 7, height: 7}
