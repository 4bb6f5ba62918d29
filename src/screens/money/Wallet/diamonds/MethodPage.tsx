import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import {SHEET, SheetButton, SheetHead, SheetScroll, useSheetUnsaved} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import {MethodFields} from '@/screens/money/Wallet/diamonds/kit/MethodFields'
import {useMethodForm} from '@/screens/money/Wallet/diamonds/kit/useMethodForm'
import {useMissingWords} from '@/screens/money/Wallet/diamonds/kit/words'
import {Awaited} from './Awaited'

/** Where the money goes: to a PayPal account, or to a bank. */
export function MethodPage({isOpen, onSaved}: {isOpen: boolean; onSaved: () => void}) {
  const {t} = useLingui()
  const {query, form, isChanged, change, save} = useMethodForm()
  const {isBusy, once} = useOnce()
  // Such details are not kept on the phone.
  useSheetUnsaved(isChanged, false, isBusy)
  const isWatched = useIsHere(isOpen)
  const missingWords = useMissingWords()
  const [error, setError] = useState('')

  const keep = async () => {
    try {
      const missing = await save()
      if (missing) return setError(missingWords(missing))
    } catch (e) {
      const words = textOf(e, t`Your payout method could not be saved. Please try again.`)
      if (isWatched()) setError(words)
      else Toast.showError(e, words)
      return
    }
    if (isWatched()) onSaved()
    return PLACED
  }
  return (
    <SheetScroll
      fit
      foot={
        query.data !== undefined && (
          <SheetButton
            tone="strong"
            testID="walletDiamondsSaveMethod"
            label={isBusy ? t`Saving…` : t`Save`}
            disabled={isBusy}
            onPress={() => once(keep)}
          />
        )
      }
    >
      <SheetHead title={t`Payout method`} />
      <Awaited queries={[query]} failure={t`Your payout method could not be loaded`}>
        <View style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 12}}>
          <MethodFields
            form={form}
            error={error}
            onChange={more => {
              change(more)
              setError('')
            }}
          />
        </View>
      </Awaited>
    </SheetScroll>
  )
}
