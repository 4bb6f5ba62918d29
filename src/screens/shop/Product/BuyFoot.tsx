import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {ExpressCheckoutSheet} from '@/components/orders/checkout/ExpressCheckoutSheet'
import {Foot} from '@/components/orders/checkout/Foot'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {chosenPayment, payWaysOf} from '@/lib/orders/payment'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useWriteToSeller} from '@/state/shop/useWriteToSeller'
import {useBuying} from './useBuying'

type Props = Parameters<typeof useBuying>[0] & {isWaiting: boolean}

/** The ways to have the product; for its seller, the way to change it. */
export function BuyFoot(props: Props) {
  const {id, sellerDid} = props.product
  const isOwn = useSession().currentAccount?.did === sellerDid
  return <Foot>{isOwn ? <EditButton productId={id} /> : <BuyButtons {...props} />}</Foot>
}

function BuyButtons({isWaiting, ...props}: Props) {
  const {isBusy, onBuy, onAdd, onOther, sheetControl} = useBuying(props)
  const isPayable = !!chosenPayment(payWaysOf(props.product, props.store))
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms, palette} = useTheme()
  const {write, isAwaited} = useWriteToSeller(props.product.sellerDid)
  const navigation = useNavigationDeduped()
  const {closed, isOwned} = props.wanted
  const why = closed ?? (isPayable ? undefined : t`The shop doesn’t take payments here yet.`)
  const link = [a.text_sm, a.leading_snug, a.font_semi_bold, {color: palette.primary_600}]
  return (
    <>
      {!!why && (
        <View style={a.gap_xs}>
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{why}</Text>
          {isOwned ? (
            <Text role="button" onPress={() => navigation.navigate('LibrarySaved')} style={link}>
              {t`Your shelf`}
            </Text>
          ) : (
            (write || isAwaited) && (
              <Text
                role="button"
                aria-hidden={isAwaited}
                onPress={write}
                style={[link, isAwaited && {opacity: 0}]}
              >
                {t`Write to the seller`}
              </Text>
            )
          )}
        </View>
      )}
      <View style={[row, a.gap_sm]}>
        <Button
          label={t`Add to the basket`}
          color="secondary"
          size="large"
          disabled={isBusy || isWaiting || !!closed}
          onPress={onAdd}
          style={a.flex_1}
        >
          <ButtonText>{t`Add`}</ButtonText>
        </Button>
        <Button
          testID="buyProduct"
          label={t`Buy`}
          color="primary"
          size="large"
          disabled={isBusy || isWaiting || !!why}
          onPress={onBuy}
          style={a.flex_1}
        >
          <ButtonText>{t`Buy`}</ButtonText>
        </Button>
        <ExpressCheckoutSheet control={sheetControl} onOther={onOther} />
      </View>
    </>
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
