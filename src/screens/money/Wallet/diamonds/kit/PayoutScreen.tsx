/*
 * Shows the cash-out dialog with three tabs: cashing out, earlier requests and the payout method.
 * The outer component supplies the dialog frame, and the inner one holds the chosen tab and the
 * typed amount. Tabs are mounted while chosen and unmounted on a switch, so what must survive a
 * switch has to live in the inner component.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {Trophy_Stroke2_Corner0_Rounded as Trophy} from '@/components/icons/Trophy'
import {useReading} from '@/components/kit/reading'
import {Icon} from '@/components/studio-kit/Icon'
import {PillButton} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {HistoryTab} from './HistoryTab'
import {SettingsTab} from './SettingsTab'
import {WithdrawTab} from './WithdrawTab'

/** Where diamonds are turned into money, outside the wallet. */
export function PayoutScreen({control}: {control: Dialog.DialogControl}) {
  const {t} = useLingui()
  return (
    <Dialog.Outer control={control} testID="payoutScreen">
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Cash out your diamonds`}>
        <PayoutContent />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

/**
 * These values are also used in the testID of the tab pills, such as payoutTab-history.
 */
type Tab = 'withdraw' | 'history' | 'settings'

/**
 * Holds the state apart from PayoutScreen, which just passes on the dialog control. The amount is
 * handed down to WithdrawTab, while text typed in SettingsTab but not saved is lost when its tab
 * is left.
 */
function PayoutContent() {
  const {t} = useLingui()
  const {row} = useReading()
  const [chosen, setChosen] = useState<Tab>('withdraw')
  /** It outlasts a visit to another tab. */
  const [amount, setAmount] = useState('')
  // The context tells translators which sense of a short word is meant, and keeps it apart from
  // the same word used elsewhere.
  const tabs: {tab: Tab; label: string}[] = [
    {tab: 'withdraw', label: t`Cash out`},
    {tab: 'history', label: t({message: 'Requests', context: 'For payouts'})},
    {tab: 'settings', label: t({message: 'Method', context: 'How one is paid'})},
  ]
  return (
    <View style={a.gap_lg}>
      <View style={[row, a.align_center, a.gap_sm]}>
        <Icon icon={Trophy} size="md" />
        <Text accessibilityRole="header" style={[a.flex_1, a.text_xl, a.font_bold]}>
          {t`Cash out your diamonds`}
        </Text>
      </View>
      <View role="tablist" style={[row, a.flex_wrap, a.gap_sm]}>
        {tabs.map(({tab, label}) => (
          <PillButton
            key={tab}
            role="tab"
            label={label}
            selected={tab === chosen}
            testID={`payoutTab-${tab}`}
            onPress={() => setChosen(tab)}
          />
        ))}
      </View>
      {chosen === 'withdraw' && <WithdrawTab amount={amount} onAmount={setAmount} />}
      {chosen === 'history' && <HistoryTab />}
      {chosen === 'settings' && <SettingsTab />}
    </View>
  )
}
