import {useState} from 'react'
import {View} from 'react-native'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useEmailDialogControl} from '@/components/Dialog/global'
import * as Prompt from '@/components/Prompt'
import {H3, P, Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {EmailDialogScreenID} from '@/state/account/email/dialog'

function Opens({label, control}: {label: string; control: Dialog.DialogControl}) {
  return (
    <Button label={label} color="secondary" size="small" onPress={() => control.open()}>
      <ButtonText>{label}</ButtonText>
    </Button>
  )
}

import {Group, useSay} from './pieces'
import {Stacked} from './Stacked'

/** No edition reminds anybody of an address that is not confirmed: it shows here alone. */
function Reminder() {
  const say = useSay()
  const {open} = useEmailDialogControl()
  const label = say('Reminder', 'تذكير')
  return (
    <Button
      label={label}
      color="secondary"
      size="small"
      onPress={() => open({id: EmailDialogScreenID.VerificationReminder})}
    >
      <ButtonText>{label}</ButtonText>
    </Button>
  )
}

/** Dialogs, prompts and alerts in every form. */
export function Dialogs() {
  const say = useSay()
  const [last, setLast] = useState('')
  return (
    <View>
      <Group title={say('Dialogs', 'النوافذ')}>
        <Short />
        <Form />
        <Names />
        <Tall />
        <Stacked />
        <Reminder />
      </Group>
      <Group title={say('Prompts and alerts', 'الأسئلة والتنبيهات')}>
        <Ask onAnswer={setLast} />
        <Choices onAnswer={setLast} />
        <Button
          label={say('Alert', 'تنبيه')}
          color="secondary"
          size="small"
          onPress={() =>
            Alert.alert(
              say('Cancel the booking?', 'إلغاء الحجز؟'),
              say('The table will go to somebody else.', 'ستُعطى الطاولة لشخص آخر.'),
              [
                {
                  text: say('Keep it', 'إبقاء'),
                  style: 'cancel',
                  onPress: () => setLast(say('Kept', 'أُبقي')),
                },
                {
                  text: say('Cancel it', 'إلغاء الحجز'),
                  style: 'destructive',
                  onPress: () => setLast(say('Cancelled', 'أُلغي')),
                },
              ],
            )
          }
        >
          <ButtonText>{say('Alert', 'تنبيه')}</ButtonText>
        </Button>
        <Text testID="last-answer">{last}</Text>
      </Group>
    </View>
  )
}

function Short() {
  const say = useSay()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Opens label={say('Short dialog', 'نافذة قصيرة')} control={control} />
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Dialog.ScrollableInner label={say('About this place', 'عن هذا المكان')}>
          <View style={a.gap_sm}>
            <H3>{say('About this place', 'عن هذا المكان')}</H3>
            <P>
              {say(
                'A kitchen by the harbour. It cooks what the boats bring in the morning.',
                'مطبخ عند الميناء، يطهو ما تأتي به القوارب في الصباح.',
              )}
            </P>
            <P>
              {say(
                'Pull it up to fill the screen, or down to send it away.',
                'اسحبها إلى أعلى لتملأ الشاشة، أو إلى أسفل لإغلاقها.',
              )}
            </P>
          </View>
          <Dialog.Close />
        </Dialog.ScrollableInner>
      </Dialog.Outer>
    </>
  )
}

/** An editor that asks before it throws away what was typed: one dialog inside another. */
function Form() {
  const say = useSay()
  const control = Dialog.useDialogControl()
  const discard = Prompt.usePromptControl()
  const [name, setName] = useState('')
  const leave = () => (name ? discard.open() : control.close())
  return (
    <>
      <Opens label={say('Editor', 'محرّر')} control={control} />
      <Dialog.Outer
        control={control}
        nativeOptions={{preventDismiss: name !== ''}}
        onClose={() => setName('')}
      >
        <Dialog.Handle />
        <Dialog.ScrollableInner
          label={say('Name your list', 'سمِّ قائمتك')}
          contentContainerStyle={[a.pt_0, a.px_0]}
        >
          <Dialog.Header
            style={a.pt_xl}
            renderLeft={() => (
              <Button
                label={say('Cancel', 'إلغاء')}
                size="small"
                variant="ghost"
                color="primary"
                onPress={leave}
              >
                <ButtonText>{say('Cancel', 'إلغاء')}</ButtonText>
              </Button>
            )}
            renderRight={() => (
              <Button
                label={say('Save', 'حفظ')}
                size="small"
                variant="ghost"
                color="primary"
                disabled={!name}
                onPress={() => control.close()}
              >
                <ButtonText>{say('Save', 'حفظ')}</ButtonText>
              </Button>
            )}
          >
            <Dialog.HeaderText>{say('New list', 'قائمة جديدة')}</Dialog.HeaderText>
          </Dialog.Header>
          <View style={[a.p_xl, a.gap_md]}>
            {[
              say('Name', 'الاسم'),
              say('Description', 'الوصف'),
              say('Who may see it', 'من يراها'),
              say('A first entry', 'أول عنصر'),
            ].map((label, index) => (
              <TextField.Input
                key={label}
                label={label}
                value={index ? undefined : name}
                onChangeText={index ? undefined : setName}
              />
            ))}
          </View>
        </Dialog.ScrollableInner>
        <Prompt.Basic
          control={discard}
          title={say('Discard the list?', 'تجاهل القائمة؟')}
          description={say('What you have written will be lost.', 'سيضيع ما كتبته.')}
          confirmButtonCta={say('Discard', 'تجاهل')}
          confirmButtonColor="negative"
          onConfirm={() => control.close()}
        />
      </Dialog.Outer>
    </>
  )
}

