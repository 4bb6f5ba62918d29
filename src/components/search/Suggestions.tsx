/*
 * Offers a strip of post tiles and up to three ways to go on with the typed words. The found posts
 * feed both: they are drawn as tiles and, together with the search history, given to completions,
 * so without posts nothing shows at all. AskShape is a frame that keeps no state, while
 * SuggestionTiles ties the first tile to the post held in the stage's ask.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useRef} from 'react'
import {type HostInstance, Pressable, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {completions} from '@/lib/search/completions'
import type {WordPlace} from '@/state/home/explore/word-flight'
import {offerLanding, withdrawLanding} from '@/state/posts/handoffs/landings'
import {useSuggestionPosts} from '@/state/search/ask-posts'
import {useSearchHistory} from '@/state/search/history'
import {useStage} from '@/state/shell/spine/stage'
import {TermRow} from './TermRow'
import {TileRow} from './tiles'

const MOST_TERMS = 3

interface Props {
  typed: string
  /** What is offered above already. */
  known: readonly string[]
  /**
   * Gets a place only from a term row; “See all” passes the typed text alone.
   */
  onPick: (text: string, line?: WordPlace) => void
}

/** What one finds for the words so far: how they may go on, and posts to look at. */
export function Suggestions({typed, known, onPick}: Props) {
  const {t} = useLingui()
  const posts = useSuggestionPosts(typed)
  const {terms} = useSearchHistory()
  if (!posts.length) return null
  // Compared in lower case, so a known “Salma” also drops the completion “salma”. The known ones
  // go before the cut to MOST_TERMS: of five completions with two known, three rows are still
  // left.
  const above = new Set(known.map(text => text.toLowerCase()))
  const more = completions(typed, posts, terms).filter(text => !above.has(text.toLowerCase()))
  return (
    <AskShape
      title={t`Posts about it`}
      action={{label: t`See all`, onPress: () => onPick(typed)}}
      tiles={<SuggestionTiles posts={posts} />}
    >
      {more.slice(0, MOST_TERMS).map(term => (
        <TermRow key={term} term={term} icon="search" onPress={line => onPick(term, line)} />
      ))}
    </AskShape>
  )
}

interface ShapeProps {
  title: string
  action: {label: string; onPress: () => void}
  tiles: ReactNode
  /** Rows of words. */
  children: ReactNode
}

/** The frame of what is suggested. */
export function AskShape({title, action, tiles, children}: ShapeProps) {
  const {row} = useReading()
  const {atoms} = useTheme()
  return (
    <View testID="searchSuggestions" style={a.pt_md}>
      <View style={[row, a.align_center, a.justify_between, a.gap_md, a.px_lg, a.pb_sm]}>
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          style={[a.flex_shrink, {fontSize: 16, fontWeight: '600'}]}
        >
          {title}
        </Text>
        <Pressable
          role="button"
          accessibilityLabel={action.label}
          hitSlop={14}
          onPress={action.onPress}
          style={({pressed}) => pressed && {opacity: 0.6}}
        >
          <Text style={[atoms.text_contrast_medium, {fontSize: 14}]}>{action.label}</Text>
        </Pressable>
      </View>
      {tiles}
      <View style={a.pt_xs}>{children}</View>
    </View>
  )
}

/** A photo that the question is about flies to its own tile, when that stands first. */
export function SuggestionTiles({posts}: {posts: readonly PostView[]}) {
  const first = useRef<HostInstance>(null)
  const asked = useStage(({ask}) => ask?.post?.uri)
  // Only the first tile carries the ref, so a landing can be offered just when the asked post
  // leads the list. If it stands second, uri is undefined and the effect does nothing.
  const uri = asked && posts[0]?.uri === asked ? asked : undefined
  // Depends on the address and not on the posts, so a new list with the same first post keeps its
  // landing. When uri changes, the cleanup withdraws the old landing before the next is offered,
  // and it runs on unmount too.
  useEffect(() => {
    if (!uri || !first.current) return
    offerLanding({postUri: uri, ref: first})
    return () => withdrawLanding(uri)
  }, [uri])
  return <TileRow posts={posts} firstRef={first} />
}
