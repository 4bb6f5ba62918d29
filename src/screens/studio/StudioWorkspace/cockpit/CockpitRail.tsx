/*
 * Draws a sideways row of three chips in the given direction. Two of them open a page through the
 * navigation, and the last one hands a ready, translated question to the caller for the assistant.
 * The figures come in as props, so nothing is loaded here.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {KitDirection} from '@/components/kit/direction'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {MetricChip} from './MetricChip'

interface Props {
  /** Asks the assistant. */
  onOpenChat: (text: string) => void
  /**
   * Finished text, with the currency already in it; without it the chip shows only its label.
   */
  revenueLabel?: string
  /**
   * Only a count above zero is shown: 3 becomes "3", while 0, which is also the default, leaves
   * the chip with its label alone.
   */
  ordersCount?: number
  isRTL?: boolean
}

/** The ways from the desk to what is asked most. */
export function CockpitRail({onOpenChat, revenueLabel, ordersCount = 0, isRTL = false}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <KitDirection rtl={isRTL}>
      <View testID="cockpitRail">
        <DraggableScrollView
          contentContainerStyle={{paddingHorizontal: 16, paddingVertical: 8, gap: 8}}
        >
          <MetricChip
            label={t`Orders`}
            value={ordersCount > 0 ? String(ordersCount) : undefined}
            isRTL={isRTL}
            onPress={() => navigation.push('OrdersCommand')}
          />
          <MetricChip
            label={t`This month`}
            value={revenueLabel}
            isRTL={isRTL}
            onPress={() => navigation.push('StorefrontAnalytics')}
          />
          <MetricChip
            testID="cockpitAsk"
            label={t`How is business?`}
            isRTL={isRTL}
            onPress={() => onOpenChat(t`How is my business doing, and what should I do next?`)}
          />
        </DraggableScrollView>
      </View>
    </KitDirection>
  )
}