const rows = Array.from({length: 60}, (_, index) => ({id: index + 1}))

function Names() {
  const say = useSay()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Opens label={say('List dialog', 'نافذة فيها قائمة')} control={control} />
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Dialog.InnerFlatList
          data={rows}
          keyExtractor={({id}) => String(id)}
          ListHeaderComponent={
            <H3 style={[a.px_xl, a.pt_3xl, a.pb_md]}>
              {say('Waiting guests', 'ضيوف في الانتظار')}
            </H3>
          }
          renderItem={({item}) => (
            <P style={[a.px_xl, a.py_md]}>{say(`Guest ${item.id}`, `الضيف ${item.id}`)}</P>
          )}
          footer={
            <Dialog.FlatListFooter>
              <Button
                label={say('Call the next one', 'استدعاء التالي')}
                color="primary"
                size="large"
                onPress={() => control.close()}
              >
                <ButtonText>{say('Call the next one', 'استدعاء التالي')}</ButtonText>
              </Button>
            </Dialog.FlatListFooter>
          }
        />
      </Dialog.Outer>
    </>
  )
}

function Tall() {
  const say = useSay()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Opens label={say('Long text', 'نص طويل')} control={control} />
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Dialog.ScrollableInner label={say('House rules', 'قواعد البيت')}>
          <View style={a.gap_md}>
            <H3>{say('House rules', 'قواعد البيت')}</H3>
            {rows.slice(0, 14).map(({id}) => (
              <P key={id}>
                {say(
                  `${id}. Guests leave the room as they would like to find it, and the window open when the sea is calm.`,
                  `${id}. يترك الضيوف الغرفة كما يحبون أن يجدوها، والنافذة مفتوحة حين يهدأ البحر.`,
                )}
              </P>
            ))}
          </View>
        </Dialog.ScrollableInner>
      </Dialog.Outer>
    </>
  )
}

interface Answers {
  onAnswer: (answer: string) => void
}

function Ask({onAnswer}: Answers) {
  const say = useSay()
  const control = Prompt.usePromptControl()
  return (
    <>
      <Opens label={say('Prompt', 'سؤال')} control={control} />
      <Prompt.Basic
        control={control}
        title={say('Block this person?', 'حظر هذا الشخص؟')}
        description={say(
          'You will no longer see what they write, and they can’t write to you.',
          'لن ترى ما يكتبه بعد الآن، ولن يستطيع مراسلتك.',
        )}
        confirmButtonCta={say('Block', 'حظر')}
        confirmButtonColor="negative"
        onConfirm={() => onAnswer(say('Blocked', 'حُظر'))}
      />
    </>
  )
}

function Choices({onAnswer}: Answers) {
  const say = useSay()
  const control = Prompt.usePromptControl()
  return (
    <>
      <Opens label={say('Prompt with more buttons', 'سؤال بأزرار أكثر')} control={control} />
      <Prompt.Outer control={control}>
        <Prompt.Content>
          <Prompt.TitleText>{say('Keep the draft?', 'الاحتفاظ بالمسودة؟')}</Prompt.TitleText>
          <Prompt.DescriptionText>
            {say('You can finish it later.', 'يمكنك إكمالها لاحقًا.')}
          </Prompt.DescriptionText>
        </Prompt.Content>
        <Prompt.Actions>
          <Prompt.Action
            cta={say('Keep it', 'إبقاء')}
            onPress={() => onAnswer(say('Kept', 'أُبقي'))}
          />
          <Prompt.Action
            cta={say('Throw it away', 'حذفها')}
            color="negative_subtle"
            onPress={() => onAnswer(say('Thrown away', 'حُذفت'))}
          />
          <Prompt.Cancel />
        </Prompt.Actions>
      </Prompt.Outer>
    </>
  )
}
