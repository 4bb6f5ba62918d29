import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isStripeAvailable} from '@/lib/money/card-key'
import {isCardSurfaceEnabled, isPlatformManualProfile} from '@/lib/money/card-settlement'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useUpdateStoreProfileMutation} from '@/state/shop/queries/store'

/** Nobody can buy a file from a shop that takes no cards: its seller learns that, and can change it here. */
export function CardsForFiles() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  const {data: store} = useOwnStoreQuery()
  const {mutateAsync: update} = useUpdateStoreProfileMutation()
  const [takesCards, choose] = useWanted(isCardSurfaceEnabled(store), cardPayEnabled =>
    update({cardPayEnabled}),
  )
  if (!isStripeAvailable || !store || takesCards) return null
  const isByHand = isPlatformManualProfile(store)
  return (
    <View testID="cardsForFiles" style={[alignStart, a.gap_sm]}>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {isByHand
          ? t`Files are paid by card, and your shop takes no cards yet.`
          : t`Files are paid by card, and your shop takes no cards yet. Money, “Getting paid” has what is missing.`}
      </Text>
      {isByHand && (
        <Button
          testID="takeCardsForFiles"
          label={t`Take cards`}
          color="secondary"
          size="small"
          onPress={() => void choose(true)}
        >
          <ButtonText>{t`Take cards`}</ButtonText>
        </Button>
      )}
    </View>
  )
}
