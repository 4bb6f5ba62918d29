/*
 * Shows the posts found in one sort order, or asks guests to sign in. The session is checked
 * first: without one the list of posts is never mounted, and the button opens the logged-out view.
 * With one, the search props go on unchanged to the list, which also gets the language chooser and
 * the empty and failed states.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import type {ReactElement, Ref} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {Button, ButtonText} from '@/components/Button/Button'
import type {ListRef} from '@/components/List/List'
import {FoundPosts} from '@/components/search/FoundPosts'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import type {SearchSort} from '@/state/search/queries/posts'
import {useSession} from '@/state/session'
import {EmptyState, Failed, NoResultsText, SearchError} from './states'

interface Props {
  query: string
  sort: SearchSort
  active: boolean
  /** Chooses the language of the posts. */
  languages: ReactElement
  hasAuthor: boolean
  ref?: Ref<ListRef<PostView>>
}

/**
 * languages is taken out because it goes on under another name, as top; the remaining props, ref
 * among them, already have the names that FoundPosts is given.
 */
export function SearchScreenPostResults({languages, ...search}: Props) {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  if (!hasSession) {
    return (
      <SearchError title={t`Sign in to search through posts`}>
        <Button
          label={t`Sign in`}
          color="primary"
          size="large"
          onPress={() => setShowLoggedOut(true)}
        >
          <ButtonText>
            <Trans>Sign in</Trans>
          </ButtonText>
        </Button>
      </SearchError>
    )
  }
  return (
    <FoundPosts
      {...search}
      logContext="Search"
      top={languages}
      empty={
        <EmptyState>
          <NoResultsText query={search.query} />
        </EmptyState>
      }
      failed={(error, retry) => <Failed error={error} onRetry={retry} />}
    />
  )
}
