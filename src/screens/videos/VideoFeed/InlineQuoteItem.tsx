/*
 * Draws a quote as a black page and keeps its voice in step with what is in front. The text is cut
 * into lines, the voice's position is laid against a time window for each of them, and the line
 * whose window is running stays bright while the others fade. An effect starts the voice when the
 * page becomes active, if videos start by themselves and the sound is on, and pauses it when that
 * changes. The round button does the same by hand, and a press on the page opens the document that
 * the quote is from.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {Pause_Filled_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {readingOf} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {buildLineWindows, splitLongLine} from '@/lib/videos/quote-lines'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {FeedQuote} from '@/state/videos/items'
import {pauseQuoteAudio, playQuoteAudio} from '@/state/videos/quote-audio/quote-audio'
import {useQuoteAudioState} from '@/state/videos/quote-audio/useQuoteAudioState'
import {useVideoStripControl} from '@/state/videos/video-strip/strip'
import {useStartsItself} from './watch-state'

interface Props {
  quote: FeedQuote
  active: boolean
  height: number
}

/** A page with words from a document, each line lit as it is spoken. */
export function InlineQuoteItem({quote, active, height}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {text, author, title, slug, audio} = quote
  const isMuted = useVideoStripControl('muted') ?? false
  const startsItself = useStartsItself()
  // Empty lines are dropped before the long ones are split. The same array makes the time windows
  // and the drawn rows, so an index found in one fits the other.
  const lines = text.split('\n').filter(Boolean).flatMap(splitLongLine)
  const {isPlaying, isLoaded, hasError, positionSec} = useQuoteAudioState(audio)
  const {startMs = 0, stopMs} = audio
  // Without its end nobody knows when a line is spoken: all of them stay lit.
  const spoken =
    isLoaded && stopMs !== undefined
      ? buildLineWindows(lines, startMs / 1000, stopMs / 1000).findIndex(
          line => positionSec < line.end,
        )
      : -1

  // Remembers a stop by hand, so that the effect does not start the voice again when it runs anew,
  // for example after the sound is switched on.
  const isStopped = useRef(false)
  useEffect(() => {
    // A page that is not in front leaves without a cleanup, so it pauses nothing.
    if (!active) return
    if (startsItself && !isMuted && !isStopped.current) void playQuoteAudio(audio)
    // Returned even if nothing was started here: a voice begun with the button has to end with the
    // page too. Muting also comes through here, so it pauses the voice.
    return () => void pauseQuoteAudio()
  }, [active, startsItself, isMuted, audio.id])

  const toggle = () => {
    // The value from before the press: a press while it plays is a stop, any other press lifts the
    // stop.
    isStopped.current = isPlaying
    void (isPlaying ? pauseQuoteAudio() : playQuoteAudio(audio))
  }
  const {textStart, selfStart} = readingOf(startsRightToLeft(text))
  const Sign = isPlaying ? Pause : Play
  return (
    <Pressable
      role="button"
      accessibilityLabel={text}
      accessibilityHint={t`Opens the text it is from`}
      onPress={() => navigation.push('LibraryDocument', {slug})}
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
      <Pressable
        role="button"
        accessibilityLabel={isPlaying ? t`Stops the voice` : t`Reads it aloud`}
        hitSlop={8}
        onPress={toggle}
        style={({pressed}) => [selfStart, styles.voice, pressed && {opacity: 0.6}]}
      >
        <Sign width={20} fill="#FFFFFF" />
      </Pressable>
      {hasError && (
        <Text style={[a.text_sm, styles.quiet]}>{t`The voice can’t be heard right now.`}</Text>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  voice: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  page: {backgroundColor: '#000000'},
  line: {fontSize: 26, lineHeight: 1.3, fontWeight: '700', letterSpacing: -0.4, color: '#FFFFFF'},
  quiet: {color: 'rgba(255,255,255,0.6)'},
})
