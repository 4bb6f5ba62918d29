/*
 * Shows the studio kit's pieces together, filled with one table of words in the current language.
 * Two picks are live, the room and the time; the other handlers do nothing and are there to give
 * the pieces their pressable form. Several pieces appear more than once with different props, so
 * that their variants can be compared: a field with help and with an error, a person in two sizes,
 * loading rows inside a surface and outside one.
 */
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useRow} from '@/components/kit/row'
import {Person} from '@/components/people/Person'
import {Count} from '@/components/studio-kit/Count'
import {Field} from '@/components/studio-kit/Field'
import {Icon} from '@/components/studio-kit/Icon'
import {IconCircle} from '@/components/studio-kit/IconCircle'
import {Loading} from '@/components/studio-kit/Loading'
import {DoorPill, Pill} from '@/components/studio-kit/pills'
import {Row} from '@/components/studio-kit/Row'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {Stat} from '@/components/studio-kit/Stat'
import {StatGroup} from '@/components/studio-kit/StatGroup'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import type {Tone} from '@/components/studio-kit/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSay} from './pieces'

/**
 * Some lists are read by position: tones runs alongside the list of tone names further down, and
 * figures is taken apart in order. A word moved here ends up on another piece.
 */
const en = {
  person: 'Amina Haddad',
  second: 'Seller since 2021',
  rooms: ['Orders', 'Products', 'Bookings', 'Customers', 'Payouts', 'Discounts', 'Reviews'],
  times: ['18:00', '19:30', '21:00'],
  messages: 'Messages',
  tones: ['On its way', 'Paid', 'Declined', 'Late', 'Gift', 'Closed'],
  shop: 'This week',
  foot: 'Counted since Monday.',
  bowl: 'Hand-thrown tea bowl',
  left: '12 left',
  order: 'Order 1042',
  figures: ['Visits', 'Orders', 'Income', 'Waiting', 'Returns'],
  sub: '+12 %',
  price: 'Price',
  help: 'What the buyer pays.',
  error: 'Give a price above 0.',
  most: 'Most',
  search: 'Search in your orders',
  why: 'Why do you decline?',
  cancel: 'Cancel',
}

/**
 * Typed after the English table, so a missing key doesn't compile. The length of the lists is not
 * checked, so each needs as many entries as its English one, in the same order.
 */
const ar: typeof en = {
  person: 'أمينة حداد',
  second: 'تبيع منذ 2021',
  rooms: ['الطلبات', 'المنتجات', 'الحجوزات', 'الزبائن', 'الدفعات', 'الخصومات', 'التقييمات'],
  times: ['18:00', '19:30', '21:00'],
  messages: 'الرسائل',
  tones: ['في الطريق', 'مدفوع', 'مرفوض', 'متأخر', 'هدية', 'مغلق'],
  shop: 'هذا الأسبوع',
  foot: 'محسوب منذ يوم الاثنين.',
  bowl: 'وعاء شاي مصنوع باليد',
  left: 'بقي 12',
  order: 'الطلب 1042',
  figures: ['الزيارات', 'الطلبات', 'الدخل', 'في الانتظار', 'المرتجعات'],
  sub: '+12 %',
  price: 'السعر',
  help: 'ما يدفعه المشتري.',
  error: 'أدخل سعرًا أكبر من 0.',
  most: 'الأقصى',
  search: 'ابحث في طلباتك',
  why: 'لماذا ترفض؟',
  cancel: 'إلغاء',
}

/**
 * Paired by index with words.tones: 'accent' goes with 'On its way' and 'warning', at 3, with
 * 'Late'. The order's row below uses that last pair again through words.tones[3].
 */
const tones: Tone[] = ['accent', 'positive', 'negative', 'warning', 'purple', 'muted']
const nothing = () => {}

/**
 * Takes its direction from useRow instead of a fixed row style, and wraps when the pieces don't
 * fit on one line.
 */
function Line({children}: {children: ReactNode}) {
  const direction = useRow()
  return <View style={[direction, a.flex_wrap, a.align_center, a.gap_md]}>{children}</View>
}

/**
 * Draws nothing but still counts as a child element. Placed between two rows, it shows how a
 * Surface copes with a child that turns out empty.
 */
const Blank = () => null

/**
 * Each figure shows another case: a large count with a line beneath it, a pressable count, an
 * amount with its currency, no value at all, and a count of 0. The last two differ on purpose in
 * their props: one passes no count, the other passes zero.
 */
function Figures({words}: {words: typeof en}) {
  const [visits, orders, income, waiting, returns] = words.figures
  return (
    <Surface title={words.shop} footnote={words.foot}>
      <StatGroup>
        <Stat label={visits} count={18240} sub={words.sub} compact />
        <Stat label={orders} count={37} onPress={nothing} />
        <Stat label={income} amount={4820} currency="MAD" compact />
        <Stat label={waiting} />
        <Stat label={returns} count={0} />
      </StatGroup>
    </Surface>
  )
}

/** The pieces that the seller's, buyer's and wallet's screens are built of. */
export function StudioKit() {
  const words = useSay()(en, ar)
  // The label is also the item's key, so onSelect can hand its value straight to setRoom, and the
  // text at the foot of the page can show it as it is.
  const [room, setRoom] = useState(words.rooms[0])
  // Starts on the second time, 19:30, so the row opens with a selected pill between two that are
  // not.
  const [time, setTime] = useState(words.times[1])
  // The negative margin around the room pills takes back the page's side padding, so that they can
  // run from edge to edge.
  return (
    <View style={a.gap_xl}>
      <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
        <SiblingPills
          items={words.rooms.map(label => ({key: label, label}))}
          selectedKey={room}
          onSelect={setRoom}
          accessibilityLabel="Rooms"
        />
      </View>
      <Line>
        {words.times.map(label => (
          <Pill
            key={label}
            label={label}
            selected={label === time}
            onPress={() => setTime(label)}
          />
        ))}
        <DoorPill label={words.messages} count={5} onPress={nothing} />
        <Count count={3} />
        <Count count={120} />
      </Line>
      <Line>
        {tones.map((tone, index) => (
          <Status key={tone} tone={tone} label={words.tones[index]} />
        ))}
      </Line>
      <Figures words={words} />
      <Surface>
        <Row
          icon={Bag}
          title={words.bowl}
          subtitle={words.left}
          value="240"
          chevron
          onPress={nothing}
        />
        <Blank />
        <Row
          leading={<Icon icon={Bell} size="lg" tone="warning" />}
          title={words.order}
          trailing={<Status tone="warning" label={words.tones[3]} />}
        />
        <View style={a.p_md}>
          <Person displayName={words.person} subtitle={words.second} />
        </View>
      </Surface>
      <Field
        label={words.price}
        prefix="MAD"
        helper={words.help}
        defaultValue="240"
        keyboardType="decimal-pad"
        action={{label: words.most, onPress: nothing}}
      />
      <Field label={words.price} prefix="MAD" error={words.error} defaultValue="0" />
      <Field label={words.search} kind="search" defaultValue="1042" />
      <Field label={words.why} optional multiline numberOfLines={3} />
      <Surface>
        <Loading rows={2} leading="thumb" subtitle />
      </Surface>
      <Loading rows={2} leading="face" />
      <Surface>
        <Loading stats={3} sub />
      </Surface>
      <Line>
        <Person size="lg" displayName={words.person} subtitle={words.second} onPress={nothing} />
        <Person size="xs" displayName={words.person} />
        <IconCircle icon={Bag} size="lg" />
      </Line>
      <Text style={a.text_sm}>{room}</Text>
    </View>
  )
}
