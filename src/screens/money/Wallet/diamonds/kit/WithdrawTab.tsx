/*
 * Takes a number of diamonds and turns it into a payout request. The balance gives the terms, the
 * saved settings give the destination, and the typed text is checked against the terms on each
 * render, so the helper line and the button work from the same result. Pressing the button checks
 * the method, then the amount, then asks for consent, and after that sends. The text itself
 * belongs to the parent and is cleared here after a success.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText} from '@/components/Button/Button'
import {Still} from '@/components/forms/Still'
import {LoadError} from '@/components/List/LoadError'
import {Field} from '@/components/studio-kit/Field'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {readDiamonds, refusalOf, termsOf, worthOf} from '@/lib/money/diamond-payout'
import {
  usePayoutBalanceQuery,
  usePayoutSettingsQuery,
  useRequestPayoutMutation,
} from '@/state/money/queries/wallet/diamonds'
import {askFirst} from '@/state/shell/ask-first'
import {useTellDone} from '@/state/shell/tell-done'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useDiamondsText, useRefusalWords, useUsd} from './words'

interface Props {
  amount: string
  onAmount: (text: string) => void
}

/** Asks how many diamonds are to be paid out, and sends the request. */
export function WithdrawTab({amount, onAmount}: Props) {
  const {t} = useLingui()
  const balance = usePayoutBalanceQuery()
  const saved = usePayoutSettingsQuery()
  const {mutateAsync: request} = useRequestPayoutMutation()
  const {isBusy, once} = useOnce({of: 'diamonds'})
  const tellDone = useTellDone()
  const {fail} = useTellFailure(words => Alert.alert(t`That did not work`, words))
  const usd = useUsd()
  const diamondsText = useDiamondsText()
  // Worked out before the loading checks, even while balance.data is undefined, because
  // useRefusalWords is a hook that needs the terms and hooks must run before any early return.
  const terms = termsOf(balance.data)
  const refusalWords = useRefusalWords(terms)

  // Holds the queries that have no data yet. One that failed and is idle is enough to show the
  // error, and retrying refetches just those still without data.
  const missing = [balance, saved].filter(({data}) => data === undefined)
  if (missing.some(({isError, isFetching}) => isError && !isFetching)) {
    return (
      <LoadError
        variant="row"
        sentence={t`Your diamonds could not be loaded`}
        onRetry={() => {
          for (const {refetch} of missing) void refetch()
        }}
      />
    )
  }
  // Past this point both queries have data, though the settings within may still be absent.
  if (missing.length) return <Loading rows={2} />

  const typed = readDiamonds(amount)
  const available = diamondsText(terms.available)
  const refusal = refusalOf(typed, terms)
  // Empty while nothing valid is typed; the helper line then shows the available diamonds in place
  // of the worth.
  const worth = typed && !refusal ? usd(worthOf(typed, terms)) : ''
  const withdraw = async () => {
    // Checked ahead of the amount, so someone without a payout method is told that first, whatever
    // was typed.
    const settings = saved.data?.settings
    if (!settings) {
      Alert.alert(
        t`Choose a payout method first`,
        t`Say under “Method” where your money should go.`,
      )
      return
    }
    if (typed === undefined || refusal) {
      // Anything but 'tooMany' is told as too little, which includes text that gave no number. An
      // empty field therefore leads to the sentence about the least that is paid out.
      const isTooFew = refusal !== 'tooMany'
      const title = isTooFew ? t`That is too little` : t`You don’t have that many`
      Alert.alert(title, refusalWords(isTooFew ? 'tooFew' : 'tooMany'))
      return
    }
    // These values belong to the render in which the button was pressed, so the question, the
    // request and the closing message speak of the same amount.
    const some = diamondsText(typed)
    const money = worth
    const method = settings.paymentMethod
    const isSure = await askFirst({
      title: t`Cash out ${some}?`,
      message: t`You get ${money} by ${method}.`,
      no: t`Cancel`,
      yes: t`Cash out`,
    })
    if (!isSure) return
    try {
      await request({diamondsAmount: typed, ...settings})
    } catch (error) {
      // Returning here keeps the typed amount for another try and skips the success message.
      return fail(error, textOf(error, t`Your request could not be sent. Please try again.`))
    }
    onAmount('')
    tellDone(t`Your request was sent`, t`You have asked for ${money}.`)
  }
  return (
    <View style={a.gap_lg}>
      <Still isOn={isBusy}>
        <Field
          label={t`Diamonds`}
          testID="payoutAmount"
          value={amount}
          onChangeText={onAmount}
          keyboardType="number-pad"
          placeholder="0"
          helper={worth ? t`You get ${worth}` : t`You have ${available}`}
        />
      </Still>
      <Button
        label={t`Cash out`}
        testID="payoutWithdraw"
        color="primary"
        size="large"
        disabled={isBusy}
        onPress={() => once(withdraw)}
      >
        <ButtonText>{isBusy ? t`One moment…` : t`Cash out`}</ButtonText>
      </Button>
    </View>
  )
}
