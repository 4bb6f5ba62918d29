import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Clipboard_Stroke2_Corner2_Rounded as Copy} from '@/components/icons/Clipboard'
import {Pin_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {readingOf, useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SHEET,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  useSheetInk,
} from '@/components/MirvakSheet'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {copyText} from '@/platform/clipboard'
import type {RoomLine} from '@/state/live/lines'
import {useDeleteChatMessageMutation, usePinCommentMutation} from '@/state/live/queries/chat'
import {useIsLeading} from '@/state/live/useIsLeading'
import {useAuthor} from './useAuthor'

interface Props {
  /** Whose actions are shown; it may be gone while the sheet leaves. */
  line: RoomLine | undefined
  open: boolean
  streamId: string
  isOwn: boolean
  isHost: boolean
  onDropped: (id: string) => void
  onClose: () => void
}

/** What can be done with a line. */
export function LineSheet({line, open, onClose, ...rest}: Props) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={onClose} label={t`Comment`} testID="liveLineSheet">
      {line && <Actions line={line} onClose={onClose} {...rest} />}
    </MirvakSheet>
  )
}

type ActionsProps = Omit<Props, 'line' | 'open'> & {line: RoomLine}

function Actions({line, streamId, isOwn, isHost, onDropped, onClose}: ActionsProps) {
  const {t} = useLingui()
  const isLeading = useIsLeading(streamId, isHost)
  const {palette} = useTheme()
  const {once} = useOnce()
  const pin = usePinCommentMutation()
  const remove = useDeleteChatMessageMutation()
  const isSent = !line.isPending && !line.hasFailed
  const named = {streamId, messageId: line.id}
  const doing = (act: () => Promise<unknown>) => () =>
    once(async () => {
      onClose()
      try {
        await act()
      } catch (error) {
        Toast.showError(error)
      }
    })

  return (
    <SheetScroll fit>
      <SheetHead title={t`Comment`} />
      <Quote line={line} />
      <SheetGroup>
        <SheetRow
          icon={Copy}
          chevron={false}
          label={t`Copy`}
          onPress={doing(async () => {
            await copyText(line.text)
            Toast.show(t`Copied`)
          })}
        />
        {isLeading && isSent && (
          <SheetRow
            icon={Pin}
            chevron={false}
            label={t`Pin`}
            note={t`Everybody sees it above the chat.`}
            onPress={doing(() => pin.mutateAsync(named))}
          />
        )}
        {(isLeading || isOwn) && !line.isPending && (
          <SheetRow
            icon={Trash}
            tint={palette.negative_500}
            chevron={false}
            label={t`Delete`}
            onPress={doing(async () => {
              if (isSent) await remove.mutateAsync(named)
              onDropped(line.id)
            })}
          />
        )}
      </SheetGroup>
    </SheetScroll>
  )
}

/** The chat moves on: what is deleted or pinned can be another line than the one that a finger meant. */
function Quote({line: {did, text}}: {line: RoomLine}) {
  const {ink, quiet} = useSheetInk()
  const {name} = useAuthor(did)
  const {textStart} = useReading()
  const {typed} = readingOf(startsRightToLeft(text))
  return (
    <View testID="liveLineQuote" style={styles.quote}>
      <Text
        emoji
        numberOfLines={1}
        style={[a.text_sm, a.font_semi_bold, textStart, {color: quiet}]}
      >
        {name}
      </Text>
      <Text emoji numberOfLines={3} style={[styles.words, typed, textStart, {color: ink}]}>
        {text.replace(/\s+/g, ' ')}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  quote: {gap: 2, paddingHorizontal: SHEET.SIDE, paddingBottom: 12},
  words: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE},
})
