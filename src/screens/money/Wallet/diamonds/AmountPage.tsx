import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {
  SHEET,
  SheetButton,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import {Field} from '@/components/studio-kit/Field'
import {readDiamonds, refusalOf, termsOf, worthOf} from '@/lib/money/diamond-payout'
import {useMethodLine, useRefusalWords, useUsd} from '@/screens/money/Wallet/diamonds/kit/words'
import {
  usePayoutBalanceQuery,
  usePayoutHistoryQuery,
  usePayoutSettingsQuery,
} from '@/state/money/queries/wallet/diamonds'
import {Awaited} from './Awaited'

interface Props {
  amount: string
  onAmount: (text: string) => void
  onMethod: () => void
  onNext: (diamonds: number) => void
}

/** How many diamonds are to be paid out. */
export function AmountPage({amount, onAmount, onMethod, onNext}: Props) {
  const {t, i18n} = useLingui()
  const balance = usePayoutBalanceQuery()
  const saved = usePayoutSettingsQuery()
  // What was asked for before tells a new request from an old one, if an answer is lost.
  usePayoutHistoryQuery()
  const method = useMethodLine(saved.data?.settings)
  const usd = useUsd()
  const terms = termsOf(balance.data)
  const refusalWords = useRefusalWords(terms)
  const [error, setError] = useState('')

  const diamonds = readDiamonds(amount)
  const refusal = refusalOf(diamonds, terms)
  const worth = diamonds && !refusal ? usd(worthOf(diamonds, terms)) : ''
  const available = i18n.number(terms.available)
  const change = (text: string) => {
    onAmount(text)
    setError('')
  }
  const next = () => {
    if (refusal) setError(refusalWords(refusal))
    else onNext(diamonds!)
  }
  const isReady = !!balance.data && !!saved.data
  return (
    <SheetScroll
      fit
      foot={
        isReady &&
        (method ? (
          <SheetButton
            tone="strong"
            testID="walletDiamondsNext"
            label={t`Next`}
            hint={t`Shows the request before you send it`}
            onPress={next}
          />
        ) : (
          <SheetButton
            tone="strong"
            testID="walletDiamondsSetMethod"
            label={t`Choose where your money goes`}
            onPress={onMethod}
          />
        ))
      }
    >
      <SheetHead title={t`Cash out`} />
      <Awaited queries={[balance, saved]} failure={t`Your diamonds could not be loaded`}>
        <View style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 12}}>
          <Field
            label={t`Diamonds`}
            testID="walletDiamondsAmount"
            value={amount}
            onChangeText={change}
            keyboardType="number-pad"
            placeholder="0"
            action={{
              label: t({message: 'All', context: 'All of an amount of money'}),
              accessibilityHint: t`Takes all of your diamonds`,
              onPress: () => change(String(terms.available)),
            }}
            error={error}
            helper={worth ? t`You get ${worth}` : t`Up to ${available}`}
            returnKeyType="done"
            onSubmitEditing={method && next}
          />
        </View>
        {method ? (
          <SheetGroup>
            <SheetRow
              icon={Wallet}
              label={method.title}
              note={method.detail}
              hint={t`Changes where your money goes`}
              testID="walletDiamondsMethod"
              onPress={onMethod}
            />
          </SheetGroup>
        ) : (
          <SheetNoteText>{t`First say where your money should go.`}</SheetNoteText>
        )}
      </Awaited>
    </SheetScroll>
  )
}
