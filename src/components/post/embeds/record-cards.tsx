/*
 * Turns the views of feeds, lists and starter packs into the props of a RecordCard: a link, a
 * name, a line naming the creator and a picture. Feeds and lists also come in a moderated form,
 * which wraps the same card in a ContentHider fed with the moderation decision for content lists.
 * On a press, feed and list cards hand the view they already hold to the query cache.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {AtUri} from '@/atproto/ids/at-uri'
import type {StarterPackViewBasic} from '@/atproto/lexicon/graph'
import {moderateFeedGenerator, moderateUserList} from '@/atproto/moderation/decide'
import {useFormatPostStatCount} from '@/components/CountWheel/format'
import {StarterPack as StarterPackIcon} from '@/components/icons/StarterPack'
import {ContentHider} from '@/components/moderation/ContentHider'
import {atoms as a} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {makeProfileLink} from '@/lib/links/makers'
import type {ParsedRecord} from '@/lib/records/post'
import {displayHandle} from '@/lib/strings/handles'
import {hasProp} from '@/lib/strings/text'
import {useModerationOpts} from '@/state/moderation/options'
import {precacheFeedFromGeneratorView, precacheList} from '@/state/queries/feed-source/queries'
import {RecordCard} from './RecordCard'

/**
 * Picks from the union of parsed records the one with this type, so that embed.view has the shape
 * of that record and a feed card cannot be given a list.
 */
interface Props<Type extends ParsedRecord['type']> {
  embed: Extract<ParsedRecord, {type: Type}>
}

const keyOf = (uri: string) => new AtUri(uri).rkey

export function ModeratedFeedEmbed({embed}: Props<'feed'>) {
  const opts = useModerationOpts()
  // As long as there are no moderation options there is no decision either, and the hider gets
  // undefined.
  const modui = opts && moderateFeedGenerator(embed.view, opts).ui('contentList')
  return (
    <ContentHider modui={modui} childContainerStyle={a.pt_xs}>
      <FeedEmbed embed={embed} />
    </ContentHider>
  )
}

export function FeedEmbed({embed: {view}}: Props<'feed'>) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  // For the byline only; the link is built from the creator as it came.
  const creator = displayHandle(view.creator.handle)
  return (
    <RecordCard
      to={makeProfileLink(view.creator, 'feed', keyOf(view.uri))}
      title={view.displayName}
      byline={t`Feed by ${creator}`}
      avatar={<UserAvatar type="algo" size={48} avatar={view.avatar} />}
      onPress={() => precacheFeedFromGeneratorView(queryClient, view)}
    />
  )
}

export function ModeratedListEmbed({embed}: Props<'list'>) {
  const opts = useModerationOpts()
  // Lists have a decision function of their own, but are judged for the same place, contentList,
  // as feeds are.
  const modui = opts && moderateUserList(embed.view, opts).ui('contentList')
  return (
    <ContentHider modui={modui} childContainerStyle={a.pt_xs}>
      <ListEmbed embed={embed} />
    </ContentHider>
  )
}

export function ListEmbed({embed: {view}}: Props<'list'>) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const creator = displayHandle(view.creator.handle)
  // Changes the byline alone: both kinds of list share the link, the picture and the precaching.
  const isModeration = view.purpose === 'app.zudi.graph.defs#modlist'
  return (
    <RecordCard
      to={makeProfileLink(view.creator, 'lists', keyOf(view.uri))}
      title={view.name}
      byline={isModeration ? t`Moderation list by ${creator}` : t`List by ${creator}`}
      avatar={<UserAvatar type="list" size={40} avatar={view.avatar} />}
      onPress={() => precacheList(queryClient, view)}
    />
  )
}

/** Fewer than these say nothing about a starter pack. */
const JOINED_AT_LEAST = 50

export function StarterPackEmbed({starterPack}: {starterPack: StarterPackViewBasic}) {
  const {t} = useLingui()
  const format = useFormatPostStatCount()
  // A missing count is taken as 0, which is below the limit and so shows no note.
  const {record, creator, uri, joinedAllTimeCount = 0} = starterPack
  const handle = displayHandle(creator.handle)
  const by = t`Starter pack by ${handle}`
  const joined = format(joinedAllTimeCount)
  // The raw number chooses between one and other, while the formatted text is what gets printed.
  // The sentence is built in any case and dropped below the limit: 49 shows no note, 50 does.
  const note = t`${plural(joinedAllTimeCount, {
    one: `${joined} person has joined with it`,
    other: `${joined} people have joined with it`,
  })}`
  // A record without a name takes the creator line as its title too, so that the card is never
  // left without one.
  return (
    <RecordCard
      to={`/starter-pack/${creator.handle}/${keyOf(uri)}`}
      title={hasProp(record, 'name') ? String(record.name) : by}
      byline={by}
      note={joinedAllTimeCount < JOINED_AT_LEAST ? undefined : note}
      avatar={<StarterPackIcon width={40} gradient="sky" />}
    />
  )
}
