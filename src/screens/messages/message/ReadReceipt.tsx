import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import Svg, {Circle, Path} from 'react-native-svg'
import {useReading} from '@/components/kit/reading'
import {ACCENT, useTheme} from '@/components/theme'
import {useHasMirvakChat, useMirvakReadReceipts} from '@/state/messages/own/hooks'

type ReceiptStatus = 'sending' | 'delivered' | 'read'

const SIZES = {sm: 14}
const CHECK = 'M3.2 8.6l3 3 6.6-7'
const TWO_CHECKS = ['M1 8.6l3 3 6.6-7', 'M7.4 11l.6.6 6.6-7']

interface Props {
  status: ReceiptStatus
  size: keyof typeof SIZES
}

/** A ring on its way, a check once it is there, two blue ones when it was read. */
export function ReadReceipt({status, size}: Props) {
  const {t} = useLingui()
  const {text_contrast_low} = useTheme().atoms
  const label = {
    sending: t`Sending`,
    delivered: t({message: 'Delivered', context: 'Of a message'}),
    read: t({message: 'Read', context: 'Of a message'}),
  }[status]
  const line = {
    stroke: status === 'read' ? ACCENT : text_contrast_low.color,
    strokeWidth: 1.5,
    fill: 'none',
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
  } as const
  const edge = SIZES[size]
  return (
    <View accessible role="img" accessibilityLabel={label} testID={`receipt-${status}`}>
      <Svg width={edge} height={edge} viewBox="0 0 16 16">
        {status === 'sending' && <Circle cx={8} cy={8} r={5} {...line} />}
        {status === 'delivered' && <Path d={CHECK} {...line} />}
        {status === 'read' && TWO_CHECKS.map(d => <Path key={d} d={d} {...line} />)}
      </Svg>
    </View>
  )
}

interface IndicatorProps {
  messageId: string
  isPending: boolean
  isFailed: boolean
}

/** Only the own chat tells what became of a message. */
export function MirvakReadReceiptIndicator({messageId, isPending, isFailed}: IndicatorProps) {
  const hasReceipts = useHasMirvakChat()
  const {isRead} = useMirvakReadReceipts(messageId)
  const reading = useReading()
  if (!hasReceipts) return null
  const status = isPending || isFailed ? 'sending' : isRead ? 'read' : 'delivered'
  return (
    <View style={reading.marginStart(4)}>
      <ReadReceipt status={status} size="sm" />
    </View>
  )
}
