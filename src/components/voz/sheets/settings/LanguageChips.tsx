/*
 * Draws a chip for each entry of APP_LANGUAGES as a radio group and stores the language that is
 * tapped. A tap goes through `choose`, which drops a tap on the current language, asks in a notice
 * when the reading direction would flip, and only then writes the setting. `atGame` changes
 * nothing but the words of that notice.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import {Text} from '@/components/Text/Text'
import {isRTLLanguage} from '@/locale/direction'
import {APP_LANGUAGES, type AppLanguage, sanitizeAppLanguageSetting} from '@/locale/helpers'
import {languageName} from '@/locale/language-names'
import {useLanguagePrefs, useLanguagePrefsApi} from '@/state/preferences'
import {useHaptics} from '@/state/preferences/useHaptics'
import {keepSidewaysThroughRestart} from '@/state/shell/sideways'
import {closeSigProfile, type VozAtGame} from '@/state/voz/profile-target'

interface Props {
  atGame?: VozAtGame
}

/** The app's language. One that reads the other way starts every page anew, so that is asked first. */
export function LanguageChips({atGame}: Props) {
  const {t, i18n} = useLingui()
  const {listed, row} = useReading()
  const {ink, ground, button} = useSheetInk()
  const haptics = useHaptics()
  const {setAppLanguage} = useLanguagePrefsApi()
  // The stored value passes through the same sanitizer as the one written in `choose`, so the
  // chosen chip is found by plain equality.
  const current = sanitizeAppLanguageSetting(useLanguagePrefs().appLanguage)

  const restarts = {
    table: {title: t`Leave the match?`, restart: t`Leave and change`},
    mound: {title: t`Interrupt the match?`, restart: t`Interrupt and change`},
  }
  const choose = async (code: AppLanguage, name: string) => {
    if (code === current) return
    haptics('Light')
    const turnsRight = isRTLLanguage(code)
    // Two languages that read the same way give equal flags, so the setting is then written at
    // once, with no question.
    if (turnsRight !== isRTLLanguage(current)) {
      const {title, restart} = atGame ? restarts[atGame] : {title: name, restart: t`Change`}
      const answer = await showNotice({
        title,
        body: turnsRight
          ? t`The app will restart, and read from right to left.`
          : t`The app will restart, and read from left to right.`,
        actions: [
          {key: 'restart', label: restart, tone: 'strong'},
          {key: 'stay', label: t`Cancel`},
        ],
      })
      // Only the restart button goes on; any other answer leaves the language as it was.
      if (answer !== 'restart') return
      // This and the closing below stand before the write, while the page is surely still running.
      keepSidewaysThroughRestart()
      // Every page begins anew, and with them whatever the sheet leads on to.
      closeSigProfile()
    }
    setAppLanguage(sanitizeAppLanguageSetting(code))
  }
  return (
    <View role="radiogroup" accessibilityLabel={t`Language`} style={[row, styles.chips]}>
      {APP_LANGUAGES.map(({code2, name}) => {
        const isChosen = code2 === current
        // The language's name in the app's present language. With "Deutsch" and "German" a screen
        // reader hears both, with "English" twice it hears one; a missing translation falls back
        // to `name` and counts as the same.
        const here = languageName(code2, i18n.locale) ?? name
        const isSame = here.toLowerCase() === name.toLowerCase()
        return (
          <Pressable
            key={code2}
            testID={`sigLanguage-${code2}`}
            role="radio"
            aria-checked={isChosen}
            accessibilityLabel={isSame ? name : listed([name, here])}
            accessibilityHint={t`Changes the app’s language`}
            hitSlop={{top: 4, bottom: 4}}
            onPress={() => void choose(code2, name)}
            style={({pressed}) => [
              styles.chip,
              {backgroundColor: isChosen ? ink : button},
              pressed && styles.pressed,
            ]}
          >
            <Text numberOfLines={1} style={[styles.name, {color: isChosen ? ground : ink}]}>
              {name}
            </Text>
          </Pressable>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  chips: {flexWrap: 'wrap', gap: 8, paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  chip: {minHeight: 40, paddingHorizontal: 16, borderRadius: 20, justifyContent: 'center'},
  pressed: {opacity: 0.6},
  name: {fontSize: 15, fontWeight: '600'},
})
