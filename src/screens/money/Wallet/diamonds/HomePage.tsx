import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {Gem_Stroke2_Corner0_Rounded as Gem} from '@/components/icons/Gem'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {useReading} from '@/components/kit/reading'
import {
  SheetButton,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
  useSheetInk,
} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {termsOf, worthOf} from '@/lib/money/diamond-payout'
import {useDiamondsText, useMethodLine, useUsd} from '@/screens/money/Wallet/diamonds/kit/words'
import {usePayoutBalanceQuery, usePayoutSettingsQuery} from '@/state/money/queries/wallet/diamonds'
import {Awaited} from './Awaited'

/** How many diamonds there are, and the ways to what can be done with them. */
export function HomePage({onGo}: {onGo: (page: 'amount' | 'method' | 'history') => void}) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {ink, quiet, mark} = useSheetInk()
  const balance = usePayoutBalanceQuery()
  const {data: saved} = usePayoutSettingsQuery()
  const usd = useUsd()
  const diamondsText = useDiamondsText()
  const method = useMethodLine(saved?.settings)

  const terms = termsOf(balance.data)
  const {available, least, leastUsd} = terms
  const worth = usd(worthOf(available, terms))
  const some = diamondsText(least)
  const money = usd(leastUsd)
  const isEnough = available >= least
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          tone="strong"
          testID="walletDiamondsCashOut"
          label={t`Cash out`}
          hint={t`Asks how many diamonds you want to turn into money`}
          disabled={!balance.data || !isEnough}
          onPress={() => onGo('amount')}
        />
      }
    >
      <SheetHead title={t`Your diamonds`} />
      <Awaited queries={[balance]} failure={t`Your diamonds could not be loaded`}>
        <View
          accessible
          accessibilityLabel={listed([diamondsText(available), t`Worth ${worth}`])}
          testID="walletDiamondsAvailable"
          style={[a.align_center, a.pt_sm, a.pb_lg, a.gap_2xs]}
        >
          <Gem size={32} style={{color: mark}} />
          <Text style={[a.text_4xl, a.font_bold, a.tabular, {color: ink}]}>
            {i18n.number(available)}
          </Text>
          <Text style={[a.text_md, a.tabular, {color: quiet}]}>{t`Worth ${worth}`}</Text>
        </View>
        {!isEnough && (
          <SheetNoteText>{t`You can cash out from ${some}, worth ${money}. They come with the gifts that people send you.`}</SheetNoteText>
        )}
      </Awaited>
      <SheetGroup>
        <SheetRow
          icon={Wallet}
          label={t`Payout method`}
          note={method && [method.title, method.detail].filter(Boolean).join(' · ')}
          hint={t`Says where your money goes`}
          testID="walletDiamondsMethod"
          onPress={() => onGo('method')}
        />
        <SheetRow
          icon={Clock}
          label={t`Earlier requests`}
          hint={t`Shows what you have asked for`}
          testID="walletDiamondsHistory"
          onPress={() => onGo('history')}
        />
      </SheetGroup>
    </SheetScroll>
  )
}
