import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as ContextMenu from '@/components/ContextMenu'
import * as Dialog from '@/components/Dialog'
import {ErrorScreen} from '@/components/ErrorBoundary/ErrorScreen'
import {Clipboard_Stroke2_Corner2_Rounded as Clipboard} from '@/components/icons/Clipboard'
import {Reply} from '@/components/icons/Reply'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {ListFooter} from '@/components/List/ListFooter'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {LoadMoreRetryBtn} from '@/components/List/LoadMoreRetryBtn'
import {P, Text} from '@/components/Text/Text'
import * as Tooltip from '@/components/Tooltip'
import {ACCENT_RAMP, atoms as a} from '@/components/theme'
import {Group, useSay} from './pieces'

/** Tooltips, the menu of a held control, and what lists show when they have nothing else to show. */
export function Hints() {
  const say = useSay()
  return (
    <View>
      <Group title={say('Tooltips', 'التلميحات')}>
        <Hint position="bottom" label={say('Hint below', 'تلميح في الأسفل')} />
        <Hint position="top" label={say('Hint above', 'تلميح في الأعلى')} />
        <InSheet />
      </Group>
      <Group title={say('Hold a message', 'اضغط مطوّلًا على رسالة')}>
        <Message />
      </Group>
      <Group title={say('The end of a list', 'نهاية القائمة')}>
        <ListFooter isFetchingNextPage height={100} />
        <ListFooter error={new Error('Network request failed')} height={120} />
        <ListFooter showEndMessage height={100} />
        <LoadMoreRetryBtn label={say('Load more', 'عرض المزيد')} onPress={() => {}} />
      </Group>
      <Group title={say('Lists without items', 'قوائم فارغة')}>
        <View style={a.w_full}>
          <ListMaybePlaceholder isLoading />
          <ListMaybePlaceholder isError onRetry={() => {}} />
          <ListMaybePlaceholder emptyType="results" />
        </View>
      </Group>
      <ErrorScreen
        title={say('Something went wrong here', 'حدث خطأ هنا')}
        message={say('This part of the app had a problem.', 'واجه هذا الجزء من التطبيق مشكلة.')}
        details={'Error: no such room\n\nembedded · ?'}
      />
    </View>
  )
}

function Hint({position, label}: {position: 'top' | 'bottom'; label: string}) {
  const say = useSay()
  const [visible, setVisible] = useState(false)
  return (
    <Tooltip.Outer position={position} visible={visible} onVisibleChange={setVisible}>
      <Tooltip.Target>
        <Button label={label} color="secondary" size="small" onPress={() => setVisible(true)}>
          <ButtonText>{label}</ButtonText>
        </Button>
      </Tooltip.Target>
      <Tooltip.TextBubble>
        {say('Your orders moved here.', 'انتقلت طلباتك إلى هنا.')}
        {say('Press to see them.', 'اضغط لرؤيتها.')}
      </Tooltip.TextBubble>
    </Tooltip.Outer>
  )
}

function InSheet() {
  const say = useSay()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Button
        label={say('In a sheet', 'داخل ورقة')}
        color="secondary"
        size="small"
        onPress={() => control.open()}
      >
        <ButtonText>{say('In a sheet', 'داخل ورقة')}</ButtonText>
      </Button>
      <Dialog.Outer control={control} nativeOptions={{preventExpansion: true, minHeight: 300}}>
        <Dialog.Handle />
        <Tooltip.SheetCompatProvider>
          <Dialog.Inner>
            <View style={a.align_start}>
              <Hint position="bottom" label={say('Hint in the sheet', 'تلميح في الورقة')} />
            </View>
          </Dialog.Inner>
        </Tooltip.SheetCompatProvider>
      </Dialog.Outer>
    </>
  )
}

function Message() {
  const say = useSay()
  const [last, setLast] = useState('')
  return (
    <View style={a.w_full}>
      <ContextMenu.Root>
        <ContextMenu.Trigger label={say('Message', 'رسالة')} style={a.self_end}>
          <View
            style={[
              a.px_lg,
              a.py_md,
              {borderRadius: 20, backgroundColor: ACCENT_RAMP.primary_600, maxWidth: 260},
            ]}
          >
            <P style={{color: '#FFFFFF'}}>
              {say(
                'A table for two by the sea tomorrow at eight?',
                'طاولة لشخصين عند البحر غدًا في الثامنة؟',
              )}
            </P>
          </View>
        </ContextMenu.Trigger>
        <ContextMenu.Outer>
          <ContextMenu.Item label={say('Reply', 'رد')} onPress={() => setLast(say('Reply', 'رد'))}>
            <ContextMenu.ItemText>{say('Reply', 'رد')}</ContextMenu.ItemText>
            <ContextMenu.ItemIcon icon={Reply} />
          </ContextMenu.Item>
          <ContextMenu.Item label={say('Copy', 'نسخ')} disabled>
            <ContextMenu.ItemText>{say('Copy', 'نسخ')}</ContextMenu.ItemText>
            <ContextMenu.ItemIcon icon={Clipboard} />
          </ContextMenu.Item>
          <ContextMenu.Divider />
          <ContextMenu.Item
            label={say('Delete', 'حذف')}
            onPress={() => setLast(say('Delete', 'حذف'))}
          >
            <ContextMenu.ItemText>{say('Delete', 'حذف')}</ContextMenu.ItemText>
            <ContextMenu.ItemIcon icon={Trash} />
          </ContextMenu.Item>
        </ContextMenu.Outer>
      </ContextMenu.Root>
      <Text testID="last-action">{last}</Text>
    </View>
  )
}
