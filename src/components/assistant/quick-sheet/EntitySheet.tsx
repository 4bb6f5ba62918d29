/*
 * Opens a sheet about one thing that a text names, and lets the reader ask the assistant about it.
 * The slug fetches the details; while they load there are placeholders, after a failure a retry,
 * and then the name with its summary. Asking joins these details with the paragraph the name stood
 * in, closes the sheet and hands the finished question to the owner.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {LoadError} from '@/components/List/LoadError'
import {LibraryMarkdown} from '@/components/library/blocks/LibraryMarkdown'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {questionAbout} from '@/state/assistant/quick-entity'
import type {QuickAbout, QuickQuestion} from '@/state/assistant/quick-exchange'
import {useRTL} from '@/state/language/direction'
import {useEntityDetailQuery} from '@/state/library/queries/documents'

/** What a text names, and where it does. */
export interface NamedInText {
  /**
   * Looks up the details, and is not itself shown.
   */
  slug: string
  /**
   * Isn't shown either; it goes into the question, so that the assistant knows in which context
   * the name came up.
   */
  paragraph: string
}

interface Props extends QuickAbout {
  control: Dialog.DialogControl
  named?: NamedInText
  /** Runs once the sheet has closed. */
  onAsk: (question: QuickQuestion) => void
}

/** Tells about something that a text names. */
export function EntitySheet({control, named, ...rest}: Props) {
  // As long as nothing is named the body isn't mounted, so no query runs for a sheet that has
  // nothing to tell.
  return (
    <Dialog.Outer control={control} testID="entitySheet">
      <Dialog.Handle />
      {named && <Body named={named} {...rest} />}
      <Dialog.Close />
    </Dialog.Outer>
  )
}

function Body({
  named: {slug, paragraph},
  onAsk,
  ...about
}: Omit<Props, 'control'> & {named: NamedInText}) {
  const {t} = useLingui()
  const isArabic = useRTL()
  const {close} = Dialog.useDialogContext()
  // Data goes before an error: if a later fetch fails, what was loaded stays in view. During a
  // retry isFetching is true, and the placeholders take the place of the error.
  const {data, isError, isFetching, refetch} = useEntityDetailQuery(slug)
  const ask = () => {
    if (!data) return
    const {name, wikipedia_summary} = data
    // A summary of null becomes undefined here. An empty one is passed on as it is, though the
    // sheet then says that nothing is written.
    const entity = {name, paragraph, wikipedia_summary: wikipedia_summary ?? undefined}
    // The question goes out from the callback of close, so whatever onAsk opens doesn't have to
    // share the screen with this sheet.
    close(() => onAsk(questionAbout(entity, about, isArabic)))
  }
  return (
    <Dialog.ScrollableInner
      label={data?.name ?? t`Named in this text`}
      contentContainerStyle={a.gap_lg}
    >
      {data ? (
        <>
          <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold]}>
            {data.name}
          </Text>
          {data.wikipedia_summary ? (
            <LibraryMarkdown text={data.wikipedia_summary} />
          ) : (
            <Text style={a.text_md}>{t`Nothing is written about it yet.`}</Text>
          )}
          <Button label={t`Ask about it`} color="primary" size="large" onPress={ask}>
            <ButtonText>{t`Ask about it`}</ButtonText>
          </Button>
        </>
      ) : isError && !isFetching ? (
        <LoadError
          variant="row"
          sentence={t`This could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.gap_md}>
          <LoadingPlaceholder width="50%" height={28} />
          <LoadingPlaceholder width="100%" height={15} />
          <LoadingPlaceholder width="94%" height={15} />
          <LoadingPlaceholder width="70%" height={15} />
        </View>
      )}
    </Dialog.ScrollableInner>
  )
}
