import type {RoomLine} from '@/state/live/lines'
import {useGiftCatalogQuery} from '@/state/money/queries/wallet/gifts'

/** A line names its gift as its giver reads it: here it is called as in the reader's own catalogue. */
export function useNamedGift(gift: RoomLine['gift']): RoomLine['gift'] {
  const {data: gifts} = useGiftCatalogQuery(!!gift)
  const known = gift && gifts?.find(({emoji}) => emoji === gift.emoji)
  return known ? {...gift, name: known.name} : gift
}

/** That catalogue is still on its way. */
export const useIsUnnamed = (gift: RoomLine['gift']) => useGiftCatalogQuery(!!gift).isLoading
