/*
 * Lays out what follows a text: a button to its source, its quotes and the related documents. Each
 * of the three is left out, heading included, when it has nothing to show. A press on a quote
 * hands its words to `onShow`, which leads back to the passage.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {LibraryDocumentCard} from '@/components/library/LibraryDocumentCard'
import {LibraryQuoteCard} from '@/components/library/LibraryQuoteCard'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LibraryDocument, LibraryQuote} from '@/lib/library/api/types'
import {secureUrl, toNiceDomain} from '@/lib/links/urls'
import type {Paper} from './look'
import {MARGIN} from './metrics'

interface Props {
  doc: LibraryDocument
  quotes: LibraryQuote[]
  paper: Paper
  /** The text runs from the right. */
  rtl: boolean
  /** Shows where a passage stands in the text. */
  onShow: (passage: string) => void
}

/** Below the last word: what is quoted of the text, where it comes from, and what to read next. */
export function AfterText({doc, quotes: all, paper, rtl, onShow}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {selfStart} = useReading()
  const openLink = useOpenLink()
  // `source_url` can be null, while the helper is given undefined in that case. Without a usable
  // result there is no button.
  const source = secureUrl(doc.source_url ?? undefined)
  const related = doc.related ?? []
  // Filtering comes before the length is tested, so a text whose quotes all lack `text_en` gets no
  // heading above an empty section.
  const quotes = all.filter(({text_en}) => text_en)
  // A plain function that is called while rendering. As a component defined in here it would be a
  // new type on each render, and React would mount its heading anew.
  const title = (words: string) => (
    <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, {color: paper.ink}]}>
      {words}
    </Text>
  )
  // A quote can be pressed only if its words run the same way as the text. Under an Arabic text
  // `rtl` is true, and an English quote gives `false === true`, so its card gets no `onPress`.
  // Under an English text both are false, and the press leads to the passage.
  return (
    <View style={[a.gap_3xl, a.pt_lg, {paddingHorizontal: MARGIN}]}>
      {source && (
        <Button
          label={t`Open the source`}
          color="secondary"
          size="small"
          style={selfStart}
          onPress={() => void openLink(source)}
        >
          <ButtonText>{t`From ${toNiceDomain(source)}`}</ButtonText>
        </Button>
      )}
      {quotes.length > 0 && (
        <View style={a.gap_md}>
          {title(t`Quoted from this text`)}
          {quotes.map((quote, at) => (
            <LibraryQuoteCard
              key={at}
              quote={quote}
              // A translated text doesn't have these words.
              onPress={
                startsRightToLeft(quote.text_en) === rtl ? () => onShow(quote.text_en) : undefined
              }
            />
          ))}
        </View>
      )}
      {related.length > 0 && (
        <View style={a.gap_md}>
          {title(t`Read next`)}
          <View style={[a.px_md, a.py_xs, a.rounded_xl, atoms.bg]}>
            {related.map(document => (
              <LibraryDocumentCard key={document.slug} document={document} variant="compact" />
            ))}
          </View>
        </View>
      )}
    </View>
  )
}
