import {useLingui} from '@lingui/react/macro'
import {SheetButton, SheetHead, SheetNoteText, SheetScroll} from '@/components/MirvakSheet'
import {useUsd} from '@/screens/money/Wallet/diamonds/kit/words'

/** The request has arrived. */
export function SentPage({usd, onClose}: {usd: number; onClose: () => void}) {
  const {t} = useLingui()
  const money = useUsd()(usd)
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          tone="strong"
          testID="walletDiamondsSentDone"
          label={t`Done`}
          hint={t`Closes the sheet`}
          onPress={onClose}
        />
      }
    >
      <SheetHead title={t`Your request was sent`} />
      <SheetNoteText>{t`You have asked for ${money}. We will look at it first; until then you can cancel it.`}</SheetNoteText>
    </SheetScroll>
  )
}
