import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import type {RichText} from '@/atproto/rich-text/rich-text'
import {attempt} from '@/base/attempt'
import {useDialogContext} from '@/components/Dialog'
import {ArrowsDiagonalOut_Stroke2_Corner0_Rounded as Whole} from '@/components/icons/ArrowsDiagonalOut'
import {Bookmark} from '@/components/icons/Bookmark'
import {
  CC_Stroke2_Corner0_Rounded as CaptionsOff,
  CC_Filled_Corner0_Rounded as CaptionsOn,
} from '@/components/icons/CC'
import {ChainLink_Stroke2_Corner0_Rounded as ChainLink} from '@/components/icons/ChainLink'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {Playlist_Stroke2_Corner0_Rounded as Playlist} from '@/components/icons/Playlist'
import {Stitch_Stroke2_Corner0_Rounded as Stitch} from '@/components/icons/Stitch'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useRow} from '@/components/kit/row'
import {useGlobalReportDialogControl} from '@/components/moderation/report/ReportDialog'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {shareUrl} from '@/lib/links/share'
import {toZudiAppUrl} from '@/lib/links/urls'
import {isStitchAllowed} from '@/lib/posts/who-may-quote'
import {mediaOf} from '@/lib/records/post'
import {headOf} from '@/lib/strings/text'
import {copyText} from '@/platform/clipboard'
import {currentProfile} from '@/state/cache/profile-shadow'
import {useBookmarkMutation} from '@/state/posts/queries/bookmarks/mutation'
import {usePostgateQuery} from '@/state/posts/queries/postgate/query'
import {useDeletePost} from '@/state/posts/useDeletePost'
import {useQuotePost} from '@/state/posts/useQuotePost'
import {useSetSubtitlesEnabled, useSubtitlesEnabled} from '@/state/preferences'
import {useSession} from '@/state/session'
import {parkVideoLightbox} from '@/state/videos/lightbox'
import {clipPush} from '@/state/videos/video-strip/clip-navigation'
import {
  cycleVideoStripSpeed,
  toggleVideoStripImmersive,
  useOwnsVideoStrip,
  useVideoStrip,
} from '@/state/videos/video-strip/strip'
import {CircleCard, useCircleLook} from './CircleCard'
import {RecentChats} from './RecentChats'
import {ShareToAppsRow} from './ShareToAppsRow'

interface Props {
  post: PostView
  richText: RichText
  onQuote?: () => void
  onAddToPlaylist: () => void
}

/** Of a post's words, as many as name it in the phone's share sheet. */
const TITLE = 80

/** Where a post can be sent, and what else can be done with it, above all while it is watched. */
export function WatchOptions({post, richText, onQuote, onAddToPlaylist}: Props) {
  const {t} = useLingui()
  const {hasSession, currentAccount} = useSession()
  const isOwn = post.author.did === currentAccount?.did
  const {close} = useDialogContext()
  const row = useRow()
  const look = useCircleLook()
  const quote = useQuotePost(post, onQuote)
  const onceGone = useOnceGone()
  const isWatched = useOwnsVideoStrip(post.uri)
  const isVideo = mediaOf(post)?.type === 'video'
  const author = currentProfile(post.author)
  const url = toZudiAppUrl(makeProfileLink(author, 'post', new AtUri(post.uri).rkey))

  const copy = async () => {
    await copyText(url)
    Toast.show(t`Link copied`)
  }
  return (
    <View style={a.gap_lg}>
      {hasSession && <RecentChats postUri={post.uri} />}
      <ShareToAppsRow
        url={url}
        circleBg={look.circleBg}
        onPressShareVia={() => close(() => void shareUrl(url, headOf(richText.text, TITLE)))}
      />
      <View style={[row, a.flex_wrap, {rowGap: 16, columnGap: 7}]}>
        <CircleCard
          {...look}
          icon={ChainLink}
          label={t`Link`}
          onPress={() => close(() => void copy())}
        />
        {hasSession && quote && (
          <CircleCard
            {...look}
            icon={Quote}
            label={t`Quote`}
            onPress={() => close(() => onceGone(quote))}
          />
        )}
        {hasSession && !isWatched && <SaveCard post={post} />}
        {isWatched && isVideo && <PlayingCards />}
        {isWatched && (
          <CircleCard
            {...look}
            icon={Whole}
            label={t({message: 'Clean view', comment: 'Hides the words and buttons on a video'})}
            onPress={() => close(toggleVideoStripImmersive)}
          />
        )}
        {hasSession && isVideo && (
          <CircleCard {...look} icon={Playlist} label={t`Playlist`} onPress={onAddToPlaylist} />
        )}
        {hasSession && isVideo && <StitchCard post={post} />}
        {isWatched && isOwn && <DeleteCard post={post} />}
        {isWatched && hasSession && !isOwn && <ReportCard post={post} />}
      </View>
    </View>
  )
}

