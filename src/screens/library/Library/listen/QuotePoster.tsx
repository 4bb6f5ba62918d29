/*
 * Sets a quote in large type over generated cover art, with its source beneath the words and a
 * play button lower down. The art, its seed and its inks follow from the document's slug, so
 * quotes from one text share a look. The screen is divided by SKY and HORIZON: words and source
 * must stay within the first, and the button stands below the second. PlayQuote starts or pauses
 * the sound through the player.
 */
import {useLingui} from '@lingui/react/macro'
import {
  Text as PlatformText,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Pause_Filled_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {readingOf} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {CoverArt} from '@/components/library/cover/CoverArt'
import {useCoverFace} from '@/components/library/cover/face'
import {HORIZON, SKY} from '@/components/library/cover/layouts'
import {useOpenDocument} from '@/components/library/useOpenDocument'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {LibraryQuote} from '@/lib/library/api/types'
import {fitTitle} from '@/lib/library/fit-title'
import {coverInksForSlug, coverSeed, getCoverVariants, SPACE} from '@/lib/library/look'
import {hasArabicChars} from '@/locale/direction'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useListenFrom} from '@/state/player/listen'
import {usePlayQuote} from './usePlayQuote'

/**
 * Taken off in two places, from the height that the words are fitted to and from the height of the
 * scroll view. Both must use the same number, or the words would be fitted to a box other than the
 * one they get.
 */
const HEADER = 56
/** The name of the text and of its author. */
const SOURCE = 60

/** Words as large as the page, in the colours of the text that they are from. */
export function QuotePoster({quote}: {quote: LibraryQuote}) {
  const {text_en: words, document_slug: slug, document_title, author_name} = quote
  const {t} = useLingui()
  const {width, height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const open = useOpenDocument()
  const faceFor = useCoverFace()
  // The script of the words, not the language of the app, decides their direction; the source
  // lines and the mirroring of the art follow it.
  const isArabic = hasArabicChars(words)
  const {typed} = readingOf(isArabic)
  // The words may fill what remains of the sky after the inset, the header, the source and the one
  // gap between words and source. The size stays between 20 and 36, so a long quote can still be
  // too tall; the scroll view then lets it move. Lines are drawn a tenth further apart than the
  // height returned here: 40 becomes 44.
  const {size, lineHeight} = fitTitle(words, {
    width: width - 2 * SPACE.xl,
    height: height * SKY - top - HEADER - SOURCE - SPACE.lg,
    largest: 36,
    smallest: 20,
  })
  return (
    <>
      <View style={StyleSheet.absoluteFill}>
        <CoverArt
          {...coverInksForSlug(slug)}
          art={'sky'}
          seed={coverSeed(slug)}
          gradientDir={getCoverVariants(slug).gradientDir}
          veil={0}
          isMirrored={isArabic}
          ratio={height / width}
        />
      </View>
      <Layout.ViewHeader title="" />
      <ScrollView
        style={{maxHeight: height * SKY - top - HEADER}}
        contentContainerStyle={{paddingHorizontal: SPACE.xl, gap: SPACE.lg}}
      >
        <PlatformText
          style={[
            faceFor(words, {fontFamily: 'Georgia'}),
            typed,
            styles.white,
            {fontSize: size, lineHeight: Math.round(lineHeight * 1.1)},
          ]}
        >
          {words}
        </PlatformText>
        <Pressable
          testID="quoteSource"
          accessibilityRole="button"
          accessibilityHint={t`Opens the text`}
          onPress={() => open(slug)}
          style={({pressed}) => pressed && {opacity: 0.6}}
        >
          <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, typed, styles.white]}>
            {document_title}
          </Text>
          <Text style={[a.text_sm, typed, styles.white]}>{author_name}</Text>
        </Pressable>
      </ScrollView>
      <View style={[styles.foot, {top: height * HORIZON, paddingBottom: bottom}]}>
        <PlayQuote quote={quote} />
      </View>
    </>
  )
}

/**
 * One button for both states: its label, icon and action all follow from whether this document is
 * playing.
 */
function PlayQuote({quote}: {quote: LibraryQuote}) {
  const {t} = useLingui()
  const play = usePlayQuote()
  const {playingHere, pause} = useListenFrom()
  // A quote without sound is still shown as words, just without a button. The return comes after
  // the hooks, which have to run either way.
  if (!quote.audio_url) return null
  // The player is asked by document and not by quote, so the button offers a pause even if the
  // same text was started from another place.
  const isPlaying = playingHere(quote.document_slug)
  const label = isPlaying ? t`Pause` : t`Listen`
  return (
    <Button
      testID="playQuote"
      label={label}
      color="secondary_inverted"
      size="large"
      onPress={() => (isPlaying ? pause() : play(quote))}
    >
      <ButtonIcon icon={isPlaying ? Pause : Play} position="left" />
      <ButtonText>{label}</ButtonText>
    </Button>
  )
}

const styles = StyleSheet.create({
  white: {color: '#FFFFFF'},
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
