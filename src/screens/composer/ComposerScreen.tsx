import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useLayoutEffect, useState} from 'react'
import {useSharedValue} from 'react-native-reanimated'
import {DraftsDialog} from '@/components/composer/drafts/DraftsDialog'
import {tellKept} from '@/components/composer/unsent/tell-kept'
import {useDialogControl} from '@/components/Dialog'
import {useFocusBack} from '@/components/layer/useFocusBack'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {kindOf} from '@/lib/errors/kinds'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {KeyboardAvoidingView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {act} from '@/state/composer/changes'
import {
  type ComposerOpts,
  closeComposer,
  keepComposer,
  leaveComposer,
  setComposerAside,
} from '@/state/composer/composer'
import {useOpenDraft} from '@/state/composer/drafts/useOpenDraft'
import {beginSale} from '@/state/composer/listing/sales'
import {useSale} from '@/state/composer/listing/useSale'
import {useCleanupPublishedDraftMutation} from '@/state/composer/queries/drafts/mutations'
import {
  DraftNotSavedError,
  stopSaving,
  useIsSaving,
  useSaveWritten,
} from '@/state/composer/queries/drafts/save-written'
import {lacksAltText, withoutEmpty} from '@/state/composer/readiness'
import {takeReplyMedia} from '@/state/composer/reply-media'
import {soundIdOf} from '@/state/composer/sound'
import {createComposerState} from '@/state/composer/state'
import {withAdditions} from '@/state/composer/title'
import {usePublish} from '@/state/composer/usePublish'
import {change, getWritten, isWorthKeeping, useWritten, write} from '@/state/composer/written'
import {useRequireAltTextEnabled} from '@/state/preferences'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {emitPostCreated} from '@/state/shell/navigation/events'
import {useUseSoundMutation} from '@/state/sounds/queries/changes'
import {ComposerFooter} from './ComposerFooter'
import {ComposerReplyTo} from './ComposerReplyTo'
import {ComposerThread} from './ComposerThread'
import {ComposerTopBar} from './ComposerTopBar'
import {GrowingScroll} from './GrowingScroll'
import {useAddShots} from './media/useAddShots'
import {Sale} from './sell/Sale'
import {tellUnfinished} from './sell/tell-unfinished'
import {TitleField} from './TitleField'
import {tellPosted} from './tell-posted'
import {useAddFilm} from './useAddFilm'

interface Props {
  options: ComposerOpts
  /** Where what is written here is kept. */
  writtenAt: string
}

/** Where posts and replies are written. Each part draws what is its own: a letter redraws its field. */
export function ComposerScreen({options, writtenAt: at}: Props) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const needsAltText = useRequireAltTextEnabled()
  useEnableKeyboardController(true)
  useFocusBack()

  const {replyTo, videoUri} = options
  const isReply = !!replyTo
  // A draft brings its own.
  const hasSound = useWritten(at, now => soundIdOf(now) !== undefined) ?? false
  const isBegun = useWritten(at, () => true)
  const hasTitle = useWritten(at, ({title}) => title !== undefined)
  const addFilm = useAddFilm(at)
  const begin = useEffectEvent(() => {
    if (getWritten(at)) return
    const {sell} = options
    const state = createComposerState({
      initText: options.text,
      initMention: options.mention,
      initImageUris: options.imageUris,
      initQuoteUri: options.quoteUri,
    })
    write(at, {state, options: isReply ? undefined : options, ...(sell && beginSale({}, sell))})
    if (videoUri) void addFilm(state.thread.posts[0]!.id, videoUri)
  })
  const addShots = useAddShots(at)
  const takeShots = useEffectEvent(() => {
    const shots = takeReplyMedia(replyTo?.uri ?? '')
    if (shots) addShots(shots)
  })
  useLayoutEffect(() => {
    begin()
    takeShots()
  }, [])
  const settings = usePreferencesQuery().data?.postInteractionSettings
  useEffect(() => {
    if (settings) act(at, {type: 'take_defaults', settings})
  }, [at, settings])

  const drafts = useDialogControl()
  const openDraft = useOpenDraft()
  const isEmpty = useWritten(at, now => !isWorthKeeping(now))
  const {saveWritten} = useSaveWritten()
  const isSaving = useIsSaving(at)
  const {mutate: cleanUp} = useCleanupPublishedDraftMutation()

  const saveAndLeave = async () => {
    setError(undefined)
    try {
      await saveWritten(at)
      sale.discard()
      leaveComposer(at)
    } catch (failure) {
      if (kindOf((failure as Error).cause) === 'offline') {
        change(at, () => ({isLateDraft: true}))
        setComposerAside()
        Toast.show(t`It will be saved as a draft as soon as you are online`, {duration: 4000})
        return
      }
      setError((failure as Error).message || undefined)
      if (failure instanceof DraftNotSavedError && failure.isLimit) drafts.open()
    }
  }

  const {mutate: countUse} = useUseSoundMutation()
  const sale = useSale(at, {tellPosted, tellUnfinished})
  /** How often the way to the sale was pressed. */
  const [sellAsked, setSellAsked] = useState(0)
  const {publish, stop, progress, error, setError} = usePublish({
    at,
    replyTo,
    around: sale.sell,
    onDone: uris => {
      const {draftId, originalLocalRefs} = getWritten(at)?.state ?? {}
      const written = getWritten(at)
      const soundId = written && soundIdOf(written)
      if (soundId) countUse({soundId, input: {postUri: uris[0]}})
      if (draftId) cleanUp({draftId, originalLocalRefs})
      leaveComposer(at)
      options.onPostSuccess?.(uris)
      emitPostCreated()
      if (isReply) Toast.show(t`Your reply is out`, {type: 'success'})
      else sale.tellOut(uris[0])
    },
    onKept() {
      leaveComposer(at)
      if (!isReply) options.onPostSuccess?.([])
      tellKept()
    },
  })
  const isSending = progress !== undefined
  const isBusy = isSending || isSaving
  /** The first post that lacked a description when it was to go out. */
  const [undescribed, setUndescribed] = useState<{postId: string}>()
  const send = () => {
    const written = getWritten(at)
    if (!written) return
    const {title, state} = written
    const lacking = needsAltText && state.thread.posts.find(lacksAltText)
    setUndescribed(lacking ? {postId: lacking.id} : undefined)
    if (lacking) return
    const thread = withoutEmpty(state.thread, !!title?.trim())
    void publish(withAdditions(thread, {title, hasSound}))
  }

  const askToLeave = async () => {
    const isDraft = getWritten(at)?.state.draftId !== undefined
    const answer = await showNotice({
      title: isReply
        ? t`Discard this reply?`
        : isDraft
          ? t`Save the changes to the draft?`
          : t`Keep this as a draft?`,
      body: isReply
        ? undefined
        : isDraft
          ? t`If you discard them, the draft stays as it was.`
          : t`If you discard it, what you have written will be lost.`,
      actions: [
        ...(isReply
          ? [{key: 'discard', label: t`Discard`, tone: 'strong'} as const]
          : [
              {
                key: 'save',
                label: isDraft ? t`Save the changes` : t`Save the draft`,
                tone: 'strong',
              } as const,
              {key: 'discard', label: t`Discard`},
            ]),
        {key: 'stay', label: t`Keep writing`},
      ],
    })
    if (answer === 'discard') {
      sale.discard()
      leaveComposer(at)
    }
    if (answer === 'save') void saveAndLeave()
  }
  const asksFirst = useEffectEvent(() => {
    // Whatever is on its way must not be sent a second time.
    if (isBusy) return true
    const written = getWritten(at)
    if (!written || !isWorthKeeping(written)) return false
    void askToLeave()
    return true
  })
  useEffect(() => keepComposer(() => asksFirst()), [])

  /** How far the bar has text under it, 0 or 1. */
  const covers = useSharedValue(0)
  return (
    <KeyboardAvoidingView
      testID="composePostView"
      behavior="padding"
      style={[a.flex_1, {paddingTop: top}]}
    >
      {isBegun && (
        <>
          <ComposerTopBar
            at={at}
            isReply={isReply}
            hasSound={hasSound}
            covers={covers}
            progress={isSaving ? t`Saving the draft…` : progress}
            error={error}
            onClose={isSaving ? () => stopSaving(at) : isSending ? stop : closeComposer}
            onPublish={send}
            onDrafts={() => drafts.open()}
            onDismissError={() => setError(undefined)}
          />
          <GrowingScroll
            covers={covers}
            below={<Sale at={at} editable={!isBusy} sale={sale} asked={sellAsked} />}
          >
            {replyTo && <ComposerReplyTo replyTo={replyTo} />}
            {hasTitle && <TitleField at={at} editable={!isBusy} />}
            <ComposerThread
              at={at}
              isReply={isReply}
              editable={!isBusy}
              undescribed={undescribed}
            />
          </GrowingScroll>
          <ComposerFooter
            at={at}
            isReply={isReply}
            hasSound={hasSound}
            disabled={isBusy}
            onSell={() => {
              change(at, now => (now.listing ? {} : beginSale(now)))
              setSellAsked(sellAsked + 1)
            }}
          />
        </>
      )}
      <DraftsDialog
        control={drafts}
        onSelect={isEmpty ? draft => openDraft(at, draft) : undefined}
      />
    </KeyboardAvoidingView>
  )
}
