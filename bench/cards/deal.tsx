/*
 * Lays the whole deck in the middle of a table and flies it to four hands, as cards or as plain
 * views of the same size. Each card leaves a function in `flights` when it renders, and the global
 * `deal` calls them all. The global `show` has to come first, since `deal` moves nothing until a
 * table is rendered.
 */
import {createRoot} from 'react-dom/client'
import {View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {EASE, FLYING} from '@/components/games/cards/motion'
import {PlayingCard} from '@/components/games/cards/PlayingCard'
import {CARD_RATIO, MS, T} from '@/lib/games/look/table'
import {type Card, DECK} from '@/lib/mariass/deck'

const WIDTH = 56
const MIDDLE = {x: 167, y: 330}
const SEATS = [
  {x: 167, y: 640},
  {x: 320, y: 330},
  {x: 167, y: 40},
  {x: 14, y: 330},
]

interface Flight {
  card: Card
  order: number
  isPlain: boolean
}

/**
 * Keyed by card, so a table shown later replaces the functions of the one before.
 */
const flights = new Map<Card, (to: number) => void>()

/** One card on its way from the middle to its place in a hand; one's own lie face up. */
function Flying({card, order, isPlain}: Flight) {
  const dealt = useSharedValue(0)
  const seat = order % SEATS.length
  const {x, y} = SEATS[seat]
  // Order 5 falls to seat 1 at place -2.5: 45 to the left of the seat's point and turned by -10
  // degrees. Eight cards lie evenly about that point.
  const place = Math.floor(order / SEATS.length) - 3.5
  const style = useAnimatedStyle(() => {
    const way = dealt.get()
    return {
      transform: [
        {translateX: MIDDLE.x + (x + place * 18 - MIDDLE.x) * way},
        {translateY: MIDDLE.y + (y - MIDDLE.y) * way},
        {rotate: `${place * 4 * way}deg`},
      ],
    }
  }, [dealt, place, x, y])
  flights.set(card, to => {
    const flight = withTiming(to, {duration: MS.dealCard, easing: EASE})
    // The delay goes by order both ways, so the first card out is also the first one back.
    dealt.set(withDelay(order * MS.dealStep, flight))
  })
  return (
    <Animated.View style={[FLYING, style]}>
      {isPlain ? (
        <View style={{width: WIDTH, height: CARD_RATIO * WIDTH, backgroundColor: T.paper}} />
      ) : (
        <PlayingCard card={card} width={WIDTH} faceDown={seat > 0} />
      )}
    </Animated.View>
  )
}

const Table = ({isPlain}: {isPlain: boolean}) => (
  <View style={{flex: 1, backgroundColor: T.feltMid}}>
    {DECK.map((card, order) => (
      <Flying key={card} card={card} order={order} isPlain={isPlain} />
    ))}
  </View>
)

const root = createRoot(document.getElementById('root') as HTMLElement)
Object.assign(globalThis, {
  deal: (to: number) => {
    for (const fly of flights.values()) fly(to)
  },
  // Another key makes React mount a new table, with its cards at 0, in the middle.
  show: (isPlain: boolean) => root.render(<Table key={String(isPlain)} isPlain={isPlain} />),
})
