/*
 * Three screens, for likes, reposts and quotes, hand their texts and their list to one shared
 * frame. The frame builds the post's address from the route, asks for the post to fill the header,
 * and gives the same address to the list. Header and list load separately, so neither waits for
 * the other.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import * as Layout from '@/components/Layout'
import {makeRecordUri} from '@/lib/links/urls'
import {usePostQuery} from '@/state/posts/queries/query'
import {useWholeShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {PostLikedBy, PostQuotes, PostRepostedBy} from './lists'

interface Props {
  params: {name: string; rkey: string}
  testID: string
  title: string
  /**
   * Called only once the post is there, so it needs no case for a missing one.
   */
  subtitleOf: (post: PostView) => string
  List: ComponentType<{uri: string}>
}

/** Who did something with a post, and how many they are. */
function PostPeople({params: {name, rkey}, testID, title, subtitleOf, List}: Props) {
  const uri = makeRecordUri(name, 'app.zudi.feed.post', rkey)
  // Until the post has come, title and subtitle are both undefined, so the title never stands
  // there without its count.
  const {data: post} = usePostQuery(uri)
  useWholeShell()
  return (
    <Layout.Screen testID={testID}>
      <Layout.ViewHeader title={post && title} subtitle={post && subtitleOf(post)} />
      <List uri={uri} />
    </Layout.Screen>
  )
}

/**
 * A post without a likeCount is taken to have 0. The # stands for the number: in English 1 gives
 * "1 like" and 5 gives "5 likes".
 */
export function PostLikedByScreen({route}: ScreenProps<'PostLikedBy'>) {
  const {t} = useLingui()
  return (
    <PostPeople
      params={route.params}
      testID="postLikedByScreen"
      title={t`Liked by`}
      subtitleOf={({likeCount = 0}) => t`${plural(likeCount, {one: '# like', other: '# likes'})}`}
      List={PostLikedBy}
    />
  )
}

export function PostRepostedByScreen({route}: ScreenProps<'PostRepostedBy'>) {
  const {t} = useLingui()
  return (
    <PostPeople
      params={route.params}
      testID="postRepostedByScreen"
      title={t`Reposted by`}
      subtitleOf={({repostCount = 0}) =>
        t`${plural(repostCount, {one: '# repost', other: '# reposts'})}`
      }
      List={PostRepostedBy}
    />
  )
}

export function PostQuotesScreen({route}: ScreenProps<'PostQuotes'>) {
  const {t} = useLingui()
  return (
    <PostPeople
      params={route.params}
      testID="postQuotesScreen"
      title={t`Quotes`}
      subtitleOf={({quoteCount = 0}) =>
        t`${plural(quoteCount, {one: '# quote', other: '# quotes'})}`
      }
      List={PostQuotes}
    />
  )
}
