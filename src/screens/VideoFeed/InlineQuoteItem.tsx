/*
 * Shows a quote as a page of lines and plays its audio while the page is active. The text is cut
 * into lines, the lines get time windows within the audio's span, and the playing position picks
 * the one that stays bright while the others dim. The page only sends play and pause; what it
 * shows of the sound comes back through useQuoteAudioState.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {readingOf} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {
  pauseQuoteAudio,
  playQuoteAudio,
  type QuoteAudioSource,
} from '@/state/quote-audio/quote-audio'
import {useQuoteAudioState} from '@/state/quote-audio/useQuoteAudioState'
import {buildLineWindows, splitLongLine} from './quote-lines'

export interface FeedQuote {
  id: string
  text: string
  author?: string
  /** Of the document that it was taken from. */
  title?: string
  /** It can be listened to. */
  audio?: QuoteAudioSource
}

interface Props {
  quote: FeedQuote
  active: boolean
  height: number
}

/** A page with words from a document, each line lit as it is spoken. */
export function InlineQuoteItem({quote, active, height}: Props) {
  const {t} = useLingui()
  const {text, author, title, audio} = quote
  const lines = text.split('\n').filter(Boolean).flatMap(splitLongLine)
  const {isPlaying, isLoaded, hasError, positionSec, durationSec} = useQuoteAudioState(audio)
  const start = (audio?.startMs ?? 0) / 1000
  // A startMs of 12000 and a stopMs of 20000 give 12 to 20 seconds. Without stopMs the span runs
  // for durationSec from its start.
  const end = audio?.stopMs === undefined ? start + durationSec : audio.stopMs / 1000
  const windows = buildLineWindows(lines, start, end)
  // The first line whose window ends after the position. With ends at 4, 9 and 15, a position of 9
  // gives index 2. It is -1 before loading and past the last window, and then no line is dimmed.
  const spoken = isLoaded ? windows.findIndex(line => positionSec < line.end) : -1

  // Leaving the page, or another audio id, pauses the sound. A new audio object with the same id
  // doesn't start it again.
  useEffect(() => {
    if (!active || !audio) return
    void playQuoteAudio(audio)
    return () => void pauseQuoteAudio()
  }, [active, audio?.id])

  const toggle = () => {
    if (audio) void (isPlaying ? pauseQuoteAudio() : playQuoteAudio(audio))
  }
  const {textStart} = readingOf(startsRightToLeft(text))
  return (
    <Pressable
      role="button"
      accessibilityLabel={text}
      accessibilityHint={isPlaying ? t`Stops the voice` : t`Reads it aloud`}
      disabled={!audio}
      onPress={toggle}
      style={[a.justify_center, a.px_2xl, a.gap_xl, styles.page, {height}]}
    >
      <Quote width={32} fill="rgba(255,255,255,0.5)" />
      <View style={a.gap_sm}>
        {lines.map((line, index) => (
          <Text
            emoji
            key={index}
            style={[
              textStart,
              styles.line,
              spoken >= 0 && index !== spoken && {color: 'rgba(255,255,255,0.45)'},
            ]}
          >
            {line}
          </Text>
        ))}
      </View>
      {(author || title) && (
        <Text emoji style={[textStart, a.text_md, styles.quiet]}>
          {[author, title].filter(Boolean).join(' · ')}
        </Text>
      )}
      {hasError && (
        <Text style={[a.text_sm, styles.quiet]}>{t`The voice can’t be heard right now.`}</Text>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  page: {backgroundColor: '#0D0E10'},
  line: {fontSize: 26, lineHeight: 1.3, fontWeight: '700', letterSpacing: -0.4, color: '#FFFFFF'},
  quiet: {color: 'rgba(255,255,255,0.6)'},
})