/** The sheet stays: one sees and hears at once what they do. */
function PlayingCards() {
  const {t, i18n} = useLingui()
  const look = useCircleLook()
  const speed = i18n.number(useVideoStrip()?.speed ?? 1)
  const hasCaptions = useSubtitlesEnabled()
  const setCaptions = useSetSubtitlesEnabled()
  return (
    <>
      <CircleCard
        {...look}
        icon={Clock}
        label={t({message: `Speed ${speed}×`, comment: 'How fast a video plays'})}
        onPress={cycleVideoStripSpeed}
      />
      <CircleCard
        {...look}
        icon={hasCaptions ? CaptionsOn : CaptionsOff}
        label={t`Captions`}
        selected={hasCaptions}
        onPress={() => setCaptions(!hasCaptions)}
      />
    </>
  )
}

function SaveCard({post}: {post: PostView}) {
  const {t} = useLingui()
  const {close} = useDialogContext()
  const look = useCircleLook()
  const {mutateAsync: bookmark} = useBookmarkMutation()
  const isSaved = !!post.viewer?.bookmarked
  const save = () =>
    attempt(
      async () => {
        await bookmark(isSaved ? {action: 'delete', uri: post.uri} : {action: 'create', post})
        Toast.show(isSaved ? t`Removed from saved` : t`Saved`)
      },
      () => Toast.show(t`The post could not be saved`, {type: 'error'}),
    )
  return (
    <CircleCard
      {...look}
      icon={Bookmark}
      label={isSaved ? t`Unsave` : t`Save`}
      onPress={() => close(() => void save())}
    />
  )
}

/** One's own video after a part of this one, where its author allows that. */
function StitchCard({post}: {post: PostView}) {
  const {t} = useLingui()
  const {close} = useDialogContext()
  const look = useCircleLook()
  const {data: gate, isPending, isError} = usePostgateQuery({postUri: post.uri})
  const media = mediaOf(post)
  if (isError || media?.type !== 'video' || !isStitchAllowed(gate?.embeddingRules)) return null
  const open = () => {
    parkVideoLightbox()
    clipPush('StitchTrim', {postUri: post.uri, videoUrl: media.view.playlist})
  }
  return (
    <CircleCard
      {...look}
      icon={Stitch}
      label={t`Stitch`}
      disabled={isPending}
      onPress={() => close(open)}
    />
  )
}

function DeleteCard({post}: {post: PostView}) {
  const {t} = useLingui()
  const {close} = useDialogContext()
  const look = useCircleLook()
  const askToDelete = useDeletePost(post)
  return (
    <CircleCard
      {...look}
      destructive
      icon={Trash}
      label={t`Delete`}
      onPress={() => close(() => void askToDelete())}
    />
  )
}

function ReportCard({post}: {post: PostView}) {
  const {t} = useLingui()
  const {close} = useDialogContext()
  const look = useCircleLook()
  const {open: report} = useGlobalReportDialogControl()
  const subject = {...post, $type: 'app.zudi.feed.defs#postView'} as const
  return (
    <CircleCard
      {...look}
      destructive
      icon={Flag}
      label={t`Report`}
      onPress={() => close(() => report({subject}))}
    />
  )
}

/**
 * For what needs the keyboard: whatever shows these ways puts it away as it leaves, which can be after
 * their action.
 */
function useOnceGone() {
  const isHere = useRef(false)
  const waiting = useRef<() => void>(undefined)
  useEffect(() => {
    isHere.current = true
    return () => {
      isHere.current = false
      waiting.current?.()
    }
  }, [])
  return (act: () => void) => {
    if (isHere.current) waiting.current = act
    else act()
  }
}
