/*
 * Shows the composer's sell panel over a made-up market that can be full, empty, failing or
 * loading. The pills choose the state, and Sample builds a source for it once and gives it to
 * SellPanel with an account ID of its own. The source answers the same calls as the real one, with
 * delays, pages and errors made here. The listing lives in Sample, so a change of state starts it
 * afresh.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {Pill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {LinkSource, OnSale} from '@/lib/composer/listing/linkable'
import {listingNeeds, newListing} from '@/lib/composer/listing/listing'
import {SellPanel} from '@/screens/composer/sell/SellPanel'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {Line, useSay} from './pieces'

/** The cache keeps the answers of each state apart by the account. */
const accountOf = (state: State) => `did:plc:${state}`
const EN = [
  'Copper lamp',
  'Hand-thrown tea bowl',
  'Rug from Azilal',
  'Olive spoon',
  'Book of tiles',
]
const AR = ['مصباح نحاسي', 'وعاء شاي مصنوع يدويًا', 'سجادة من أزيلال', 'ملعقة زيتون', 'كتاب الزليج']

const states = ['full', 'empty', 'failed', 'loading'] as const
/**
 * Taken from the list, so a new state must also get a name in Selling before it compiles.
 */
type State = (typeof states)[number]

/** A market with 40 things in two pages. Its second page fails once, as does the whole of a failed one. */
function sourceOf(state: State, titles: string[], pictures: (string | undefined)[]): LinkSource {
  // Holds the cursors that still have to fail. It lives as long as the source, which is what makes
  // a retry succeed.
  const failsAt = new Set(state === 'failed' ? ['', 'next', 'services'] : ['next'])
  const page = async (begin: number, cursor: string): Promise<OnSale[]> => {
    // A promise that never settles keeps the panel loading.
    if (state === 'loading') return new Promise(() => {})
    await new Promise(resolve => setTimeout(resolve, 400))
    if (state === 'empty') return []
    // delete is true only when the cursor was still in the set, so it tests and uses up the
    // failure in one step. The rows after it vary by index: row 6 has title 6 % 5 = 1, belongs to
    // the other seller and costs 0, while row 1 costs 40 + 35 = 75.
    if (failsAt.delete(cursor)) throw new MirvakApiError('No answer', 0, 'NETWORK_ERROR')
    return Array.from({length: 20}, (_, i) => ({
      id: begin + i,
      title: titles[i % titles.length],
      sellerDid: i % 3 ? accountOf(state) : 'did:plc:other',
      price: i % 7 === 6 ? 0 : 40 + 35 * i,
      currency: 'MAD',
      images: [pictures[i % pictures.length]].filter(Boolean),
    }))
  }
  // No cursor gives IDs 0 to 19 and 'next' as the cursor. Asking with 'next' gives 20 to 39 and no
  // cursor, which ends the list. An empty market has no second page.
  const products = async ({cursor = ''}: {cursor?: string}) => ({
    products: await page(cursor ? 20 : 0, cursor),
    cursor: cursor || state === 'empty' ? undefined : 'next',
  })
  // The IDs start at 100 to stay clear of the products. Both service calls share one cursor name,
  // so in the failed state only the first of them fails.
  const services = async () => ({services: (await page(100, 'services')).slice(0, 2)})
  return {
    searchProducts: products,
    // The seller is ignored: both product calls read the same pages and the same failures.
    getSellerProducts: (_, query) => products(query),
    services: {searchServices: services, listServices: services},
  }
}

/** What the composer shows of a sale. */
export function Selling() {
  const say = useSay()
  const {data: other} = useProfileQuery({did: 'youssef.mirvak.test'})
  const [state, setState] = useState<State>('full')
  const names = {
    full: say('Full', 'ممتلئ'),
    empty: say('Empty', 'فارغ'),
    failed: say('Failed', 'تعذّر'),
    loading: say('Loading', 'يُحمَّل'),
  }
  // The sample waits for the profile, whose pictures go into the source when it is made. Its key
  // is the state, so another pill mounts a new one with a new listing, source and refusal.
  return (
    <View style={a.gap_lg}>
      <Line>
        {states.map(one => (
          <Pill
            key={one}
            label={names[one]}
            selected={one === state}
            onPress={() => setState(one)}
          />
        ))}
      </Line>
      {other && <Sample key={state} state={state} pictures={[other.banner, other.avatar]} />}
    </View>
  )
}

function Sample({state, pictures}: {state: State; pictures: (string | undefined)[]}) {
  const say = useSay()
  const [listing, setListing] = useState(() => newListing('product', 'MAD'))
  const [isOpen, setOpen] = useState(true)
  // The failed state starts with a refused price, to show the message without sending anything.
  const [isRefused, setRefused] = useState(state === 'failed')
  // Kept in state because a source made in each render would have its failures back each time, and
  // no retry would get through.
  const [source] = useState(() => sourceOf(state, say(EN, AR), pictures))
  // Stands for a post that already has a title and media. In the other states both are absent, so
  // listingNeeds is told of neither.
  const isFull = state === 'full'
  return (
    <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
      <SellPanel
        listing={listing}
        onChange={next => {
          setListing(next)
          // Any edit takes the refusal away, since it spoke of the listing as it was before.
          setRefused(false)
        }}
        onRemove={() => setListing(newListing('product', 'MAD'))}
        isOpen={isOpen}
        onToggle={() => setOpen(!isOpen)}
        missing={listingNeeds(listing, {title: isFull ? EN[0]! : '', hasMedia: isFull})}
        did={accountOf(state)}
        source={source}
        refusal={
          isRefused
            ? {
                problem: 'price-high',
                text: say('The price must be at most 100.', 'يجب ألا يتجاوز السعر 100.'),
              }
            : undefined
        }
      />
    </View>
  )
}
