import {useReadOn} from '@/components/List/useReadOn'
import {findByWords} from '@/lib/strings/find'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSellerProductsQuery, useSellerProductsSearch} from '@/state/shop/queries/products'
import {rowsOf} from '@/state/trade/queries/pages'

interface Options {
  sellerDid?: string
  status?: string
  projectId?: string
  /** What is searched for. */
  words: string
  textOf?: (product: CommerceProduct) => string
  /** Where only some are wanted, they are searched for, too. */
  isWanted?: (product: CommerceProduct) => boolean
}

/** What somebody sells, and what of it fits what was typed. A search reads on in a list of its own until there is a screenful. */
export function useFoundProducts({
  sellerDid = '',
  status,
  projectId,
  words,
  textOf = ({title}) => title,
  isWanted,
}: Options) {
  const isSearching = words !== '' || !!isWanted
  const list = useSellerProductsQuery(sellerDid, status, true, projectId)
  const search = useSellerProductsSearch(sellerDid, status, isSearching, projectId)
  // What is there already can be looked through at once.
  const all = rowsOf(search.data ?? list.data, page => page.products)
  const products = isWanted ? all.filter(isWanted) : all
  const found = findByWords(products, words, textOf)
  const query = isSearching ? search : list
  useReadOn(query, isSearching, found.length)
  return {products, found, query}
}
