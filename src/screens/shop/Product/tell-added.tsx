import {Trans, useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'

/** The product's page has no other way to the basket. */
export const tellAdded = (onOpenBasket: () => void) =>
  Toast.show(<Added onOpenBasket={onOpenBasket} />, {type: 'success'})

function Added({onOpenBasket}: {onOpenBasket: () => void}) {
  const {t} = useLingui()
  return (
    <Toast.Outer>
      <Toast.Icon />
      <Toast.Text>{t`Added to your basket`}</Toast.Text>
      <Toast.Action label={t`Basket`} onPress={onOpenBasket}>
        <Trans>Basket</Trans>
      </Toast.Action>
    </Toast.Outer>
  )
}
