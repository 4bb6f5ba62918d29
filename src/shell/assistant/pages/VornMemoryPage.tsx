import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {SheetButton, SheetNoteText, SheetScroll, useSheetHead} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import type {PlusPageProps} from '@/shell/bottom-bar/plus/PlusPage'
import {Lead, useLeave, Waiting} from '@/shell/bottom-bar/plus/pieces'
import {forgetFact, useMemory} from '@/state/assistant/memory'
import {useHaptics} from '@/state/preferences/useHaptics'
import {keyWords} from './words'

/** One thing that the assistant knows of the user. */
export function VornMemoryPage({route, isTop, back}: PlusPageProps) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {isBusy, once} = useOnce()
  const leave = useLeave({isTop, back})
  const mkey = route.name === 'vorn-memory' ? route.mkey : ''
  const {data, error, refetch} = useMemory()
  const item = data?.find(one => one.mkey === mkey)
  useSheetHead(keyWords(mkey))

  const forget = async () => {
    haptic('Light')
    try {
      await forgetFact(mkey)
      Toast.show(t`Forgotten`, {type: 'success'})
      leave()
    } catch (failure) {
      Toast.showError(failure, textOf(failure, t`This could not be forgotten.`))
    }
  }
  return (
    <SheetScroll
      foot={
        item && (
          <SheetButton
            testID="vornForget"
            label={isBusy ? t`Forgetting…` : t`Forget`}
            hint={t`The assistant won’t know it any more`}
            disabled={isBusy}
            onPress={() => once(forget)}
          />
        )
      }
    >
      {data ? (
        <Lead isQuiet={!item}>{item?.value ?? t`It doesn’t know this any more.`}</Lead>
      ) : (
        <Waiting error={error} retry={() => void refetch()} />
      )}
      {item && (
        <SheetNoteText>
          {item.source === 'user'
            ? t`You told it this.`
            : t`It learned this from your conversations.`}
        </SheetNoteText>
      )}
    </SheetScroll>
  )
}
