/*
 * Chooses the words for a text that failed to load, and whether another try is offered. A missing
 * document is dealt with first and gets no retry; other errors come down to one of four reasons,
 * each with its own message.
 */
import {useLingui} from '@lingui/react/macro'
import {Bookmark} from '@/components/icons/Bookmark'
import {Error as LoadFailed} from '@/components/List/Error'
import {isMissing} from '@/lib/api/mirvak/missing'
import {cleanError} from '@/lib/errors/texts'
import {ShelfAssetError} from '@/lib/library/shelf'

interface Props {
  error: unknown
  onRetry: () => void
}

/** In the place of a text that did not come. */
export function Failed({error, onRetry}: Props) {
  const {t} = useLingui()
  if (isMissing(error)) {
    return (
      <LoadFailed
        icon={Bookmark}
        title={t`This text is no longer there`}
        message={t`It was removed from the library.`}
      />
    )
  }
  // An error of another class counts as `fetch_failed`, so there is a message for it too. If its
  // text starts with "Asset fetch failed" a fixed sentence is shown; a lost connection, for
  // example, gets the words of `cleanError`.
  const reason = error instanceof ShelfAssetError ? error.reason : 'fetch_failed'
  // The file's host did answer.
  const isRefused = error instanceof Error && error.message.startsWith('Asset fetch failed')
  const messages = {
    missing: t`The purchase, or the link to its file, is no longer available.`,
    not_readable: t`This file opens outside the reader.`,
    too_large: t`This file is too large to be read in the app.`,
    fetch_failed: isRefused ? t`Its file isn’t available right now.` : cleanError(error),
  }
  // No second try makes such a file readable.
  const isFinal = reason === 'not_readable' || reason === 'too_large'
  return (
    <LoadFailed
      title={t`This text could not be loaded`}
      message={messages[reason]}
      onRetry={isFinal ? undefined : onRetry}
    />
  )
}
