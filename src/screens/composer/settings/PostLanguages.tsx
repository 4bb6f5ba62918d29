/*
 * Shows the languages of a post on a chip and lets the writer tick them in a dialog. The choice is
 * not passed in by the composer but read from the language preferences, by the chip and by the
 * list alike, so a press on a row changes the preference and both are drawn again from it. The
 * stored value is turned into a list of codes by toPostLanguages wherever it is needed. There is
 * nothing to confirm: each press counts at once, and the button at the foot only closes the
 * dialog.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Translate} from '@/components/icons/Translate'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_LANGUAGES} from '@/lib/posts/limits'
import {APP_LANGUAGES} from '@/locale/helpers'
import {byShortCode, LANGUAGES} from '@/locale/languages'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {toPostLanguages, useLanguagePrefs, useLanguagePrefsApi} from '@/state/preferences/languages'
import {SettingChip} from './SettingChip'

/** Those of the app are called as their readers call them. */
const named = byShortCode([...APP_LANGUAGES, ...LANGUAGES])

/**
 * The first match wins, and a code that is not in the list is shown as it is.
 */
const nameOf = (code: string) => named.find(({code2}) => code2 === code)?.name ?? code

/** The languages that the post says it is written in. They are kept for the next one. */
export function PostLanguagesBtn({disabled}: {disabled: boolean}) {
  const {t} = useLingui()
  const {listed} = useReading()
  const control = Dialog.useDialogControl()
  // With no language chosen the joined names are empty, and the chip says that any language will
  // do.
  const chosen = toPostLanguages(useLanguagePrefs().postLanguage)
  return (
    <>
      <SettingChip
        testID="selectLangBtn"
        icon={Translate}
        value={listed(chosen.map(nameOf)) || t`Any language`}
        hint={t`Language of the post`}
        isShort
        disabled={disabled}
        onPress={() => {
          dismissKeyboard()
          control.open()
        }}
      />
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Languages />
      </Dialog.Outer>
    </>
  )
}

/**
 * Must stay beneath Dialog.Outer, since its close comes from the dialog's context.
 */
function Languages() {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const {postLanguage, postLanguageHistory} = useLanguagePrefs()
  const {togglePostLanguage} = useLanguagePrefsApi()
  const chosen = toPostLanguages(postLanguage)
  // What one writes in comes first, and stays where it is while the list is open.
  const [languages] = useState(() => {
    // One entry of the history can stand for several languages, hence the flatMap. The set drops
    // repeats: with de chosen and a history that gives en and de, it holds just de and en.
    const known = new Set([...chosen, ...postLanguageHistory.flatMap(toPostLanguages)])
    const isKnown = ({code2}: {code2: string}) => known.has(code2)
    // The two filters split the list without losing or doubling a row, and both halves keep the
    // order of named. Known languages are thus not sorted by how lately they were used.
    return [...named.filter(isKnown), ...named.filter(language => !isKnown(language))]
  })
  // The text in the header says three in words, while the rows are blocked by MAX_LANGUAGES, so a
  // change to the limit has to touch both.
  return (
    <Dialog.InnerFlatList
      data={languages}
      keyExtractor={({code2}) => code2}
      renderItem={({item: {code2, name}}) => (
        <LanguageRow
          name={name}
          isChosen={chosen.includes(code2)}
          isBlocked={!chosen.includes(code2) && chosen.length >= MAX_LANGUAGES}
          onPress={() => togglePostLanguage(code2)}
        />
      )}
      ListHeaderComponent={
        <View style={[a.px_xl, a.pt_2xl, a.pb_lg, a.gap_xs]}>
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
            <Trans>Language of the post</Trans>
          </Text>
          <Text>
            <Trans>Choose up to three, so that the post finds those who can read it.</Trans>
          </Text>
        </View>
      }
      footer={
        <Dialog.FlatListFooter>
          <Button label={t`Done`} size="large" color="primary" onPress={() => close()}>
            <ButtonText>{t`Done`}</ButtonText>
          </Button>
        </Dialog.FlatListFooter>
      }
    />
  )
}

interface RowProps {
  name: string
  isChosen: boolean
  /**
   * True for a language that is not chosen once the limit is reached. A chosen one is never
   * blocked, or a full choice could not be changed any more.
   */
  isBlocked: boolean
  onPress: () => void
}

function LanguageRow({name, isChosen, isBlocked, onPress}: RowProps) {
  const {atoms, palette} = useTheme()
  const reading = useReading()
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={name}
      aria-checked={isChosen}
      disabled={isBlocked}
      onPress={onPress}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        a.px_xl,
        {minHeight: 48, opacity: isBlocked ? 0.4 : 1},
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <Text style={[a.flex_1, isChosen && a.font_semi_bold]}>{name}</Text>
      {isChosen && <Check size="md" fill={palette.primary_600} />}
    </Pressable>
  )
}
