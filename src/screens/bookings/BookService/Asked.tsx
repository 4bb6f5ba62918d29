import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import * as Layout from '@/components/Layout'
import {Foot} from '@/components/orders/checkout/Foot'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'

/** The request has gone to the seller. */
export function Asked({request: {id}}: {request: QuoteRequest}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  return (
    <>
      <Layout.Content style={a.flex_1} contentContainerStyle={a.px_xl}>
        <View accessibilityLiveRegion="polite" style={[a.align_center, a.gap_sm, {paddingTop: 72}]}>
          <Check width={56} fill={success} />
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
            {t`Your request is on its way`}
          </Text>
          <Text style={[a.text_md, a.text_center, a.leading_snug, atoms.text_contrast_medium]}>
            {t`The seller answers with a price. You will find it under your quotes.`}
          </Text>
        </View>
      </Layout.Content>
      <Foot>
        <Button
          label={t`Your quotes`}
          color="primary"
          size="large"
          onPress={() => navigation.navigate('MyQuotes', {id})}
        >
          <ButtonText>{t`Your quotes`}</ButtonText>
        </Button>
      </Foot>
    </>
  )
}
