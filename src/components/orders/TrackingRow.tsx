import {useLingui} from '@lingui/react/macro'
import {SquareBehindSquare4_Stroke2_Corner0_Rounded as Copy} from '@/components/icons/SquareBehindSquare4'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {Icon} from '@/components/studio-kit/Icon'
import {Row} from '@/components/studio-kit/Row'
import * as Toast from '@/components/Toast'
import {forceLTR} from '@/lib/strings/text'
import {copyText} from '@/platform/clipboard'

interface Props {
  number: string
  /** Who carries it, where that is known. */
  carrier?: string
}

/** The number by which a parcel can be followed. A tap copies it. */
export function TrackingRow({number, carrier}: Props) {
  const {t} = useLingui()
  const copy = async () => {
    await copyText(number)
    Toast.show(t`Copied`)
  }
  return (
    <Row
      testID="orderTracking"
      icon={MirvakBox}
      title={forceLTR(number)}
      subtitle={carrier || t`Tracking number`}
      accessibilityHint={t`Copies it`}
      trailing={<Icon icon={Copy} muted />}
      onPress={() => void copy()}
    />
  )
}
