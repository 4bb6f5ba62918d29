/*
 * Runs the writing of a post, thread or reply from opening to sending. The text and title live in
 * a store under the key writtenAt, not in component state, so slow work such as a film can write
 * to them by key. Changes go through change or dispatch into the store, and useWritten brings them
 * back for drawing. Sending goes through usePublish, whose progress locks the fields. Leaving goes
 * through a guard that asks first when something would be lost.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useLayoutEffect, useState} from 'react'
import {View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {DraftsDialog} from '@/components/drafts/DraftsDialog'
import {useOpenDraft} from '@/components/drafts/useOpenDraft'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {logger} from '@/logger'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {KeyboardAvoidingView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {addFilm, retryFilm} from '@/state/composer/films'
import {canPublish, lacksAltText, withoutEmpty} from '@/state/composer/readiness'
import {type ComposerAction, composerReducer, createComposerState} from '@/state/composer/state'
import {addedLength, withAdditions} from '@/state/composer/title'
import {getWritten, isWorthKeeping, useWritten, type Written, write} from '@/state/composer/written'
import {useRequireAltTextEnabled} from '@/state/preferences'
import {useCleanupPublishedDraftMutation} from '@/state/queries/drafts/mutations'
import {useSaveWritten} from '@/state/queries/drafts/save-written'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useProfileQuery} from '@/state/queries/profile/query'
import {useAgent, useSession} from '@/state/session'
import {type ComposerOpts, closeComposer, keepComposer, leaveComposer} from '@/state/shell/composer'
import {emitPostCreated} from '@/state/shell/navigation/events'
import {ComposerFooter} from './ComposerFooter'
import {ComposerPost} from './ComposerPost'
import {ComposerReplyTo} from './ComposerReplyTo'
import {ComposerTopBar} from './ComposerTopBar'
import {GrowingScroll} from './GrowingScroll'
import {TitleField} from './TitleField'
import {tellPosted} from './tell-posted'
import {usePublish} from './usePublish'

interface Props {
  options: ComposerOpts
  /** Where what is written here is kept. */
  writtenAt: string
}

