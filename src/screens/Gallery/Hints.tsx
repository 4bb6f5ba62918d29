/*
 * Puts tooltips, a context menu, list footers, list placeholders and an error screen on one page,
 * each forced into a given state by its props. Nothing is loaded: the errors and loading flags are
 * fixed, and the retry handlers are empty, so pressing them changes nothing here. The tooltips and
 * the message keep their own state, apart from the page.
 */
import {useLingui} from '@lingui/react/macro'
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
import {Section} from './Dialogs'

/** Tooltips, the menu of a held control, and what lists show when they have nothing else to show. */
export default function Hints() {
  // The placeholders below are wrapped in a full-width view because `Section` lays its children
  // out in a wrapping row; without it they would stand beside each other. The error details sit in
  // braces since a plain JSX attribute string would show `\n` as typed instead of breaking the
  // line.
  const {t} = useLingui()
  return (
    <View>
      <Section title={t`Tooltips`}>
        <Hint position="bottom" label={t`Hint below`} />
        <Hint position="top" label={t`Hint above`} />
        <InSheet />
      </Section>
      <Section title={t`Hold a message`}>
        <Message />
      </Section>
      <Section title={t`The end of a list`}>
        <ListFooter isFetchingNextPage height={100} />
        <ListFooter error={new Error('Network request failed')} height={120} />
        <ListFooter showEndMessage height={100} />
        <LoadMoreRetryBtn label={t`Load more`} onPress={() => {}} />
      </Section>
      <Section title={t`Lists without items`}>
        <View style={a.w_full}>
          <ListMaybePlaceholder isLoading />
          <ListMaybePlaceholder isError onRetry={() => {}} />
          <ListMaybePlaceholder emptyType="results" />
        </View>
      </Section>
      <ErrorScreen
        title={t`Something went wrong here`}
        message={t`This part of the app had a problem.`}
        details={'Error: no such room\n\nembedded · ?'}
      />
    </View>
  )
}

/**
 * A button with a tooltip tied to it. The two sentences of the bubble are passed as separate
 * children, not as one string.
 */
function Hint({position, label}: {position: 'top' | 'bottom'; label: string}) {
  const {t} = useLingui()
  // The tooltip is controlled from here. The button sets this to true, and hiding comes back
  // through `onVisibleChange`; without that handler the bubble would stay once shown.
  const [visible, setVisible] = useState(false)
  return (
    <Tooltip.Outer position={position} visible={visible} onVisibleChange={setVisible}>
      <Tooltip.Target>
        <Button label={label} color="secondary" size="small" onPress={() => setVisible(true)}>
          <ButtonText>{label}</ButtonText>
        </Button>
      </Tooltip.Target>
      <Tooltip.TextBubble>
        {t`Your orders moved here.`}
        {t`Press to see them.`}
      </Tooltip.TextBubble>
    </Tooltip.Outer>
  )
}

/**
 * The same hint as on the page, but inside a sheet. `SheetCompatProvider` goes around the content
 * of the dialog, so that the tooltip below it can find its context.
 */
function InSheet() {
  const {t} = useLingui()
  // The sheet is told not to expand and to be at least 300 high, although it holds a single
  // button.
  const control = Dialog.useDialogControl()
  return (
    <>
      <Button label={t`In a sheet`} color="secondary" size="small" onPress={() => control.open()}>
        <ButtonText>{t`In a sheet`}</ButtonText>
      </Button>
      <Dialog.Outer control={control} nativeOptions={{preventExpansion: true, minHeight: 300}}>
        <Dialog.Handle />
        <Tooltip.SheetCompatProvider>
          <Dialog.Inner>
            <View style={a.align_start}>
              <Hint position="bottom" label={t`Hint in the sheet`} />
            </View>
          </Dialog.Inner>
        </Tooltip.SheetCompatProvider>
      </Dialog.Outer>
    </>
  )
}

/**
 * A message bubble that opens a menu when held. Its fill and its white text are constants and do
 * not come from the theme, so they have to suit each other in light and dark alike.
 */
function Message() {
  const {t} = useLingui()
  // Names the last action chosen. Reply and Delete write to it; Copy is disabled and has no
  // handler, so it shows how an item looks that cannot be picked.
  const [last, setLast] = useState('')
  return (
    <View style={a.w_full}>
      <ContextMenu.Root>
        <ContextMenu.Trigger label={t`Message`} style={a.self_end}>
          <View
            style={[
              a.px_lg,
              a.py_md,
              {borderRadius: 20, backgroundColor: ACCENT_RAMP.primary_600, maxWidth: 260},
            ]}
          >
            <P style={{color: '#FFFFFF'}}>{t`A table for two by the sea tomorrow at eight?`}</P>
          </View>
        </ContextMenu.Trigger>
        <ContextMenu.Outer>
          <ContextMenu.Item label={t`Reply`} onPress={() => setLast(t`Reply`)}>
            <ContextMenu.ItemText>{t`Reply`}</ContextMenu.ItemText>
            <ContextMenu.ItemIcon icon={Reply} />
          </ContextMenu.Item>
          <ContextMenu.Item label={t`Copy`} disabled>
            <ContextMenu.ItemText>{t`Copy`}</ContextMenu.ItemText>
            <ContextMenu.ItemIcon icon={Clipboard} />
          </ContextMenu.Item>
          <ContextMenu.Divider />
          <ContextMenu.Item label={t`Delete`} onPress={() => setLast(t`Delete`)}>
            <ContextMenu.ItemText>{t`Delete`}</ContextMenu.ItemText>
            <ContextMenu.ItemIcon icon={Trash} />
          </ContextMenu.Item>
        </ContextMenu.Outer>
      </ContextMenu.Root>
      <Text testID="last-action">{last}</Text>
    </View>
  )
}
