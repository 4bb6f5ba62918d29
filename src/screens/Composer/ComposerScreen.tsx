import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {View} from 'react-native'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {KeyboardAvoidingView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {type ComposerAction, composerReducer, createComposerState} from '@/state/composer/state'
import {useRequireAltTextEnabled} from '@/state/preferences'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useProfileQuery} from '@/state/queries/profile/query'
import {useSession} from '@/state/session'
import {
  type ComposerOpts,
  closeComposer,
  keepComposer,
  leaveComposer,
  written,
} from '@/state/shell/composer'
import {emitPostCreated} from '@/state/shell/navigation/events'
import {ComposerFooter} from './ComposerFooter'
import {ComposerPost} from './ComposerPost'
import {ComposerReplyTo} from './ComposerReplyTo'
import {ComposerTopBar} from './ComposerTopBar'
import {GrowingScroll} from './GrowingScroll'
import {canPublish, hasContent, lacksAltText, withoutEmpty} from './readiness'
import {tellPosted} from './tell-posted'
import {usePublish} from './usePublish'

/** Where posts and replies are written. */
export function ComposerScreen({options}: {options: ComposerOpts}) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const {currentAccount} = useSession()
  const {data: author} = useProfileQuery({did: currentAccount?.did})
  const {data: preferences} = usePreferencesQuery()
  const needsAltText = useRequireAltTextEnabled()
  useEnableKeyboardController(true)

  const {replyTo} = options
  const [begun] = useState(
    () =>
      written.get() ??
      createComposerState({
        initText: options.text,
        initMention: options.mention,
        initImageUris: options.imageUris,
        initQuoteUri: options.quoteUri,
        initInteractionSettings: preferences?.postInteractionSettings,
      }),
  )
  const state = written.useValue() ?? begun
  const dispatch = (action: ComposerAction) =>
    written.set((now = begun) => composerReducer(now, action))
  const {thread, activePostIndex} = state
  const active = thread.posts[activePostIndex]

  const {publish, stop, progress, error, setError} = usePublish({
    replyTo: replyTo?.uri,
    onDone: uris => {
      leaveComposer()
      options.onPostSuccess?.(uris)
      emitPostCreated()
      if (replyTo) Toast.show(t`Your reply is out`, {type: 'success'})
      else tellPosted(uris[0])
    },
  })
  const isSending = progress !== undefined
  const send = () => {
    if (needsAltText && thread.posts.some(lacksAltText)) {
      setError(t`Describe every picture first: you asked to be reminded.`)
      return
    }
    void publish(withoutEmpty(thread))
  }

  const askToLeave = async () => {
    const answer = await showNotice({
      title: replyTo ? t`Discard this reply?` : t`Discard this post?`,
      body: replyTo ? undefined : t`What you have written will be lost.`,
      actions: [
        {key: 'discard', label: t`Discard`},
        {key: 'stay', label: t`Keep writing`, tone: 'strong'},
      ],
    })
    if (answer === 'discard') leaveComposer()
  }
  const asksFirst = useEffectEvent(() => {
    // Whatever is on its way must not be sent a second time.
    if (isSending) return true
    // A text to begin with may have been written elsewhere.
    const isTyped = state.isDirty || !!options.text
    if (!isTyped || !thread.posts.some(hasContent)) return false
    void askToLeave()
    return true
  })
  useEffect(() => keepComposer(() => asksFirst()), [])

  return (
    <KeyboardAvoidingView
      testID="composePostView"
      behavior="padding"
      style={[a.flex_1, {paddingTop: top}]}
    >
      <ComposerTopBar
        isReply={!!replyTo}
        isThread={thread.posts.length > 1}
        canPublish={canPublish(thread)}
        progress={progress}
        error={error}
        onClose={isSending ? stop : closeComposer}
        onPublish={send}
        onDismissError={() => setError(undefined)}
      />
      <GrowingScroll>
        {replyTo && <ComposerReplyTo replyTo={replyTo} />}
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
              onFocused={() => {
                state.mutableNeedsFocusActive = false
              }}
              editable={!isSending}
              dispatch={postAction => dispatch({type: 'update_post', postId: post.id, postAction})}
              onFocus={() => dispatch({type: 'focus_post', postId: post.id})}
              onRemove={
                thread.posts.length > 1
                  ? () => dispatch({type: 'remove_post', postId: post.id})
                  : undefined
              }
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
      />
    </KeyboardAvoidingView>
  )
}
