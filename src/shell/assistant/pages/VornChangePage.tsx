import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {
  SheetButton,
  SheetGroup,
  SheetNoteText,
  SheetRow,
  SheetScroll,
  useSheetHead,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import {isolated} from '@/lib/strings/text'
import type {PlusPageProps} from '@/shell/bottom-bar/plus/PlusPage'
import {Lead, useLeave, Waiting} from '@/shell/bottom-bar/plus/pieces'
import {useLedger, useUndoChange} from '@/state/assistant/memory'
import {useHaptics} from '@/state/preferences/useHaptics'
import {shortDate, useStatusWords} from './words'

/** One thing that the assistant changed: from what to what, and the way back. */
export function VornChangePage({route, isTop, back}: PlusPageProps) {
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  const statusWord = useStatusWords()
  const undoChange = useUndoChange()
  const {isBusy, once} = useOnce()
  const leave = useLeave({isTop, back})
  const {ledgerId = '', projectId} = route.name === 'vorn-change' ? route : {}
  const {data, error, refetch} = useLedger(projectId)
  const entry = data?.find(({id}) => id === ledgerId)
  useSheetHead(entry?.title ?? t`A change`)

  const undo = async () => {
    haptic('Light')
    try {
      await undoChange(ledgerId)
      Toast.show(statusWord('undone'), {type: 'success'})
      leave()
    } catch (failure) {
      Toast.showError(failure, textOf(failure, t`This could not be undone.`))
    }
  }
  if (!entry) {
    return (
      <SheetScroll>
        {data ? (
          <Lead isQuiet>{t`This change can’t be found any more.`}</Lead>
        ) : (
          <Waiting error={error} retry={() => void refetch()} />
        )}
      </SheetScroll>
    )
  }
  const {title, summary, status, createdAt, diff, canUndo} = entry
  const nothing = t({message: 'nothing', comment: 'As in: from nothing to 3'})
  return (
    <SheetScroll
      foot={
        canUndo && (
          <SheetButton
            tone="strong"
            testID="vornUndo"
            label={isBusy ? t`Undoing…` : t`Undo`}
            hint={t`Puts it back as it was before`}
            disabled={isBusy}
            onPress={() => once(undo)}
          />
        )
      }
    >
      <Lead>{summary || title}</Lead>
      <SheetNoteText>
        {[statusWord(status), shortDate(i18n, createdAt)].filter(Boolean).join(' · ')}
      </SheetNoteText>
      {diff.length > 0 && (
        <View style={{paddingTop: 12}}>
          <SheetGroup>
            {diff.map(({label, before, after}, at) => {
              const [from, to] = [before, after].map(text => isolated(text || nothing))
              return (
                <SheetRow
                  key={`${label}${at}`}
                  label={label}
                  note={t`From ${from} to ${to}`}
                  chevron={false}
                />
              )
            })}
          </SheetGroup>
        </View>
      )}
    </SheetScroll>
  )
}
