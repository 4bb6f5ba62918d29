import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Empty} from '@/components/notes/Empty'

export function EmptyCart() {
  const {t} = useLingui()
  const navigation = useNavigation()
  return (
    <Empty
      icon={Bag}
      sentence={t`Your basket is empty. What you add in the market will be kept here.`}
      action={{
        label: t`Go to the market`,
        primary: true,
        onPress: () => navigation.navigate('Market'),
      }}
      page
    />
  )
}
