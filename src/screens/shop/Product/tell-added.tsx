import {Trans, useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'

/** The product's page has no other way to the basket. `words` tell of what lay there before. */
export const tellAdded = (onOpenBasket: () => void, words?: string) =>
  Toast.show(<Added onOpenBasket={onOpenBasket} words={words} />, {
    type: words ? 'warning' : 'success',
    duration: words ? 8000 : undefined,
  })

function Added({onOpenBasket, words}: {onOpenBasket: () => void; words?: string}) {
  const {t} = useLingui()
  return (
    <Toast.Outer>
      <Toast.Icon />
      <Toast.Text>{words ?? t`Added to your basket`}</Toast.Text>
      <Toast.Action label={t`Basket`} onPress={onOpenBasket}>
        <Trans>Basket</Trans>
      </Toast.Action>
    </Toast.Outer>
  )
}
