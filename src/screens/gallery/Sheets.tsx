/*
 * Draws one button and one sheet for each kind, with a single state naming the kind that is open,
 * so opening one closes whichever was open before. The page components are shared between sheets
 * and differ by the callbacks they get: Settings leads to the editor in the stack but closes the
 * dusk sheet. The stack also has a depth flag, which decides the page on top and whether the sheet
 * gets a way back. All words come from two tables of the same shape.
 */
import {useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {
  MirvakSheet,
  SheetButton,
  SheetChips,
  SheetEditor,
  SheetField,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetPageActive,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
  SheetSwitchRow,
  useSheetAction,
  useSheetBare,
} from '@/components/MirvakSheet'
import {atoms as a} from '@/components/theme'
import {Line, useSay} from './pieces'

/**
 * The order of choices matters: the pages store a position, not a label, so 1 means 'In town' here
 * and must mean the same in the other table.
 */
const en = {
  shop: 'Atelier Amina',
  visible: 'Visible to everyone',
  visibleNote: 'People find the shop in the search and on your profile.',
  notify: 'Tell me about orders',
  language: 'Language',
  english: 'English',
  privacy: 'Privacy',
  people: 'People',
  role: 'Can change prices',
  remove: 'Close the shop',
  done: 'Done',
  add: 'Add a person',
  name: 'Name of the shop',
  nameNote: 'At most 40 letters.',
  about: 'About the shop',
  aboutHint: 'What do you make?',
  delivery: 'Delivery',
  choices: ['Pick up', 'In town', 'Whole country', 'Abroad'],
  question: 'A short sheet is only as high as what it holds.',
  amina: 'Amina Haddad',
}

/**
 * The type makes the compiler ask for the same keys as in English. It sees choices as a plain list
 * of strings, so its length and order have to be kept equal by hand.
 */
const ar: typeof en = {
  shop: 'محترف أمينة',
  visible: 'ظاهر للجميع',
  visibleNote: 'يجد الناس المتجر في البحث وعلى ملفك الشخصي.',
  notify: 'أخبرني بالطلبات',
  language: 'اللغة',
  english: 'العربية',
  privacy: 'الخصوصية',
  people: 'الأشخاص',
  role: 'يستطيع تغيير الأسعار',
  remove: 'إغلاق المتجر',
  done: 'تم',
  add: 'إضافة شخص',
  name: 'اسم المتجر',
  nameNote: 'أربعون حرفًا على الأكثر.',
  about: 'عن المتجر',
  aboutHint: 'ماذا تصنع؟',
  delivery: 'التوصيل',
  choices: ['استلام', 'داخل المدينة', 'كل البلاد', 'الخارج'],
  question: 'الورقة القصيرة بارتفاع ما فيها فقط.',
  amina: 'أمينة حداد',
}

/**
 * Picks a whole table at once instead of word by word. It calls a hook, so it has to run at the
 * top level of a component.
 */
const useWords = () => useSay()(en, ar)

/**
 * Everything that leads away from this page goes through onOpen, so the caller decides what a tap
 * means. The visible switch and the delivery choice live here and last as long as the page stays
 * mounted.
 */
function Settings({onOpen}: {onOpen: () => void}) {
  const words = useWords()
  const [visible, setVisible] = useState(true)
  const [choice, setChoice] = useState(0)
  // Handed to the hook instead of being drawn in the tree below. It calls the same onOpen as the
  // row with the same label.
  useSheetAction({icon: Plus, label: words.add, onPress: onOpen})
  return (
    <SheetScroll foot={<SheetButton tone="strong" label={words.done} />}>
      <SheetHead title={words.shop} />
      <SheetSectionTitle title={words.privacy} />
      <SheetGroup>
        <SheetSwitchRow
          icon={Globe}
          label={words.visible}
          note={words.visibleNote}
          value={visible}
          onChange={setVisible}
        />
        <SheetSwitchRow
          icon={Bell}
          label={words.notify}
          value={false}
          disabled
          onChange={() => {}}
        />
        <SheetRow icon={Lock} label={words.language} value={words.english} onPress={onOpen} />
      </SheetGroup>
      <SheetSectionTitle title={words.people} />
      <SheetGroup>
        <SheetRow
          avatar={{name: words.amina}}
          label={words.amina}
          note={words.role}
          onPress={onOpen}
        />
        <SheetRow label={words.add} onPress={onOpen} />
      </SheetGroup>
      <SheetSectionTitle title={words.delivery} />
      <SheetGroup>
        {words.choices.map((label, index) => (
          <SheetRow
            key={label}
            label={label}
            checked={index === choice}
            onPress={() => setChoice(index)}
          />
        ))}
      </SheetGroup>
      <SheetGroup>
        <SheetRow
          icon={Trash}
          tint="#D32232"
          label={words.remove}
          chevron={false}
          onPress={onOpen}
        />
      </SheetGroup>
    </SheetScroll>
  )
}

/**
 * Edits drafts held in its own state and writes them nowhere: saving waits a moment and then tells
 * the caller. Every new mount starts again from the initial values.
 */
function Editor({onSaved}: {onSaved: () => void}) {
  const words = useWords()
  const [name, setName] = useState(words.shop)
  const [about, setAbout] = useState('')
  // Starts on the second chip, 'In town'. The dirty check compares with the same 1, so the two
  // have to change together.
  const [delivery, setDelivery] = useState(1)
  const [saving, setSaving] = useState(false)
  // The delay keeps the saving state on view for 900 ms. Nothing here sets saving back to false;
  // in the stack, onSaved takes the editor off the tree and its state goes with it.
  const save = () => {
    setSaving(true)
    setTimeout(onSaved, 900)
  }
  // Compares with the starting values instead of recording that something was touched. Adding a
  // letter to the name makes the form dirty, and deleting that letter makes it clean again.
  const dirty = name !== words.shop || about !== '' || delivery !== 1
  return (
    <SheetEditor title={words.name} dirty={dirty} saving={saving} onSave={save}>
      <SheetField
        label={words.name}
        note={words.nameNote}
        value={name}
        onChangeText={setName}
        maxLength={40}
      />
      <SheetChips
        label={words.delivery}
        options={words.choices.map((label, value) => ({value, label}))}
        value={delivery}
        onPick={setDelivery}
      />
      <SheetField
        label={words.about}
        placeholder={words.aboutHint}
        multiline
        value={about}
        onChangeText={setAbout}
      />
    </SheetEditor>
  )
}

function Short({onClose}: {onClose: () => void}) {
  const words = useWords()
  return (
    <SheetScroll fit foot={<SheetButton label={words.done} onPress={onClose} />}>
      <SheetHead title={words.shop} />
      <SheetNoteText>{words.question}</SheetNoteText>
    </SheetScroll>
  )
}

/**
 * Asks for the bare look from inside the content, through a hook, so its MirvakSheet gets no extra
 * prop for it.
 */
function Bare() {
  const words = useWords()
  useSheetBare()
  return (
    <SheetScroll fit>
      <SheetGroup>
        {words.choices.map(label => (
          <SheetRow key={label} label={label} chevron={false} onPress={() => {}} />
        ))}
      </SheetGroup>
    </SheetScroll>
  )
}

/**
 * Throws while rendering, so the error goes to the nearest error boundary above it. The never
 * return type says that no element ever comes back.
 */
function Broken(): never {
  throw new Error('This page always fails')
}

type Kind = 'stack' | 'editor' | 'short' | 'bare' | 'dusk' | 'broken'
/**
 * Gives the order of the buttons. The type checks each entry but not that every kind is listed, so
 * a new kind needs an entry here and a sheet of its own below.
 */
const kinds: Kind[] = ['stack', 'editor', 'short', 'bare', 'dusk', 'broken']

/** A stack of two pages: the sheet's way out leads back while the second is on top. */
function Stack({deep, onOpen, onSaved}: {deep: boolean; onOpen: () => void; onSaved: () => void}) {
  // Settings is hidden, not removed, while the editor is on top, so its switches and choice are
  // still there on the way back. The editor is mounted only while deep is true, so going back
  // drops its drafts. The two active flags are opposites: just one page is active at a time.
  return (
    <>
      <SheetPageActive active={!deep}>
        <View style={[a.flex_1, deep && {display: 'none'}]}>
          <Settings onOpen={onOpen} />
        </View>
      </SheetPageActive>
      {deep && (
        <SheetPageActive active>
          <Editor onSaved={onSaved} />
        </SheetPageActive>
      )}
    </>
  )
}

/** The app's own sheets, one of each kind. */
export function Sheets() {
  // Comes from a hook, so the resting heights follow a rotation or a resized window. With a height
  // of 800, half is 400 and the dusk sheet rests at 656.
  const {height} = useWindowDimensions()
  const [open, setOpen] = useState<Kind>()
  // Held up here because two places need it: Stack picks its page by it, and the sheet gets onBack
  // only while it is true.
  const [deep, setDeep] = useState(false)
  const close = () => setOpen(undefined)
  const back = () => setDeep(false)
  // Builds the props that all the sheets share. While open is 'short', sheet('short') has open
  // true and the other five have false; each of them closes through the same function.
  const sheet = (kind: Kind) => ({open: open === kind, label: kind, onClose: close})
  return (
    <Line>
      {kinds.map(kind => (
        <Button
          key={kind}
          label={`Sheet: ${kind}`}
          color="secondary"
          size="small"
          onPress={() => {
            // Closing the stack with the editor on top leaves deep true. Without this reset the
            // next opening would start on the second page.
            setDeep(false)
            setOpen(kind)
          }}
        >
          <ButtonText>{kind}</ButtonText>
        </Button>
      ))}
      <MirvakSheet {...sheet('stack')} rest={height / 2} onBack={deep ? back : undefined}>
        <Stack deep={deep} onOpen={() => setDeep(true)} onSaved={back} />
      </MirvakSheet>
      <MirvakSheet {...sheet('editor')}>
        <Editor onSaved={close} />
      </MirvakSheet>
      <MirvakSheet {...sheet('short')}>
        <Short onClose={close} />
      </MirvakSheet>
      <MirvakSheet {...sheet('bare')}>
        <Bare />
      </MirvakSheet>
      <MirvakSheet {...sheet('dusk')} tone="dusk" rest={height * 0.82}>
        <Settings onOpen={close} />
      </MirvakSheet>
      <MirvakSheet {...sheet('broken')} rest={height / 2}>
        <Broken />
      </MirvakSheet>
    </Line>
  )
}
