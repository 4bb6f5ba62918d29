/*
 * Draws the page that stands before the first question: a mark, a greeting, a line under it and a
 * list of offers. It holds its words back until role and profile are known or the wait is over,
 * then shows them together in room that was reserved for them, so nothing jumps. Role, time and
 * visit number go into `offersOf`, and a tapped offer goes up through `onOffer`; the page itself
 * starts nothing.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, ScrollView, View} from 'react-native'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Moon_Stroke2_Corner0_Rounded as Moon} from '@/components/icons/Moon'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {useReading} from '@/components/kit/reading'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {Icon, type KitIcon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AssistantAct} from '@/lib/assistant/ideas/ideas'
import {useInTime} from '@/lib/async/slow-values'
import {greetingOf} from '@/state/assistant/ask/greeting/hello'
import type {SellerRole} from '@/state/assistant/talk/seller-role'
import {useTickEveryMinute} from '@/state/device/tick'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {type SellerChip, sellerSubline} from '../seller/chips'
import {MOST_OFFERS, type Offer, offersOf} from './offers'

/**
 * One table serves both sorts of offer, looked up by a chip's key or by the kind of an idea's act.
 * The `Record` type makes a new key or kind without an icon fail to compile.
 */
const ICONS: Record<AssistantAct['kind'] | SellerChip['key'], KitIcon> = {
  eat: BowlIcon,
  stay: Moon,
  do: Ticket,
  ask: Sparkle,
  ride: Car,
  list: Camera,
  photo: Camera,
  sell: Bag,
  setup: Bag,
  week: Calendar,
  post: Pencil,
}

/**
 * Lives in the module, so it outlasts the page and starts again at 0 only when the app is loaded
 * anew.
 */
let visits = 0
const nextVisit = () => visits++

/**
 * Used twice: as the least height of a row and to reserve the list's room, 5 * 48 = 240, before
 * there are offers.
 */
const OFFER_HEIGHT = 48
const TWO_LINES = 40
/** So long the page waits to know for whom it is. */
const WAITS_MS = 1500

interface Props {
  /**
   * Null as long as it is not known whether this person sells.
   */
  role: SellerRole
  isStill: boolean
  onOffer: (offer: Offer) => void
}

/** Before the first question: a hello, and what one could ask for now. */
export function AskHome({role, isStill, onOffer}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  // Each tick renders the page again, so the greeting and the offers follow the hour while it
  // stays open.
  const now = new Date(useTickEveryMinute())
  // `nextVisit` is handed over, not called, so React runs it when the page mounts and not at each
  // render. Otherwise each minute's tick would take a new turn and change the offers under the
  // reader.
  const [turn] = useState(nextVisit)
  const {data: profile, isLoading} = useProfileQuery({did: useSession().currentAccount?.did})
  // Three results are told apart below: undefined keeps the places empty, true uses the role and
  // the name, and false shows the page without either.
  const inTime = useInTime(role !== null && !isLoading, WAITS_MS, !isStill)
  const isKnown = inTime !== undefined
  // What is told later changes nothing under a finger.
  const shownRole = inTime ? role : null
  // 'Lea Maria' gives 'Lea'. The `|| []` catches a late or missing profile, and the default then
  // makes the name an empty string.
  const [first = ''] = (inTime && profile?.displayName?.trim().split(/\s+/)) || []
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[a.flex_grow, a.justify_end, a.px_lg, a.gap_xl, a.py_lg]}
    >
      <View style={[a.flex_1, a.align_center, a.justify_center, a.gap_sm]}>
        <AskMirvakMark size={84} paused={isStill} />
        {/* The words have their room before they are there. */}
        <Text
          accessibilityRole="header"
          style={[a.text_3xl, a.font_bold, a.leading_tight, a.text_center, a.pt_md]}
        >
          {isKnown ? greetingOf(t, first, now) : ' '}
        </Text>
        <Text
          style={[
            a.text_md,
            a.leading_snug,
            a.text_center,
            atoms.text_contrast_medium,
            {minHeight: TWO_LINES},
          ]}
        >
          {isKnown ? sellerSubline(i18n, shownRole) : ''}
        </Text>
      </View>
      <View style={{minHeight: MOST_OFFERS * OFFER_HEIGHT}}>
        {isKnown &&
          offersOf({i18n, now, turn, role: shownRole}).map(offer => (
            <OfferRow key={offer.text} offer={offer} onPress={() => onOffer(offer)} />
          ))}
      </View>
    </ScrollView>
  )
}

/**
 * Chips and ideas both carry an `act`, but only chips have a `key`, so the icon is chosen by
 * asking for `key` first. The row's text is also its accessibility label.
 */
function OfferRow({offer, onPress}: {offer: Offer; onPress: () => void}) {
  const {row} = useReading()
  const {atoms} = useTheme()
  const playHaptic = useHaptics()
  return (
    <Pressable
      role="button"
      accessibilityLabel={offer.text}
      onPress={() => {
        playHaptic('Light')
        onPress()
      }}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        {minHeight: OFFER_HEIGHT},
        pressed && {opacity: 0.5},
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 36, height: 36},
          atoms.bg_contrast_50,
        ]}
      >
        <Icon icon={ICONS['key' in offer ? offer.key : offer.act.kind]} />
      </View>
      <Text style={[a.flex_1, a.text_md, a.font_medium]}>{offer.text}</Text>
    </Pressable>
  )
}
