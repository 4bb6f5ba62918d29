/*
 * Puts the composer together and holds what its parts share: whether it is busy, the error, the
 * sale and the dialog of drafts. The writing itself lives outside React's state under `writtenAt`,
 * and the parts select from it there. The sale is set up first, because sending needs it and
 * leaving has to be able to discard it. Sending and leaving report into the same error, which the
 * top bar shows.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useSharedValue} from 'react-native-reanimated'
import {DraftsDialog} from '@/components/composer/drafts/DraftsDialog'
import {useDialogControl} from '@/components/Dialog'
import {useFocusBack} from '@/components/layer/useFocusBack'
import {atoms as a} from '@/components/theme'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {KeyboardAvoidingView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {type ComposerOpts, closeComposer} from '@/state/composer/composer'
import {useOpenDraft} from '@/state/composer/drafts/useOpenDraft'
import {beginSale, missingForSale} from '@/state/composer/listing/sales'
import {useSale} from '@/state/composer/listing/useSale'
import {stopSaving, useIsSaving} from '@/state/composer/queries/drafts/save-written'
import {soundIdOf} from '@/state/composer/sound'
import {change, getWritten, isWorthKeeping, useWritten} from '@/state/composer/written'
import {ComposerFooter} from './ComposerFooter'
import {ComposerReplyTo} from './ComposerReplyTo'
import {ComposerThread} from './ComposerThread'
import {ComposerTopBar} from './ComposerTopBar'
import {GrowingScroll} from './GrowingScroll'
import {Sale} from './sell/Sale'
import {tellUnfinished} from './sell/tell-unfinished'
import {TitleField} from './TitleField'
import {tellPosted} from './tell-posted'
import {useBegin} from './useBegin'
import {useLeave} from './useLeave'
import {useSend} from './useSend'

interface Props {
  options: ComposerOpts
  /** Where what is written here is kept. */
  writtenAt: string
}

/** Where posts and replies are written. Each part draws what is its own: a letter redraws its field. */
export function ComposerScreen({options, writtenAt: at}: Props) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  useEnableKeyboardController(true)
  useFocusBack()

  const {replyTo} = options
  const isReply = !!replyTo
  // A draft brings its own.
  const hasSound = useWritten(at, now => soundIdOf(now) !== undefined) ?? false
  // The selector is constant, so this says just whether something is written at `at` yet. Bar,
  // text and footer wait for it, while the hooks and the dialog of drafts are there from the
  // start.
  const isBegun = useWritten(at, () => true)
  const hasTitle = useWritten(at, ({title}) => title !== undefined)
  // Decides whether a draft can be chosen: it is opened into `at`, so with anything worth keeping
  // there the dialog gets no `onSelect`.
  const isEmpty = useWritten(at, now => !isWorthKeeping(now))
  useBegin(at, options)

  const drafts = useDialogControl()
  const openDraft = useOpenDraft()
  const sale = useSale(at, {tellPosted, tellUnfinished})
  /** How often the way to the sale was pressed. */
  const [sellAsked, setSellAsked] = useState(0)
  /** A picture can hide that the title is not all that the sale lacks. */
  const leadToSale = () => {
    // Read when the title is done and not followed, so the screen does not redraw with what the
    // sale lacks. With nothing missing the count stays as it is and Sale is not asked again.
    const written = getWritten(at)
    if (written && missingForSale(written).length > 0) setSellAsked(sellAsked + 1)
  }
  // `setError` goes to useLeave as well, so a failure while leaving shows in the same place as one
  // while sending, and one dismissal clears either.
  const {send, stop, progress, error, setError, undescribed} = useSend({
    at,
    options,
    hasSound,
    sale,
  })
  const isSaving = useIsSaving(at)
  const isSending = progress !== undefined
  // Either kind of work locks the fields and the footer. It also changes what the close button
  // does: a save is stopped first, then a send, and only with neither running does the button
  // close the composer. If both ran at once, the press would stop the save.
  const isBusy = isSending || isSaving
  useLeave({
    at,
    isReply,
    isBusy,
    discardSale: sale.discard,
    onError: setError,
    onFull: drafts.open,
  })

  /** How far the bar has text under it, 0 or 1. */
  const covers = useSharedValue(0)
  // Only the top inset is added here. The bottom one is left to ComposerFooter, which drops it
  // while the keyboard is up.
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
            {hasTitle && <TitleField at={at} editable={!isBusy} onDone={leadToSale} />}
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
              // A sale that has begun is left as it is, since the empty change keeps what was
              // filled in. Without this check a second press would start the listing over.
              change(at, now => (now.listing ? {} : beginSale(now)))
              // Counted on every press, also when the sale was there already. A count and not a
              // flag, so that a second press, from 1 to 2, is still a change that Sale can notice.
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
