/*
 * Shows a row of buttons, each of which opens an island with its own height, way of opening and
 * content. One list describes the kinds, and both the buttons and the islands are drawn from it,
 * so a new entry there is enough to add a kind. A single state holds the key of the open island,
 * and closing sets it back to null. The smaller components are the content: rows that count their
 * presses, text fields, a foot and a button that leads to a screen.
 */
import {type ReactNode, useState} from 'react'
import {Pressable, TextInput, View} from 'react-native'
import Animated from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {useIslandFoot} from '@/components/island/grow'
import {Island} from '@/components/island/Island'
import type {IslandLook} from '@/components/island/look'
import {useIslandPress} from '@/components/island/press'
import {StageHead} from '@/components/island/StageHead'
import {IslandWholeList} from '@/components/island/WholeList'
import {useRow} from '@/components/kit/row'
import {Portal} from '@/components/Portal/Portal'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {Line, useSay} from './pieces'

const PEOPLE = [
  'Amina Haddad',
  'Youssef B.',
  'Léa Martin',
  'Nadia',
  'Karim',
  'Nour',
  'Tom',
  'Houda',
]
/**
 * The length divides that of the names, 4 into 8, so a person who comes round again says the same
 * thing.
 */
const SAYINGS = [
  'The boats are in.',
  'Mint tea is on us.',
  'See you at eight?',
  'Two left, I keep one.',
]

/**
 * Its handlers come from the island's press hook and not from a plain onPress, and the count at
 * the end shows which presses got through. The count is drawn by a comparison, since a bare 0
 * outside a Text is an error in React Native.
 */
function Row({name, line}: {name: string; line: string}) {
  const {atoms, palette} = useTheme()
  const press = useIslandPress()
  const [count, setCount] = useState(0)
  const row = useRow()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      {...press(() => setCount(count + 1))}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <View
        style={[a.rounded_full, {width: 44, height: 44, backgroundColor: palette.contrast_100}]}
      />
      <View style={a.flex_1}>
        <Text style={[a.text_md, a.font_semi_bold]}>{name}</Text>
        <Text numberOfLines={1} style={atoms.text_contrast_medium}>
          {line}
        </Text>
      </View>
      {count > 0 && <Text style={atoms.text_contrast_medium}>{count}</Text>}
    </Pressable>
  )
}

/**
 * Builds as many rows as asked by going round both lists. Row 13 takes name 13 % 8 = 5, Nour, and
 * saying 13 % 4 = 1, the mint tea. The index can be the key because the rows never change order.
 */
const rows = (many: number) =>
  Array.from({length: many}, (_, i) => (
    <Row key={i} name={PEOPLE[i % PEOPLE.length]} line={SAYINGS[i % SAYINGS.length]} />
  ))

function Title({children}: {children: string}) {
  return (
    <Text accessibilityRole="header" style={[a.text_xl, a.font_bold, a.px_lg, a.pt_xl, a.pb_sm]}>
      {children}
    </Text>
  )
}

function Ask({hint}: {hint: string}) {
  const {atoms} = useTheme()
  return (
    <View style={a.px_md}>
      <TextInput
        placeholder={hint}
        placeholderTextColor={atoms.text_contrast_low.color}
        style={[
          atoms.text,
          atoms.bg_contrast_50,
          a.px_lg,
          a.rounded_full,
          {height: 46, fontSize: 16},
        ]}
      />
    </View>
  )
}

/**
 * Lies over the end of the content, so a list under it needs padding at its bottom, or its last
 * row would stay covered. The island's own style comes last and wins over the fixed edges where
 * both set the same property.
 */
function Foot({children}: {children: ReactNode}) {
  const {bg} = useTheme().atoms
  return (
    <Animated.View
      style={[a.absolute, a.py_md, bg, {right: 0, bottom: 0, left: 0}, useIslandFoot()]}
    >
      {children}
    </Animated.View>
  )
}

function Opens({label}: {label: string}) {
  const press = useIslandPress()
  return (
    <View style={[a.p_lg]}>
      <Button
        label={label}
        color="secondary"
        size="large"
        {...press(() => openFromIsland('gallery page', 'RouteList'))}
      >
        <ButtonText>{label}</ButtonText>
      </Button>
    </View>
  )
}

/**
 * What an island looks like, plus what the gallery needs to list it. The label is left out because
 * the title is passed as the label.
 */
interface Kind extends Omit<IslandLook, 'label'> {
  key: string
  title: string
  body: ReactNode
}

/** Islands of every kind. Drag them, catch them on their way, press in them, type in them. */
export function Islands() {
  const say = useSay()
  // The key of the open island, or null. Being one value, it can't hold two islands open at once.
  const [open, setOpen] = useState<string | null>(null)
  const inbox = say('Inbox', 'الوارد')
  // Built anew at each render, because the texts follow the language and the back button of one
  // body needs setOpen.
  const kinds: Kind[] = [
    {key: 'fit', title: say('As high as its content', 'بارتفاع محتواها'), body: <>{rows(4)}</>},
    {
      key: 'whole',
      title: say('Becomes whole', 'تملأ الشاشة'),
      height: 470,
      becomesWhole: true,
      field: <Ask hint={say('Ask anything', 'اسأل عمّا تشاء')} />,
      body: (
        <>
          <Title>{inbox}</Title>
          <IslandWholeList index={0} contentContainerStyle={{paddingBottom: 90}}>
            {rows(24)}
          </IslandWholeList>
        </>
      ),
    },
    {
      key: 'two',
      title: say('Two heights', 'بارتفاعين'),
      height: 360,
      fullHeight: 640,
      body: (
        <>
          <Title>{say('Comments', 'التعليقات')}</Title>
          <IslandWholeList index={0} contentContainerStyle={{paddingBottom: 80}}>
            {rows(16)}
          </IslandWholeList>
          <Foot>
            <Ask hint={say('Say something kind', 'قل كلمة طيبة')} />
          </Foot>
        </>
      ),
    },
    {
      key: 'slide',
      title: say('Slides up', 'تصعد من الأسفل'),
      height: 400,
      slideUp: true,
      becomesWhole: true,
      sheet: true,
      body: (
        <>
          <StageHead
            title={inbox}
            sub={say('Two wait for you', 'اثنتان بانتظارك')}
            onBack={() => setOpen(null)}
          />
          <IslandWholeList index={0}>{rows(16)}</IslandWholeList>
        </>
      ),
    },
    {
      key: 'page',
      title: say('Opens a screen', 'تفتح شاشة'),
      height: 360,
      growsInto: {open: () => openFromIsland('gallery page', 'RouteList')},
      body: (
        <>
          <Title>{say('Who looked at you', 'من زار صفحتك')}</Title>
          {rows(3)}
          <Opens label={say('See all', 'عرض الكل')} />
        </>
      ),
    },
  ]
  // Every island stays mounted in the portal, and only the one whose key matches gets it as its
  // subject; the others get null. Key, title and body are taken out first, so that what is spread
  // on the island is its look alone.
  return (
    <Line>
      {kinds.map(kind => (
        <Button
          key={kind.key}
          label={kind.title}
          size="small"
          color="secondary"
          onPress={() => setOpen(kind.key)}
        >
          <ButtonText>{kind.title}</ButtonText>
        </Button>
      ))}
      <Portal>
        {kinds.map(({key, title, body, ...look}) => (
          <Island
            key={key}
            of={open === key ? key : null}
            name={`gallery ${key}`}
            label={title}
            testID={`island-${key}`}
            onClose={() => setOpen(null)}
            {...look}
          >
            {() => body}
          </Island>
        ))}
      </Portal>
    </Line>
  )
}
