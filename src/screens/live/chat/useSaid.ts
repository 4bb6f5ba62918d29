import {useLingui} from '@lingui/react/macro'
import {useNamed} from '@/components/kit/named'
import {isolated} from '@/lib/strings/text'
import {giftWords, type RoomLine} from '@/state/live/lines'
import {useAuthor} from './useAuthor'
import {useNamedGift} from './useNamedGift'

/** A line of a room with its author, as it is shown and as it is read out. */
export function useSaid(line: RoomLine, isOwnRoom = false) {
  const {t} = useLingui()
  const named = useNamed()
  const author = useAuthor(line.did, isOwnRoom && line.kind === 'chat')
  const gift = useNamedGift(line.gift)
  const given = gift && giftWords(gift)
  const who = isolated(author.name)
  const words = given ? t`${who} sent ${given}` : line.text
  return {...author, isGift: !!given, words, spoken: given ? words : named(author.name, words)}
}
