/*
 * Draws one thread and holds what its parts share: the post being answered, the reply just sent
 * and the menu's state. usePostThread gives the items and actions; the item at depth 0 is the
 * anchor, from which the header, the menu and a reply to the main post take their post. Rows ask
 * for a reply through ReplyProvider, which sets replyTo and so mounts the composer. Once a reply
 * is sent, the thread is told to show it, and ThreadList gets its address unless another reply is
 * being written by then.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import type {Post} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {useStable} from '@/base/useStable'
import * as Menu from '@/components/Menu'
import {LightboxPostMenu} from '@/components/posts/menu/LightboxPostMenu'
import {THREAD_HEAD_ROW} from '@/components/posts/thread/layout'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import {atoms as a} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import type {ShareApp} from '@/lib/links/share-apps'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useDeletedPosts} from '@/state/cache/post-shadow'
import {usePhotoArrival} from '@/state/posts/handoffs/photo-arrival'
import {usePhotoOpen} from '@/state/posts/handoffs/photo-open'
import {useUnstablePostSource} from '@/state/posts/handoffs/post-source'
import {PostThreadContextProvider} from '@/state/posts/queries/thread/context'
import {usePostThread} from '@/state/posts/queries/thread/query'
import type {ThreadListItem, ThreadPostItem} from '@/state/posts/queries/thread/types'
import {useRequireAuth} from '@/state/session'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {InlineReplyComposer, type InlineState} from './reply/InlineReplyComposer'
import {PublishedReply} from './reply/PublishedReply'
import {MobileComposePrompt} from './reply/ReplyBar'
import {ReplyProvider, type ReplyTarget, replyTargetOf} from './reply/reply-context'
import {shareReply} from './reply/share-reply'
import {ThreadBackButton} from './ThreadBackButton'
import {ThreadHeader} from './ThreadHeader'
import {ThreadList} from './ThreadList'
import {ThreadViewProvider} from './view-context'

interface Props {
  /** The address of the post that the thread is about; its author may be named by the handle. */
  uri: string
  /** A grid's picture flew into the thread, and flies back. */
  fromHome?: boolean
  /** Given by what holds the thread in place of a screen. */
  onPressBack?: () => void
  /**
   * Like onPressBack, this makes the thread no screen of its own and hides the controls; it hides
   * the main post's embed as well.
   */
  inPanel?: boolean
}

/** The main edition's bar invites to answer; elsewhere the thread does so itself. */
const BAR_REPLIES = IS_MIRVAK_V1

const isAnchor = (item: ThreadListItem): item is ThreadPostItem =>
  item.type === 'threadPost' && item.depth === 0