/** Where posts and replies are written. */
export function ComposerScreen({options, writtenAt: at}: Props) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const agent = useAgent()
  const {currentAccount} = useSession()
  const {data: author} = useProfileQuery({did: currentAccount?.did})
  const {data: preferences} = usePreferencesQuery()
  const needsAltText = useRequireAltTextEnabled()
  useEnableKeyboardController(true)

  const {replyTo, videoUri} = options
  // Built once, on the first render, so later options do not overwrite what is being written. A
  // reply stores no options.
  const [begun] = useState<Written>(() => ({
    state: createComposerState({
      initText: options.text,
      initMention: options.mention,
      initImageUris: options.imageUris,
      initQuoteUri: options.quoteUri,
    }),
    options: replyTo ? undefined : options,
  }))
  // On the first render the store may still be empty, as begin runs after it; begun fills that gap
  // with the same state that begin then stores.
  const written = useWritten(at) ?? begun
  const {state, title} = written
  /** What comes late, as a picture may, brings nothing back that was discarded. */
  const change = (part: (now: Written) => Partial<Written>) => {
    // Read afresh rather than taken from the render: two changes in a row, or one after an await,
    // then build on each other and not on an old copy.
    const now = getWritten(at)
    if (now) write(at, {...now, ...part(now)})
  }
  const dispatch = (action: ComposerAction) =>
    change(now => ({state: composerReducer(now.state, action)}))
  // Changes the flag in place without a write, so no redraw follows. The next render, whatever its
  // cause, reads it as false.
  const markFocused = () => {
    const now = getWritten(at)
    if (now) now.state.mutableNeedsFocusActive = false
  }
  // While media is being picked, publishing is held back, or the post could go out without it.
  const [isPicking, setPicking] = useState(false)
  const {thread, activePostIndex} = state
  const active = thread.posts[activePostIndex]

  // The post is named by key and id, so the film finds it even if another becomes active while it
  // is read. A failure is logged and told in a toast; nothing is thrown to the caller.
  const add = async (postId: string, film: Parameters<typeof addFilm>[1]) => {
    try {
      await addFilm({at, postId}, film, agent)
    } catch (error) {
      logger.error('composer: a film could not be read', {safeMessage: error})
      Toast.show(t`That video can't be opened`, {type: 'error'})
    }
  }
  // What is already stored under this key wins: begun is dropped and the opening film is not added
  // a second time.
  const begin = useEffectEvent(() => {
    if (getWritten(at)) return
    write(at, begun)
    if (videoUri) void add(active!.id, videoUri)
  })
  // A layout effect, because those run before ordinary effects. The store is thus filled before a
  // post's focus effect calls markFocused, or takeDefaults dispatches; both do nothing on an empty
  // store.
  useLayoutEffect(() => begin(), [])
  const settings = preferences?.postInteractionSettings
  const takeDefaults = useEffectEvent(() => dispatch({type: 'take_defaults', settings}))
  // The preferences may arrive after writing has begun, so the defaults are taken when they come,
  // and again if they change.
  useEffect(() => {
    if (settings) takeDefaults()
  }, [settings])

  const drafts = useDialogControl()
  const openDraft = useOpenDraft()
  const {saveWritten} = useSaveWritten()
  const {mutate: cleanUp} = useCleanupPublishedDraftMutation()

  // The composer is left only once the save has succeeded. If it fails, the writing stays open and
  // the failure's message goes to the top bar.
  const saveAndLeave = async () => {
    try {
      await saveWritten(at)
      leaveComposer(at)
    } catch (failure) {
      setError((failure as Error).message || undefined)
    }
  }

  const {publish, stop, progress, error, setError} = usePublish({
    replyTo: replyTo?.uri,
    // The draft's id and files are read before leaveComposer, which is also the way of discarding.
    // The composer goes first, then the opener, the rest of the app and the user are told.
    onDone: uris => {
      const {draftId, originalLocalRefs} = getWritten(at)?.state ?? {}
      if (draftId) cleanUp({draftId, originalLocalRefs})
      leaveComposer(at)
      options.onPostSuccess?.(uris)
      emitPostCreated()
      if (replyTo) Toast.show(t`Your reply is out`, {type: 'success'})
      else tellPosted(uris[0])
    },
  })
  // Compared with undefined, because a progress of 0 already means that sending has begun.
  const isSending = progress !== undefined
  const additions = {title, hasSound: options.soundId !== undefined}
  // What is added counts towards the first post: the footer gets this length at index 0 and 0 for
  // the others.
  const extraLength = addedLength(thread, additions)
  // The check for descriptions comes before anything is sent, and one post lacking them stops the
  // whole thread. Empty posts are then dropped and the additions made last. A title of '   ' is
  // trimmed to nothing and counts as none there.
  const send = () => {
    if (needsAltText && thread.posts.some(lacksAltText)) {
      setError(t`Describe every picture and video first: you asked to be reminded.`)
      return
    }
    void publish(withAdditions(withoutEmpty(thread, !!title?.trim()), additions))
  }

  // A reply can be discarded or continued; a post can also be saved as a draft. Any answer other
  // than discard or save leaves things as they are.
  const askToLeave = async () => {
    const answer = await showNotice({
      title: replyTo ? t`Discard this reply?` : t`Discard this post?`,
      body: replyTo ? undefined : t`What you have written will be lost.`,
      actions: [
        ...(replyTo
          ? []
          : [{key: 'save', label: state.draftId ? t`Save the changes` : t`Save the draft`}]),
        {key: 'discard', label: t`Discard`},
        {key: 'stay', label: t`Keep writing`, tone: 'strong'},
      ],
    })
    if (answer === 'discard') leaveComposer(at)
    if (answer === 'save') void saveAndLeave()
  }
  // The answer has to be given at once, while the question takes time. So true is returned as soon
  // as the question is opened, and askToLeave does the leaving later. With nothing worth keeping,
  // false comes back and no question is shown.
  const asksFirst = useEffectEvent(() => {
    // Whatever is on its way must not be sent a second time.
    if (isSending) return true
    if (!isWorthKeeping(written)) return false
    void askToLeave()
    return true
  })
  // Registered once, yet asksFirst is an effect event and sees the latest writing and progress.
  // What keepComposer returns serves as the cleanup.
  useEffect(() => keepComposer(() => asksFirst()), [])

  // While sending, the close button stops the sending instead of closing. Drafts are offered for a
  // new post with nothing worth keeping, so that opening one replaces no writing. An undefined
  // title means no field and '' an empty one; toggling it off drops its text.
  return (
    <KeyboardAvoidingView
      testID="composePostView"
      behavior="padding"
      style={[a.flex_1, {paddingTop: top}]}
    >
      <ComposerTopBar
        isReply={!!replyTo}
        isThread={thread.posts.length > 1}
        canPublish={!isPicking && canPublish(thread, extraLength)}
        progress={progress}
        error={error}
        onClose={isSending ? stop : closeComposer}
        onPublish={send}
        onDrafts={replyTo || isWorthKeeping(written) ? undefined : () => drafts.open()}
        onDismissError={() => setError(undefined)}
      />
      <GrowingScroll>
        {replyTo && <ComposerReplyTo replyTo={replyTo} />}
        {title !== undefined && (
          <TitleField
            title={title}
            onChange={next => change(() => ({title: next}))}
            editable={!isSending}
          />
        )}
        <View>
          {thread.posts.map((post, index) => (
            <ComposerPost
              key={post.id}
              post={post}
              author={author}
              isReply={!!replyTo}
              isFirst={index === 0}
              isLast={index === thread.posts.length - 1}
              isActive={index === activePostIndex}
              needsFocus={state.mutableNeedsFocusActive && index === activePostIndex}
              onFocused={markFocused}
              editable={!isSending}
              dispatch={dispatch}
            />
          ))}
        </View>
      </GrowingScroll>
      <ComposerFooter
        post={active}
        thread={thread}
        isReply={!!replyTo}
        dispatch={dispatch}
        disabled={isSending}
        extraLength={activePostIndex === 0 ? extraLength : 0}
        onPicking={setPicking}
        onFilm={film => void add(active!.id, film)}
        onRetryFilm={film => retryFilm({at, postId: active!.id}, film, agent)}
        hasTitle={title !== undefined}
        onToggleTitle={() => change(now => ({title: now.title === undefined ? '' : undefined}))}
      />
      <DraftsDialog control={drafts} onSelect={draft => openDraft(at, draft)} />
    </KeyboardAvoidingView>
  )
}
