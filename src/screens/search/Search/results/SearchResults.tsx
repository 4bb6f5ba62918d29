import {useLingui} from '@lingui/react/macro'
import type {ReactElement, Ref} from 'react'
import type {PagerHandle} from '@/components/Pager/Pager'
import {type TabbedPage, TabbedPages} from '@/components/Pager/TabbedPages'
import {SearchScreenFeedsResults} from './SearchScreenFeedsResults'
import {SearchScreenPostResults} from './SearchScreenPostResults'
import {SearchScreenProductResults} from './SearchScreenProductResults'
import {SearchScreenUserResults} from './SearchScreenUserResults'

interface Props {
  ref?: Ref<PagerHandle>
  /** The free words, and the whole line that posts are searched with. */
  query: string
  queryWithParams: string
  languages: ReactElement
  /** The line names whose posts are looked for. */
  hasAuthor: boolean
  /** One person's posts are searched: there is nothing else to find. */
  isOfOnePerson: boolean
  initialPage: number
  onPageSelected: (page: number) => void
}

/** What the network has for a search, a page for each kind. */
export function SearchResults({
  ref,
  query,
  queryWithParams,
  languages,
  hasAuthor,
  isOfOnePerson,
  initialPage,
  onPageSelected,
}: Props) {
  const {t} = useLingui()
  const posts = {query: queryWithParams, languages, hasAuthor}
  const ofPosts: TabbedPage[] = [
    {
      title: t`Top`,
      render: ({active, list}) => (
        <SearchScreenPostResults {...posts} sort="top" active={active} ref={list} />
      ),
    },
    {
      title: t`Latest`,
      render: ({active, list}) => (
        <SearchScreenPostResults {...posts} sort="latest" active={active} ref={list} />
      ),
    },
  ]
  const others: TabbedPage[] = [
    {
      title: t`People`,
      render: ({active, list}) => (
        <SearchScreenUserResults query={query} active={active} ref={list} />
      ),
    },
    {
      title: t`Feeds`,
      render: ({active, list}) => (
        <SearchScreenFeedsResults query={query} active={active} ref={list} />
      ),
    },
    {
      title: t`Products`,
      render: ({list}) => <SearchScreenProductResults query={query} ref={list} />,
    },
  ]
  return (
    <TabbedPages
      ref={ref}
      pages={isOfOnePerson ? ofPosts : [...ofPosts, ...others]}
      initialPage={initialPage}
      onPageSelected={onPageSelected}
    />
  )
}
