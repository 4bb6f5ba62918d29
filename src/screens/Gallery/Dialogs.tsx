/*
 * Shows samples of the dialog, prompt and alert components, each behind a button of its own. Every
 * sample creates its own control and passes it both to the button that opens it and to the dialog
 * it opens, so they work independently of each other. The prompts and the alert report what was
 * answered to the state of the page, which prints it below them. `Section` also serves the other
 * gallery pages as their layout.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {TextInput, View} from 'react-native'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useKitRTL} from '@/components/kit/direction'
import * as Prompt from '@/components/Prompt'
import {H3, P, Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** A title over a row of what it names. */
export function Section({title, children}: {title: string; children?: ReactNode}) {
  // The row is turned by hand for right-to-left reading. It wraps, so a child that needs a line to
  // itself has to take the full width.
  const rtl = useKitRTL()
  return (
    <View style={[a.gap_md, a.pb_2xl]}>
      <H3>{title}</H3>
      <View style={[rtl ? a.flex_row_reverse : a.flex_row, a.flex_wrap, a.gap_sm]}>{children}</View>
    </View>
  )
}

/**
 * The button that opens a sample. It has to receive the same control as the dialog beside it, or a
 * press would open something else or nothing.
 */
function Opens({label, control}: {label: string; control: Dialog.DialogControl}) {
  return (
    <Button label={label} color="secondary" size="small" onPress={() => control.open()}>
      <ButtonText>{label}</ButtonText>
    </Button>
  )
}

/** Dialogs, prompts and alerts in every form. */
export default function Dialogs() {
  const {t} = useLingui()
  // The latest answer from any of the prompts or the alert, empty until the first one. It holds
  // the text already translated, so a change of language does not alter an answer that is showing.
  const [last, setLast] = useState('')
  return (
    <View>
      <Section title={t`Dialogs`}>
        <Short />
        <Form />
        <Names />
        <Tall />
      </Section>
      <Section title={t`Prompts and alerts`}>
        <Ask onAnswer={setLast} />
        <Choices onAnswer={setLast} />
        <Button
          label={t`Alert`}
          color="secondary"
          size="small"
          onPress={() =>
            Alert.alert(t`Cancel the booking?`, t`The table will go to somebody else.`, [
              {text: t`Keep it`, style: 'cancel', onPress: () => setLast(t`Kept`)},
              {text: t`Cancel it`, style: 'destructive', onPress: () => setLast(t`Cancelled`)},
            ])
          }
        >
          <ButtonText>{t`Alert`}</ButtonText>
        </Button>
        <Text testID="last-answer">{last}</Text>
      </Section>
    </View>
  )
}

/**
 * The plainest case: content of a few lines, no state besides the control, and a `Dialog.Close`
 * within the scrolling part.
 */
function Short() {
  const {t} = useLingui()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Opens label={t`Short dialog`} control={control} />
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Dialog.ScrollableInner label={t`About this place`}>
          <View style={a.gap_sm}>
            <H3>{t`About this place`}</H3>
            <P>{t`A kitchen by the harbour. It cooks what the boats bring in the morning.`}</P>
            <P>{t`Pull it up to fill the screen, or down to send it away.`}</P>
          </View>
          <Dialog.Close />
        </Dialog.ScrollableInner>
      </Dialog.Outer>
    </>
  )
}

/** An editor that asks before it throws away what was typed: one dialog inside another. */
function Form() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const rtl = useKitRTL()
  // Two controls, because the editor stays open while the question about discarding lies over it.
  // Confirming closes the editor through this one.
  const control = Dialog.useDialogControl()
  const discard = Prompt.usePromptControl()
  // Stands for the whole draft. Of the four fields the first alone is bound to it, as index 0 is
  // falsy; the others get undefined for value and handler and keep their own text. Save, Cancel
  // and `preventDismiss` all look at this name, and `onClose` empties it so that the next opening
  // starts afresh.
  const [name, setName] = useState('')
  // With an empty name there is nothing to lose and the editor closes at once. After typing
  // “Fish”, `preventDismiss` is true, so the sheet is not to be swiped away, and Cancel opens the
  // question instead; Discard then closes the editor, and `onClose` sets the name back to empty.
  const leave = () => (name ? discard.open() : control.close())
  return (
    <>
      <Opens label={t`Editor`} control={control} />
      <Dialog.Outer
        control={control}
        nativeOptions={{preventDismiss: name !== ''}}
        onClose={() => setName('')}
      >
        <Dialog.Handle />
        <Dialog.ScrollableInner label={t`Name your list`} contentContainerStyle={[a.pt_0, a.px_0]}>
          <Dialog.Header
            style={a.pt_xl}
            renderLeft={() => (
              <Button
                label={t`Cancel`}
                size="small"
                variant="ghost"
                color="primary"
                onPress={leave}
              >
                <ButtonText>{t`Cancel`}</ButtonText>
              </Button>
            )}
            renderRight={() => (
              <Button
                label={t`Save`}
                size="small"
                variant="ghost"
                color="primary"
                disabled={!name}
                onPress={() => control.close()}
              >
                <ButtonText>{t`Save`}</ButtonText>
              </Button>
            )}
          >
            <Dialog.HeaderText>{t`New list`}</Dialog.HeaderText>
          </Dialog.Header>
          <View style={[a.p_xl, a.gap_md]}>
            {[t`Name`, t`Description`, t`Who may see it`, t`A first entry`].map((label, index) => (
              <TextInput
                key={label}
                accessibilityLabel={label}
                placeholder={label}
                placeholderTextColor={atoms.text_contrast_low.color}
                value={index ? undefined : name}
                onChangeText={index ? undefined : setName}
                style={[
                  a.p_lg,
                  a.rounded_lg,
                  a.text_md,
                  a.border,
                  atoms.border_contrast_medium,
                  atoms.text,
                  {textAlign: rtl ? 'right' : 'left'},
                ]}
              />
            ))}
          </View>
        </Dialog.ScrollableInner>
        <Prompt.Basic
          control={discard}
          title={t`Discard the list?`}
          description={t`What you have written will be lost.`}
          confirmButtonCta={t`Discard`}
          confirmButtonColor="negative"
          onConfirm={() => control.close()}
        />
      </Dialog.Outer>
    </>
  )
}

