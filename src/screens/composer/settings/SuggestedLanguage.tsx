/*
 * Guesses the language of the post being written and offers to switch to it when the post is set
 * to another. The text does not come through props: useGuess listens to the store of written
 * posts, waits for a pause, and hands the plain words to the detector. Only a new guess changes
 * its state, so typing alone does not redraw the suggestion. SuggestedLanguage then compares the
 * guess with the chosen languages and shows the button, or nothing.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import type {RichText} from '@/atproto/rich-text/rich-text'
import {Button, ButtonText} from '@/components/Button/Button'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanUpLanguage, guessLanguage} from '@/locale/guess-language'
import {languageName} from '@/locale/language-names'
import {activePost} from '@/state/composer/readiness'
import {getWritten, onWritten} from '@/state/composer/written'
import {toPostLanguages, useLanguagePrefs, useLanguagePrefsApi} from '@/state/preferences/languages'

interface ButtonProps {
  label: string
  value: string
  onAccept: (value: string) => void
}

/** Says what the post seems to be written in, and takes that over with one press. */
export function LanguageSuggestionButton({label, value, onAccept}: ButtonProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[
        row,
        a.align_center,
        a.gap_sm,
        a.mx_lg,
        a.my_xs,
        a.px_md,
        a.py_sm,
        a.border,
        a.rounded_md,
        atoms.border_contrast_low,
      ]}
    >
      <Globe size="sm" fill={atoms.text_contrast_medium.color} />
      <View style={a.flex_1}>
        <Text style={[a.text_sm, a.leading_snug, {maxWidth: 400}]}>{label}</Text>
      </View>
      <Button
        testID="acceptLanguage"
        label={t`Change the language of the post`}
        size="tiny"
        color="secondary"
        onPress={() => onAccept(value)}
      >
        <ButtonText>
          {t({message: 'Change', context: 'Change the language of the post'})}
        </ButtonText>
      </Button>
    </View>
  )
}

const PAUSE_MS = 1000
/** Of fewer letters nobody can tell. */
const FEWEST = 20

/** What somebody wrote, without the links, mentions and tags in it. */
function ownWords(richtext: RichText): string {
  // A segment with a facet is a link, mention or tag, whose letters say little about the language
  // around it.
  const words = richtext.segments().filter(({facet}) => !facet)
  return words.map(({text}) => text).join(' ')
}

/**
 * Counts letters of any script, so digits, spaces, signs and emoji do not help to reach the 20.
 * Without a single letter match gives null, which counts as 0.
 */
const hasEnough = (text: string) => (text.match(/\p{L}/gu)?.length ?? 0) >= FEWEST

/**
 * Resolves when the runtime has nothing more urgent to do, or after a millisecond where it cannot
 * tell.
 */
const idle = () =>
  new Promise(done =>
    'requestIdleCallback' in globalThis ? requestIdleCallback(done) : setTimeout(done, 1),
  )

/** What the post seems to be written in, once its writer pauses. Until then nothing is drawn anew. */
function useGuess(at: string): string | undefined {
  const [guess, setGuess] = useState<string>()
  useEffect(() => {
    // The text last looked at, compared by identity. It keeps other changes in the store from
    // starting the pause again, and tells a late answer whether it is still wanted.
    let seen: RichText | undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    const look = () => {
      const written = getWritten(at)
      const richtext = written && activePost(written.state).richtext
      if (!richtext || richtext === seen) return
      seen = richtext
      clearTimeout(timer)
      const words = ownWords(richtext)
      // The timer of the earlier text is already cleared here, so no old guess can come back after
      // this one is taken away.
      if (!hasEnough(words)) return setGuess(undefined)
      timer = setTimeout(async () => {
        await idle()
        // Without the detector there is no suggestion.
        const found = await guessLanguage(words).catch(() => undefined)
        // The writer may have typed on while the detector was at work, and then the answer belongs
        // to an older text and is dropped.
        if (seen === richtext) setGuess(found)
      }, PAUSE_MS)
    }
    // A draft may be there already, so one look is taken before the first change is told.
    look()
    const stop = onWritten(look)
    return () => {
      // Clearing the timer does not stop a detection that has begun. With seen emptied, its result
      // fails the comparison above and sets nothing.
      seen = undefined
      clearTimeout(timer)
      stop()
    }
  }, [at])
  return guess
}

/** Stands over the toolbar while the post says another language than it is written in. */
export function SuggestedLanguage({at}: {at: string}) {
  const {t, i18n} = useLingui()
  const {postLanguage} = useLanguagePrefs()
  const {setPostLanguage} = useLanguagePrefsApi()
  const guess = useGuess(at)
  const name = guess && languageName(guess, i18n.locale)
  // Chosen codes go through cleanUpLanguage before they are compared with the guess. One match is
  // enough: a post set to several languages gets no suggestion for any of them.
  const isSaid = toPostLanguages(postLanguage).some(code => cleanUpLanguage(code) === guess)
  if (!guess || !name || isSaid) return null
  return (
    <LanguageSuggestionButton
      label={t`Are you writing in ${name}?`}
      value={guess}
      onAccept={setPostLanguage}
    />
  )
}
