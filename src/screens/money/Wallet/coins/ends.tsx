import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import Animated, {ZoomIn} from 'react-native-reanimated'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import {
  SheetButton,
  SheetFacts,
  SheetHead,
  SheetNoteText,
  SheetScroll,
} from '@/components/MirvakSheet'
import {atoms as a, useStatusColors} from '@/components/theme'
import {useWalletQuery} from '@/state/money/queries/wallet/wallet'

export function DonePage({coins, onClose}: {coins: number; onClose: () => void}) {
  const {t, i18n} = useLingui()
  const {data} = useWalletQuery()
  const {success} = useStatusColors()
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          tone="strong"
          testID="walletCoinsDone"
          label={t`Done`}
          hint={t`Closes the sheet`}
          onPress={onClose}
        />
      }
    >
      <SheetHead title={t`Your coins are here`} />
      <Animated.View entering={ZoomIn.duration(200)} style={[a.align_center, a.py_lg]}>
        <Check width={56} fill={success} />
      </Animated.View>
      <SheetFacts
        testID="walletCoinsDoneFacts"
        facts={[
          {label: t`Bought`, value: i18n.number(coins)},
          {label: t`You have now`, value: i18n.number(data?.coins ?? 0), strong: true},
        ]}
      />
    </SheetScroll>
  )
}

interface FailedProps {
  message: string
  onRetry: () => void
  /** The store had sold them all the same: who tries again would pay twice. */
  onArrived: (coins: number) => void
}

export function FailedPage({message, onRetry, onArrived}: FailedProps) {
  const {t} = useLingui()
  const coins = useWalletQuery().data?.coins
  const [before] = useState(coins)
  const arrived = (coins ?? 0) - (before ?? coins ?? 0)
  useEffect(() => {
    if (arrived > 0) onArrived(arrived)
  }, [arrived, onArrived])
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          testID="walletCoinsRetry"
          label={t`Try again`}
          hint={t`Goes back to the pack`}
          onPress={onRetry}
        />
      }
    >
      <SheetHead title={t`No coins yet`} />
      <SheetNoteText>{message}</SheetNoteText>
    </SheetScroll>
  )
}
