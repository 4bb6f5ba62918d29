/*
 * Offers the emotes and phrases that the service's `caps` allow, and hands the tapped one to the
 * caller as a kind and an id. Both groups go through the same `say`, which gives a light haptic,
 * reports the choice and then closes the sheet. The emote buttons are sized from the window width,
 * the safe area and the number of emotes, so the grid follows a rotation or a longer list. Whether
 * a word is really sent is up to the caller: the sheet closes either way.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {EmojiSmile_Stroke2_Corner0_Rounded as Smile} from '@/components/icons/EmojiSmile'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {MirvakSheet, SheetHead, SheetScroll} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {EmoteMark} from '@/components/voz/bursts/EmoteMark'
import {sigEmotesOffered, sigPhrasesOffered} from '@/lib/voz/api/caps'
import {emoteName} from '@/lib/voz/bursts/emotes'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {emoteFit, TALK, TALK_REST_SHARE, talkCardWidth} from '@/lib/voz/talk/layout'
import {phraseWords} from '@/lib/voz/talk/phrases'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useHaptics} from '@/state/preferences/useHaptics'

export const TalkMark = () => <Smile size={22} style={{color: S.text}} />

interface Props {
  open: boolean
  /** What the tables' service knows. */
  caps: readonly string[]
  onSay: (said: {kind: 'emote' | 'phrase'; id: string}) => void
  onClose: () => void
}

/** What one can say at a table without typing. One tap says it. */
export function TalkSheet({open, caps, onSay, onClose}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const haptics = useHaptics()
  const {width, height} = useWindowDimensions()
  const emotes = sigEmotesOffered(caps)
  // Button size and row width come out of the same `fit` and belong together: changing one alone
  // alters where the row wraps. The mark inside takes 62% of the button, so a size of 50 gives a
  // mark of 31. `useSafeAreaInsets` is a hook even inside this argument, so the line must not move
  // behind a condition.
  const fit = emoteFit(talkCardWidth(width, useSafeAreaInsets()), emotes.length)
  const say = (kind: 'emote' | 'phrase', id: string) => {
    haptics('Light')
    onSay({kind, id})
    onClose()
  }
  const title = t`Say something`
  return (
    <MirvakSheet
      open={open}
      tone="dusk"
      label={title}
      testID="sigTalk"
      rest={Math.round(height * TALK_REST_SHARE)}
      onClose={onClose}
    >
      <SheetScroll fit>
        <SheetHead title={title} />
        <View style={[row, styles.emotes, {width: fit.row}]}>
          {emotes.map(id => {
            // An emote without a known name is still drawn and can be tapped, just without a
            // label. The check on `name` keeps an undefined message away from `i18n._`.
            const name = emoteName(id)
            return (
              <Press
                key={id}
                testID={`sigEmote-${id}`}
                role="button"
                accessibilityLabel={name && i18n._(name)}
                onPress={() => say('emote', id)}
                style={[
                  styles.emote,
                  {width: fit.size, height: fit.size, borderRadius: scap(fit.size)},
                ]}
              >
                <EmoteMark id={id} size={Math.round(fit.size * 0.62)} />
              </Press>
            )
          })}
        </View>
        <View style={[row, styles.phrases]}>
          {sigPhrasesOffered(caps).map(id => {
            // Unlike an emote, a phrase without words here is skipped altogether, as there would
            // be nothing to show on its button. This covers an id that is offered but that
            // `phraseWords` has no text for.
            const words = phraseWords(id)
            return (
              words && (
                <Press
                  key={id}
                  testID={`sigPhrase-${id}`}
                  role="button"
                  accessibilityLabel={i18n._(words)}
                  hitSlop={3}
                  onPress={() => say('phrase', id)}
                  style={styles.phrase}
                >
                  <Text numberOfLines={1} style={styles.words}>
                    {i18n._(words)}
                  </Text>
                </Press>
              )
            )
          })}
        </View>
      </SheetScroll>
    </MirvakSheet>
  )
}

/**
 * These constants stand below the component but are read by the style sheet, so they must stay
 * above `StyleSheet.create`, which runs as soon as the module loads.
 */
const {emoteGap, pad, phrase, phraseGap, phraseIn, phrasesSide} = TALK
const rim = {borderWidth: StyleSheet.hairlineWidth, borderColor: S.glassLine}

const styles = StyleSheet.create({
  emotes: {
    alignSelf: 'center',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: emoteGap,
    paddingVertical: pad,
  },
  emote: {...rim, alignItems: 'center', justifyContent: 'center', backgroundColor: S.chipQuiet},
  phrases: {
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: phraseGap,
    paddingVertical: pad,
    paddingHorizontal: phrasesSide,
  },
  phrase: {
    ...rim,
    minHeight: phrase,
    maxWidth: 260,
    justifyContent: 'center',
    paddingHorizontal: phraseIn,
    borderRadius: scap(phrase),
    backgroundColor: S.chip,
  },
  words: {color: S.text, fontSize: SFONT.base, fontWeight: '800'},
})
