/*
 * Picks the foot of a product's page by comparing the reader's account with the seller's. The
 * seller gets a button to the edit screen; others get the two buying buttons. A reader who is
 * signed out has no did to match and so counts as a buyer.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {ExpressCheckoutSheet} from '@/components/checkout/ExpressCheckoutSheet'
import {Foot} from '@/components/checkout/Foot'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useBuying} from './useBuying'

/**
 * Follows whatever useBuying takes, so a new need of that hook shows up as a type error where this
 * foot is used.
 */
type Props = Parameters<typeof useBuying>[0] & {isWaiting: boolean}

/** The ways to have the product; for its seller, the way to change it. */
export function BuyFoot(props: Props) {
  const {id, sellerDid} = props.product
  const isOwn = useSession().currentAccount?.did === sellerDid
  return <Foot>{isOwn ? <EditButton productId={id} /> : <BuyButtons {...props} />}</Foot>
}

/**
 * isWaiting is split off here and only holds the buttons back. Being a component of its own, this
 * runs the buying hook for buyers alone.
 */
function BuyButtons({isWaiting, ...props}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {isBusy, onBuy, onAdd, sheetControl} = useBuying(props)
  return (
    <View style={[row, a.gap_sm]}>
      <Button
        label={t`Add to the basket`}
        color="secondary"
        size="large"
        disabled={isBusy || isWaiting}
        onPress={onAdd}
        style={a.flex_1}
      >
        <ButtonText>{t`Add`}</ButtonText>
      </Button>
      <Button
        label={t`Buy`}
        color="primary"
        size="large"
        disabled={isBusy || isWaiting}
        onPress={onBuy}
        style={a.flex_1}
      >
        <ButtonText>{t`Buy`}</ButtonText>
      </Button>
      <ExpressCheckoutSheet control={sheetControl} />
    </View>
  )
}

function EditButton({productId}: {productId: string}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <Button
      label={t`Edit`}
      color="secondary"
      size="large"
      onPress={() => navigation.navigate('EditProduct', {productId})}
    >
      <ButtonText>{t`Edit`}</ButtonText>
    </Button>
  )
}
