/*
 * Keeps the gallery's table of contents and renders it, whole or one part of it. Each row pairs a
 * title with a component, and the page filters the rows and wraps each one left in a Section. The
 * components are rendered without props, so each has to find its own data and hold its own state.
 * StorybookScreen loads this module lazily, which is why the page is the default export and why
 * all the parts imported here load together with it.
 */
import type {ComponentType} from 'react'
import {View} from 'react-native'
import {IconSheet} from '@/components/icons/IconSheet'
import {atoms as a} from '@/components/theme'
import {Answers} from './Answers'
import {Booked} from './Booked'
import {Breakpoints} from './Breakpoints'
import {Buttons} from './Buttons'
import {Calls} from './Calls'
import {Cards} from './Cards'
import {CardTable} from './CardTable'
import {Cockpit} from './Cockpit'
import {Codes} from './Codes'
import {Colours} from './Colours'
import {Controls} from './Controls'
import {Cutting} from './Cutting'
import {Days} from './Days'
import {Dialogs} from './Dialogs'
import {Drafts} from './Drafts'
import {Fields} from './Fields'
import {Finding} from './Finding'
import {Focused} from './Focused'
import {Glass} from './Glass'
import {Hints} from './Hints'
import {Hours} from './Hours'
import {Islands} from './Islands'
import {Kit} from './Kit'
import {Listening} from './Listening'
import {Look} from './Look'
import {Market} from './Market'
import {Menus} from './Menus'
import {Notes} from './Notes'
import {Notices} from './Notices'
import {Pagers} from './Pagers'
import {Panels} from './Panels'
import {People} from './People'
import {Pictures} from './Pictures'
import {Placeholders} from './Placeholders'
import {Places} from './Places'
import {Section} from './pieces'
import {Rides} from './Rides'
import {Rooms} from './Rooms'
import {Seats} from './Seats'
import {Selling} from './Selling'
import {Sentences} from './Sentences'
import {Sheets} from './Sheets'
import {Shops} from './Shops'
import {Shutter} from './Shutter'
import {Sounds} from './Sounds'
import {Stars} from './Stars'
import {Talk} from './Talk'
import {TalkPieces} from './TalkPieces'
import {Toasts} from './Toasts'
import {Toggles} from './Toggles'
import {Type} from './Type'
import {Videos} from './Videos'
import {Voice} from './voice/Voice'
import {Voz} from './voz/Voz'

/**
 * The order here is the order on the page. A title does three jobs: it is the heading, the React
 * key and the name that part is compared with. So it has to be unique, and changing one also
 * changes the part that finds it. The second entry is the component itself, not an element, so a
 * row that is filtered out is never mounted. The note may be left out, as for 'Type', and Section
 * then gets undefined.
 */
const sections: [title: string, Content: ComponentType, note?: string][] = [
  ['Look', Look, 'Holds for the whole app.'],
  ['Colours', Colours],
  ['Type', Type],
  ['Buttons', Buttons],
  ['Controls', Controls],
  ['Toggles', Toggles],
  ['Fields', Fields],
  ['Menus and selects', Menus],
  ['Dialogs', Dialogs],
  ['Drafts', Drafts],
  ['Sheets', Sheets, 'The app’s own sheets, one of each kind.'],
  ['Islands', Islands, 'Drag them, catch them on their way, type in them.'],
  ['Panels', Panels, 'What opens over every screen, and the tiles that its pages are built of.'],
  ['Selling', Selling, 'What the composer shows of a sale.'],
  ['Answers', Answers, 'What the assistant says.'],
  ['Booked', Booked, 'What buyers see of their bookings and quotes.'],
  ['Days', Days, 'What people pick to book something.'],
  ['Sentences', Sentences, 'Tap a word.'],
  ['Places', Places, 'Drag the map: nothing around it moves.'],
  ['Rides', Rides, 'What the bar of the home says in each step.'],
  ['Rooms', Rooms, 'What the rooms of Home are laid out with.'],
  ['Seats', Seats, 'What the host of a live with a card table gives away.'],
  ['Calls', Calls, 'Two phones with this page open can call each other.'],
  ['Voice', Voice, 'People at one table hear each other: open a room here, and join it there.'],
  ['Voz', Voz, 'Faces, names and signs round the board, and all that the table says.'],
  ['Card table', CardTable, 'All cards, and what players can put on the table.'],
  ['Focused views', Focused, 'Blocks of the studio’s conversation, and what they open.'],
  ['Hours', Hours, 'A page of the hub, for whoever has a shop.'],
  ['Market', Market, 'Things of every kind, and what the shops are laid out with.'],
  ['Finding', Finding, 'What leads to feeds and searches.'],
  ['Shops', Shops, 'What a profile shows of somebody’s shops.'],
  ['Talk', Talk, 'A conversation over given messages. Hold one, swipe one, send something.'],
  ['Videos', Videos, 'What fills the screen.'],
  ['Cutting', Cutting, 'Takes a video of the library.'],
  ['Pictures', Pictures, 'Bands in the tone of a picture. A story of a file, for computers.'],
  ['Shutter', Shutter, 'Hold it.'],
  ['Sounds', Sounds, 'For stories and videos. Press a picture to listen.'],
  ['Cards', Cards, 'What the details of a group are laid out with.'],
  ['Talk, more', TalkPieces],
  ['Notices', Notices],
  ['Toasts', Toasts],
  ['Hints and lists', Hints],
  ['Notes', Notes],
  ['Placeholders', Placeholders],
  ['Star, loaders, faces', Stars],
  ['People and links', People],
  ['Pager', Pagers],
  ['Studio kit', Kit, 'In English, then in Arabic.'],
  ['Listening', Listening],
  ['Cockpit', Cockpit, 'What the studio tells of a business.'],
  ['Glass', Glass],
  ['Codes', Codes],
  ['Breakpoints', Breakpoints],
  ['Icons', IconSheet, 'At 16, 24 and 32.'],
]

/** All of it, or the part of that name. */
export default function Storybook({part}: {part?: string}) {
  // Without a part, or with a blank one, every row stays. Otherwise the whole title has to match,
  // capitals and spaces included: 'Card table' finds its row, while 'CardTable' or 'card table'
  // finds none and leaves the page empty.
  const shown = sections.filter(([title]) => !part || title === part)
  // Content needs its capital letter, since JSX would take a lower-case name for a built-in
  // element. With the title as key, a section that is shown both before and after part changes
  // stays mounted and keeps its state.
  return (
    <View style={[a.p_lg, a.gap_5xl]}>
      {shown.map(([title, Content, note]) => (
        <Section key={title} title={title} note={note}>
          <Content />
        </Section>
      ))}
    </View>
  )
}