/** A post, what it answers and what answers it. */
export function PostThread({uri, fromHome = false, onPressBack, inPanel = false}: Props) {
  const {width} = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const goBack = useGoBack()
  const requireAuth = useRequireAuth()
  // Decides on the top inset and the reply bar. In a dialog or a panel the inset is 0, since what
  // holds the thread has to keep clear of the status bar.
  const isScreen = !onPressBack && !inPanel
  const topInset = isScreen ? insets.top : 0

  const thread = usePostThread(uri)
  const {context, state, data, actions} = thread
  // Undefined until the main post has loaded, so whatever needs it below has to wait or do
  // nothing.
  const anchor = data.items.find(isAnchor)
  const postSource = useUnstablePostSource(uri)
  const photo = usePhotoOpen(fromHome ? uri : null)
  // The top is the header's full height, its inset and its row, which is where the list begins. A
  // holder's own way back goes before the navigation's.
  const arrival = usePhotoArrival({
    photo,
    top: topInset + THREAD_HEAD_ROW,
    width,
    onLeft: onPressBack ?? goBack,
  })

  // Also says whether the composer is there at all: undefined means that no reply is being
  // written.
  const [replyTo, setReplyTo] = useState<ReplyTarget>()
  // What the composer last reported. Nothing here clears it when the field closes, so it is passed
  // on only together with replyTo.
  const [inline, setInline] = useState<InlineState>()
  // Set only after a reply went out and no other field was open; ThreadList scrolls to the row
  // with this key.
  const [newReply, setNewReply] = useState<string>()
  const {t} = useLingui()
  const openLate = useOpensLate()
  const share = (uri: string, app: ShareApp) =>
    void shareReply(uri, app, open => openLate(open, t`Your reply is out, and can be shared now.`))
  // Both the rows and the main post come through here, so no field opens without passing
  // requireAuth.
  const reply = (target: ReplyTarget) => requireAuth(() => setReplyTo(target))
  /** Whoever writes the next reply by now goes on. Gives whether no field is open any more. */
  const closeReply = useStable(({uri}: ReplyTarget) => {
    // If A was sent while B is already being answered, closing A gives false and B's field stays.
    // With no field open it gives true.
    if (replyTo && replyTo.uri !== uri) return false
    setReplyTo(undefined)
    return true
  })
  const replyToAnchor = () => anchor && reply(replyTargetOf(anchor.value.post, anchor.moderation))
  const menu = Menu.useMenuControl({loadsLater: true})
  // Turns true at the first long press and stays so, also after the menu has closed.
  const [hasMenuBeenOpen, setHasMenuBeenOpen] = useState(false)
  const openMenu = () => {
    setHasMenuBeenOpen(true)
    menu.open()
  }
  const isDeleted = useDeletedPosts().has(anchor?.uri ?? '')
  // The item list says whether a reply is allowed, by holding a replyComposer row. This governs
  // the bar only: a row in a dialog can still open the composer through the context.
  const canReply = isScreen && !isDeleted && data.items.some(({type}) => type === 'replyComposer')
  return (
    <PostThreadContextProvider context={context}>
      <ThreadViewProvider value={state.view}>
        <ReplyProvider value={reply}>
          <View style={a.flex_1}>
            <ThreadBackButton
              closeReply={replyTo && (() => setReplyTo(undefined))}
              leave={photo ? arrival.leave : undefined}
            />
            <ThreadHeader
              anchor={anchor}
              threadgateRecord={data.threadgate?.record}
              topInset={topInset}
              onBack={arrival.leave}
            />
            <ThreadList
              thread={thread}
              isScreen={isScreen}
              photoLanding={photo ? {...arrival.landing, flying: arrival.flying} : null}
              postSource={postSource}
              hideControls={Boolean(onPressBack) || inPanel}
              hideEmbed={inPanel}
              hasReplyBar={canReply}
              answered={replyTo?.uri}
              newReply={newReply}
              onPressReply={replyToAnchor}
              onLongPress={openMenu}
            />
            {anchor && (
              <LightboxPostMenu
                post={anchor.value.post}
                record={anchor.value.post.record as Post}
                threadgateRecord={data.threadgate?.record}
                control={menu}
                hasBeenOpen={hasMenuBeenOpen}
              />
            )}
            {canReply && !replyTo && !BAR_REPLIES && (
              <MobileComposePrompt onPressReply={replyToAnchor} />
            )}
            {canReply && anchor && BAR_REPLIES && (
              <PublishedReply
                anchor={anchor}
                composing={Boolean(replyTo)}
                inline={replyTo && inline}
                reply={replyToAnchor}
              />
            )}
            {replyTo && (
              <InlineReplyComposer
                key={replyTo.uri}
                replyTo={replyTo}
                onClose={() => closeReply(replyTo)}
                onState={setInline}
                onShare={share}
                onPosted={posted => {
                  // Only the first post is looked at. With no result or an empty one, item is
                  // undefined, the type check fails and nothing is replaced.
                  const [item] = posted?.posts ?? []
                  if (isType(item?.value, 'app.zudi.unspecced.defs#threadItemPost')) {
                    actions.replacePost(item.value.post)
                  }
                }}
                onSent={sent => {
                  // With another reply under way the list isn't told of the sent one, since
                  // scrolling there would pull the reader from the post they are answering.
                  if (closeReply(replyTo)) setNewReply(sent[0])
                  // Runs in either case: the sent reply belongs in the thread even if the field
                  // has moved on.
                  void actions.showReplies(replyTo.uri, sent)
                }}
              />
            )}
          </View>
        </ReplyProvider>
      </ThreadViewProvider>
    </PostThreadContextProvider>
  )
}
