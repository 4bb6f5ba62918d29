/*
 * Puts the open text together: the list of blocks with the title page above and the quotes below,
 * and two sheets beside it. Pressing a name in the text opens the first sheet, and a question
 * asked there opens the second. The reporter made here joins reading to its two outlets: the
 * progress store that the head shows, and the mutation that saves the place.
 */
import {useState} from 'react'
import type {SharedValue} from 'react-native-reanimated'
import type {Store} from '@/base/store'
import {useStable} from '@/base/useStable'
import {EntitySheet, type NamedInText} from '@/components/assistant/quick-sheet/EntitySheet'
import {VornQuickSheet} from '@/components/assistant/quick-sheet/VornQuickSheet'
import {useDialogControl} from '@/components/Dialog'
import {useMarkdownRenderContext} from '@/components/library/blocks/render-context'
import {useDocumentVoice} from '@/components/library/useDocumentVoice'
import {startsRightToLeft} from '@/components/RichText/direction'
import type {LibraryDocument, LibraryQuote} from '@/lib/library/api/types'
import type {DocumentBlock} from '@/lib/library/blocks/parse'
import {isArabicText} from '@/lib/library/blocks/passage'
import type {QuickQuestion} from '@/state/assistant/quick-exchange'
import {useDocumentEntitiesQuery, useDocumentQuotesQuery} from '@/state/library/queries/documents'
import {useReadingProgressMutation} from '@/state/library/queries/progress'
import {createReporter} from '@/state/library/reporter'
import {useSession} from '@/state/session'
import {AfterText} from './AfterText'
import {BookText} from './BookText'
import type {ReaderLook} from './look'
import {TitlePage} from './TitlePage'
import type {useOpenAt} from './useOpenAt'

interface Props extends Pick<ReaderLook, 'paper' | 'letters'> {
  doc: LibraryDocument
  blocks: DocumentBlock[]
  openAt: NonNullable<ReturnType<typeof useOpenAt>>
  progress: Store<number | undefined>
  headAway: SharedValue<number>
  onOpen: () => void
}

/**
 * One shared array as the default. A literal in the component would be new on each render, and
 * would look like changed quotes to whatever compares them.
 */
const NONE: LibraryQuote[] = []

/** A text with all that can be pressed in it. */
export function OpenBook({doc, blocks, openAt, paper, letters, progress, headAway, onOpen}: Props) {
  const {slug, title, author_name, content_md: text = ''} = doc
  const {data: entities} = useDocumentEntitiesQuery(slug)
  const {data: quotes = NONE} = useDocumentQuotesQuery(slug)
  const voice = useDocumentVoice(doc)
  const listen = useStable((seconds: number) => voice?.listenFrom(seconds))

  const about = {documentTitle: title, documentAuthor: author_name}
  const [named, setNamed] = useState<NamedInText>()
  const [question, setQuestion] = useState<QuickQuestion>()
  const entitySheet = useDialogControl()
  const quickSheet = useDialogControl()

  // Times in the text get a handler only if the document has a voice to start from there. The
  // direction is right to left if either test says so, which also covers an Arabic text that opens
  // with a few Latin words, or the reverse.
  const ctx = useMarkdownRenderContext({
    entities,
    quotes,
    look: letters,
    rtl: isArabicText(text) || startsRightToLeft(text),
    onTimePress: voice ? listen : undefined,
    // The name is stored before the sheet opens, so that the sheet has something to show. The
    // paragraph goes along as the surroundings in which the name was pressed.
    onEntityPress(entity, paragraph) {
      setNamed({slug: entity, paragraph})
      entitySheet.open()
    },
  })

  const {hasSession} = useSession()
  const {save, flush} = useReadingProgressMutation()
  // Without a session nothing is saved, though progress is still shown. If the earlier place is
  // unknown, a report of 0 is dropped and one of 3 is saved. If it is known, 0 is saved as well,
  // since the reader then really went back to the start.
  const report = useStable((...[next]: Parameters<typeof save>) => {
    // Who only looked at its beginning may have read further before: that place stays theirs.
    if (hasSession && (openAt.isKnown || next.scrollPct > 0)) save(next)
  })
  const send = useStable(flush)
  // The reporter is made once, at mount, and keeps the functions it got then. That is why `report`
  // and `send` go through `useStable`: plain closures would stay with the session and `openAt` of
  // the first render.
  const [reporter] = useState(() =>
    createReporter({documentSlug: slug, show: progress.set, save: report, flush: send}),
  )
  return (
    <>
      <BookText
        blocks={blocks}
        ctx={ctx}
        openAt={openAt.share}
        reporter={reporter}
        headAway={headAway}
        onOpen={onOpen}
        above={<TitlePage doc={doc} paper={paper} />}
        below={show => (
          <AfterText doc={doc} quotes={quotes} paper={paper} rtl={ctx.reading.rtl} onShow={show} />
        )}
      />
      <EntitySheet
        control={entitySheet}
        named={named}
        {...about}
        onAsk={question => {
          // The question is handed over through state here, because the two sheets don't know each
          // other.
          setQuestion(question)
          quickSheet.open()
        }}
      />
      <VornQuickSheet control={quickSheet} {...about} question={question} />
    </>
  )
}
