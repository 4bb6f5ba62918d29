/*
 * Draws the same set of studio parts twice, once from left to right and once from right to left,
 * by wrapping each copy in its own direction. Each copy holds its own picks, so choosing a room or
 * a list state in one leaves the other as it is. A copy goes from the pills to a person at each
 * size, the counts, the states of a list and then the rest of the kit.
 */
import {useState} from 'react'
import {View, type ViewStyle} from 'react-native'
import {KitDirection} from '@/components/kit/direction'
import {useRow} from '@/components/kit/row'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {Person, type PersonSize} from '@/components/people/Person'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Line, Sample, useSay} from './pieces'
import {StudioKit} from './StudioKit'

const ROOMS_EN = [
  ['all', 'All'],
  ['orders', 'Orders'],
  ['bookings', 'Bookings'],
  ['products', 'Products'],
  ['customers', 'Customers'],
  ['money', 'Money'],
  ['content', 'Content'],
  ['team', 'Team'],
]
/**
 * The keys and their order match the English list, so a selected key is found in either language.
 */
const ROOMS_AR = [
  ['all', 'الكل'],
  ['orders', 'الطلبات'],
  ['bookings', 'الحجوزات'],
  ['products', 'المنتجات'],
  ['customers', 'العملاء'],
  ['money', 'المال'],
  ['content', 'المحتوى'],
  ['team', 'الفريق'],
]

const PERSON_SIZES: [PersonSize, string][] = [
  ['xs', 'xs, 20pt'],
  ['sm', 'sm, 24pt'],
  ['md', 'md, 32pt (the bar seat)'],
  ['lg', 'lg, 44pt'],
  ['xl', 'xl, 96pt (identity)'],
]

/**
 * The keys are compared by hand in States; one added here without a branch there would show the
 * pills with nothing under them.
 */
const LIST_STATES = [
  ['loading', 'Loading'],
  ['error', 'Failed'],
  ['empty', 'Empty'],
  ['rows', 'Loaded'],
]

const COUNTS = [
  ['312', 'Following'],
  ['1.2K', 'Followers'],
  ['48', 'Posts'],
]

/**
 * Each room is a pair of key and label, in that order. The label beside them names the whole row
 * for screen readers, and inside the map a pill's own label hides it.
 */
interface RoomsProps {
  rooms: string[][]
  selected: string
  onSelect: (key: string) => void
  label: string
}

/** The row keeps the screen's margin itself. */
const Rooms = ({rooms, selected, onSelect, label}: RoomsProps) => (
  <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
    <SiblingPills
      items={rooms.map(([key, label]) => ({key, label}))}
      selectedKey={selected}
      onSelect={onSelect}
      accessibilityLabel={label}
    />
  </View>
)

/**
 * The caller chooses the space between the counts, and the row's direction comes from the hook, so
 * the order of the counts follows the kit around it.
 */
export function SampleCounts({gap}: {gap: ViewStyle}) {
  const {atoms} = useTheme()
  const direction = useRow()
  return (
    <View style={[direction, a.align_center, gap]}>
      {COUNTS.map(([count, label]) => (
        <View key={label} style={a.align_center}>
          <Text style={[a.text_xl, a.font_bold, a.leading_tight, atoms.text]}>{count}</Text>
          <Text style={[a.text_xs, a.leading_tight, atoms.text_contrast_medium]}>{label}</Text>
        </View>
      ))}
    </View>
  )
}

function States() {
  const say = useSay()
  // One key at a time decides what is drawn. Retrying after the failure goes back to loading and
  // stays there until another pill is pressed, as no request runs behind it.
  const [state, setState] = useState('loading')
  return (
    <View style={a.gap_md}>
      <Rooms rooms={LIST_STATES} selected={state} onSelect={setState} label="List states" />
      {state === 'loading' && <Loading rows={3} leading="face" subtitle />}
      {state === 'error' && <LoadError onRetry={() => setState('loading')} />}
      {state === 'empty' && <Empty sentence={say('No orders yet', 'لا طلبات بعد')} />}
      {state === 'rows' && (
        <Surface>
          <Row title={say('Order 1042', 'الطلب 1042')} value="240" chevron onPress={() => {}} />
          <Row title={say('Order 1041', 'الطلب 1041')} value="85" chevron onPress={() => {}} />
        </Surface>
      )}
    </View>
  )
}

function Direction() {
  const say = useSay()
  // Moves only the mark on the pills; nothing below depends on the room.
  const [room, setRoom] = useState('all')
  const name = say('Amina Haddad', 'أمينة حداد')
  return (
    <View style={a.gap_lg}>
      <Rooms rooms={say(ROOMS_EN, ROOMS_AR)} selected={room} onSelect={setRoom} label="Rooms" />
      {PERSON_SIZES.map(([size, label]) => (
        <Sample key={size} label={label}>
          <Line>
            <Person size={size} displayName={name} subtitle={say('Rabat', 'الرباط')} />
          </Line>
        </Sample>
      ))}
      <SampleCounts gap={a.gap_xl} />
      <States />
      <StudioKit />
    </View>
  )
}

/** The studio kit from left to right and from right to left, whatever the app's language. */
export function Kit() {
  // The direction is set around each copy and not inside it, so that the hooks called in Direction
  // and its children already read it.
  return (
    <View style={a.gap_4xl}>
      <KitDirection rtl={false}>
        <Direction />
      </KitDirection>
      <KitDirection rtl>
        <Direction />
      </KitDirection>
    </View>
  )
}