/**
 * Ids run from 1 to 60, not from 0, because they are shown as numbers to the reader. Made once
 * outside the components, so the list gets the same array on each render.
 */
const rows = Array.from({length: 60}, (_, index) => ({id: index + 1}))

/**
 * A long list scrolls by itself here, so `InnerFlatList` takes the place of `ScrollableInner`
 * rather than sitting inside it. The title goes in as the list's header, and the button as its
 * footer. Keys must be strings, hence the conversion of the id.
 */
function Names() {
  const {t} = useLingui()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Opens label={t`List dialog`} control={control} />
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Dialog.InnerFlatList
          data={rows}
          keyExtractor={({id}) => String(id)}
          ListHeaderComponent={<H3 style={[a.px_xl, a.pt_3xl, a.pb_md]}>{t`Waiting guests`}</H3>}
          renderItem={({item}) => <P style={[a.px_xl, a.py_md]}>{t`Guest ${item.id}`}</P>}
          footer={
            <Dialog.FlatListFooter>
              <Button
                label={t`Call the next one`}
                color="primary"
                size="large"
                onPress={() => control.close()}
              >
                <ButtonText>{t`Call the next one`}</ButtonText>
              </Button>
            </Dialog.FlatListFooter>
          }
        />
      </Dialog.Outer>
    </>
  )
}

/**
 * Text long enough to scroll: the first 14 rows lend their ids, which gives the same rule numbered
 * 1 to 14.
 */
function Tall() {
  const {t} = useLingui()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Opens label={t`Long text`} control={control} />
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Dialog.ScrollableInner label={t`House rules`}>
          <View style={a.gap_md}>
            <H3>{t`House rules`}</H3>
            {rows.slice(0, 14).map(({id}) => (
              <P key={id}>
                {t`${id}. Guests leave the room as they would like to find it, and the window open when the sea is calm.`}
              </P>
            ))}
          </View>
        </Dialog.ScrollableInner>
      </Dialog.Outer>
    </>
  )
}

/**
 * Shared by the two prompts below, which hand their answer up already translated, ready to be
 * shown.
 */
interface Answers {
  onAnswer: (answer: string) => void
}

/**
 * The ready-made prompt. Confirming is the one outcome it reports, so backing out leaves the
 * earlier answer on the page.
 */
function Ask({onAnswer}: Answers) {
  const {t} = useLingui()
  const control = Prompt.usePromptControl()
  return (
    <>
      <Opens label={t`Prompt`} control={control} />
      <Prompt.Basic
        control={control}
        title={t`Block this person?`}
        description={t`You will no longer see what they write, and they can’t write to you.`}
        confirmButtonCta={t`Block`}
        confirmButtonColor="negative"
        onConfirm={() => onAnswer(t`Blocked`)}
      />
    </>
  )
}

/**
 * Put together from the parts of `Prompt`, since it offers two actions where `Prompt.Basic` above
 * is given one confirm button. Both actions report an answer; `Prompt.Cancel` has no handler here,
 * so it changes nothing on the page.
 */
function Choices({onAnswer}: Answers) {
  const {t} = useLingui()
  const control = Prompt.usePromptControl()
  return (
    <>
      <Opens label={t`Prompt with more buttons`} control={control} />
      <Prompt.Outer control={control}>
        <Prompt.Content>
          <Prompt.TitleText>{t`Keep the draft?`}</Prompt.TitleText>
          <Prompt.DescriptionText>{t`You can finish it later.`}</Prompt.DescriptionText>
        </Prompt.Content>
        <Prompt.Actions>
          <Prompt.Action cta={t`Keep it`} onPress={() => onAnswer(t`Kept`)} />
          <Prompt.Action
            cta={t`Throw it away`}
            color="negative_subtle"
            onPress={() => onAnswer(t`Thrown away`)}
          />
          <Prompt.Cancel />
        </Prompt.Actions>
      </Prompt.Outer>
    </>
  )
}
