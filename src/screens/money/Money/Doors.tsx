import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import * as Dialog from '@/components/Dialog'
import {Clipboard_Stroke2_Corner2_Rounded as Orders} from '@/components/icons/Clipboard'
import {Coins_Stroke2_Corner0_Rounded as Coins} from '@/components/icons/Coins'
import {Gem_Stroke2_Corner0_Rounded as Gem} from '@/components/icons/Gem'
import {ShieldCheck_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/ShieldCheck'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {PayoutScreen} from '@/screens/money/Wallet/diamonds/kit/PayoutScreen'
import {useWalletQuery} from '@/state/money/queries/wallet/wallet'
import {openOrdersList} from '@/state/shell/navigation/orders-list'

/** The other pages about a seller's money. */
export function Doors() {
  const {t} = useLingui()
  const navigation = useNavigation()
  return (
    <>
      <Diamonds />
      <Surface>
        <Row
          testID="toPayouts"
          icon={Coins}
          title={t`Payouts`}
          subtitle={t`What was paid out to you, and what is on its way`}
          subtitleLines={2}
          chevron
          onPress={() => navigation.navigate('PayoutHistory')}
        />
        <Row
          icon={Wallet}
          title={t`Getting paid`}
          subtitle={t`Where your money goes`}
          subtitleLines={2}
          chevron
          onPress={() => navigation.navigate('GettingPaid')}
        />
        <Row
          icon={Shield}
          title={t`Confirm who you are`}
          chevron
          onPress={() => navigation.navigate('IdentityVerification')}
        />
        <Row icon={Orders} title={t`Your sales`} chevron onPress={openOrdersList} />
      </Surface>
    </>
  )
}

/** Gifts from live streams are money, too. */
function Diamonds() {
  const {t, i18n} = useLingui()
  const control = Dialog.useDialogControl()
  const {data} = useWalletQuery()
  const diamonds = data?.diamonds ?? 0
  return (
    <>
      {diamonds > 0 && (
        <Surface>
          <Row
            testID="toDiamonds"
            icon={Gem}
            title={t`Cash out your diamonds`}
            titleLines={2}
            value={i18n.number(diamonds)}
            chevron
            onPress={control.open}
          />
        </Surface>
      )}
      {/* It stays when the last diamond is cashed out in it. */}
      <PayoutScreen control={control} />
    </>
  )
}
