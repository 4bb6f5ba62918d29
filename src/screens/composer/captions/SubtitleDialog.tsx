/*
 * Lets the writer describe a film and give it caption files, in a dialog behind a small button.
 * Each edit leaves at once through `change` as a step, so the Done button saves nothing and only
 * closes. Captions are not kept here: a step changes them at the owner, and they come back as
 * props. The description is the exception, with a local copy of what was typed. Files travel from
 * the picker through `addCaptions`, which sorts out the ones it refuses, and the rows then set a
 * language or remove a file.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {CC_Stroke2_Corner0_Rounded as Captions} from '@/components/icons/CC'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PageText_Stroke2_Corner0_Rounded as Page} from '@/components/icons/PageText'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import * as Select from '@/components/Select'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_CAPTIONS} from '@/lib/composer/limits'
import {MAX_ALT_TEXT} from '@/lib/posts/limits'
import {enforceLen} from '@/lib/strings/text'
import {APP_LANGUAGES} from '@/locale/helpers'
import {byShortCode, LANGUAGES} from '@/locale/languages'
import type {TextFile} from '@/platform/documents'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {addCaptions, withLanguage} from '@/state/composer/captions'
import {toPostLanguages, useLanguagePrefs} from '@/state/preferences/languages'
import type {VideoCaption, VideoState, VideoStep} from '@/state/video-editor/video-upload/state'
import {AltTextCounterWrapper} from '../media/AltText'
import {SubtitleFilePicker} from './SubtitleFilePicker'

/**
 * Whoever renders this must pass `altText` and `captions` from the same state that `change`
 * updates, or the rows will not follow what is done to them.
 */
interface Props extends Pick<VideoState, 'altText' | 'captions'> {
  /** Changes the words or the captions of the film. */
  change: (step: Extract<VideoStep, {type: 'update_alt_text' | 'update_captions'}>) => void
}

/**
 * Built once when the module loads, since it depends on no prop or preference. The code is what a
 * caption stores; the label shows name and code together, such as "English (en)".
 */
const languages = byShortCode([...APP_LANGUAGES, ...LANGUAGES]).map(({name, code2}) => ({
  value: code2,
  label: `${name} (${code2})`,
}))

/** Opens what belongs to a film besides its picture: a description, and what is said in it. */
export function SubtitleDialogBtn(props: Props) {
  const {t} = useLingui()
  const control = Dialog.useDialogControl()
  const {altText, captions} = props
  // One of the two is enough, and a caption counts even while its language is missing.
  const isDone = altText !== '' || captions.length > 0
  const {row, marginStart} = useReading()
  // Only the spoken label and the icon tell the two cases apart; the visible words stay the same.
  const label = isDone ? t`Change description and captions` : t`Add description and captions`
  return (
    <View style={[row, a.mt_sm]}>
      <Button
        testID="openCaptionsBtn"
        label={label}
        size="small"
        color="secondary"
        variant="ghost"
        style={[a.flex_shrink, marginStart(-16)]}
        onPress={() => {
          // Puts the keyboard of the post away before the dialog comes up.
          dismissKeyboard()
          control.open()
        }}
      >
        <ButtonIcon icon={isDone ? Check : Captions} />
        <ButtonText numberOfLines={1} maxFontSizeMultiplier={MOST_SCALE} style={a.flex_shrink}>
          <Trans>Description and captions</Trans>
        </ButtonText>
      </Button>
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <SubtitleDialogInner {...props} />
      </Dialog.Outer>
    </View>
  )
}

/**
 * Kept apart from the button and the outer dialog, so that it can be rendered alone, as the test
 * does.
 */
export function SubtitleDialogInner({altText, captions, change}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {close} = Dialog.useDialogContext()
  const preferred = toPostLanguages(useLanguagePrefs().postLanguage)
  // Takes `altText` only when the dialog's content mounts; a later change of the prop does not
  // reach the field. It holds everything typed, even past the limit, so the field does not cut
  // words off under the writer's hands.
  const [text, setText] = useState(altText)
  // The two copies differ on purpose. Five characters over `MAX_ALT_TEXT`, the field and the
  // counter still have the full text, while the film gets what `enforceLen` made of it.
  const write = (typed: string) => {
    setText(typed)
    change({type: 'update_alt_text', altText: enforceLen(typed, MAX_ALT_TEXT, true)})
  }
  // Sends a function instead of a finished list, so that the change can be applied to the captions
  // as they are when the step is handled, not as they were when this was rendered.
  const update = (updater: (now: readonly VideoCaption[]) => readonly VideoCaption[]) =>
    change({type: 'update_captions', updater})
  // `addCaptions` runs twice on the same files: here for the `refused` answer alone, and again in
  // the updater on the list of that moment. It must therefore leave its arguments unchanged, or
  // the second run would start from altered input.
  const add = (files: TextFile[]) => {
    const {refused} = addCaptions(captions, files, preferred)
    update(now => addCaptions(now, files, preferred).captions)
    // The files that were accepted have been added by now. The warning comes on top and takes
    // nothing back.
    if (refused) {
      Toast.show(t`Captions are small text files that begin with “WEBVTT”`, {type: 'warning'})
    }
  }
  return (
    <Dialog.ScrollableInner label={t`Description and captions`}>
      <View style={a.gap_lg}>
        <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
          <Trans>Description and captions</Trans>
        </Text>
        <AltTextCounterWrapper altText={text}>
          <View style={a.flex_1}>
            <TextField.Root>
              <TextField.Input
                testID="altTextInput"
                label={t`Description`}
                placeholder={t`What can be seen?`}
                value={text}
                onChangeText={write}
                multiline
                numberOfLines={3}
              />
            </TextField.Root>
          </View>
        </AltTextCounterWrapper>
        <View style={a.gap_sm}>
          <Text style={[a.text_md, a.font_semi_bold]}>
            <Trans>Captions</Trans>
          </Text>
          {captions.length === 0 && (
            <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              <Trans>Add a caption file for each language, so that everybody can follow.</Trans>
            </Text>
          )}
          {captions.map((caption, index) => (
            <SubtitleFileRow
              key={`${index} ${caption.file.name}`}
              caption={caption}
              onLanguage={lang => update(now => withLanguage(now, index, lang))}
              onRemove={() => update(now => now.toSpliced(index, 1))}
            />
          ))}
          {captions.some(({lang}) => lang === '') && (
            <Missing>{t`Captions without a language are left out.`}</Missing>
          )}
          <SubtitleFilePicker disabled={captions.length >= MAX_CAPTIONS} onSelect={add} />
        </View>
        <Button label={t`Done`} size="large" color="primary" onPress={() => close()}>
          <ButtonText>
            <Trans>Done</Trans>
          </ButtonText>
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}

/**
 * Used for captions whose language is still empty. They stay in the list under this warning until
 * a language is chosen or the file is removed.
 */
function Missing({children}: {children: string}) {
  const {palette} = useTheme()
  const {row} = useReading()
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      <Warning size="sm" fill={palette.negative_500} />
      <Text style={[a.flex_1, a.text_sm, a.leading_snug]}>{children}</Text>
    </View>
  )
}

/**
 * A row does not know its place in the list. The dialog binds the index into both callbacks, so
 * two files of the same name are still changed one by one.
 */
interface RowProps {
  caption: VideoCaption
  onLanguage: (lang: string) => void
  /**
   * The dialog answers with `toSpliced`, which makes a new list and leaves the old one alone:
   * removing index 1 from a, b, c gives a, c.
   */
  onRemove: () => void
}

function SubtitleFileRow({caption, onLanguage, onRemove}: RowProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  // An empty string means that no language is chosen yet. It is handed to the select as undefined,
  // so that the placeholder shows instead of a value that matches no item.
  const {lang} = caption
  // Also goes into the labels of the language select and the remove button, so that a screen
  // reader can tell the rows apart.
  const {name} = caption.file
  return (
    <View style={[row, a.align_center, a.gap_sm, a.rounded_md, a.p_sm, atoms.bg_contrast_25]}>
      <Page size="md" fill={atoms.text_contrast_medium.color} />
      <Text numberOfLines={1} style={[a.flex_1, a.text_sm]}>
        {name}
      </Text>
      <Select.Root value={lang || undefined} onValueChange={onLanguage}>
        <Select.Trigger label={t`Language of ${name}`}>
          <Select.ValueText placeholder={t`Language`} />
          <Select.Icon />
        </Select.Trigger>
        <Select.Content
          label={t`Language of the captions`}
          items={languages}
          renderItem={({value, label}) => (
            <Select.Item value={value} label={label}>
              <Select.ItemIndicator />
              <Select.ItemText>{label}</Select.ItemText>
            </Select.Item>
          )}
        />
      </Select.Root>
      <Button
        label={t`Remove ${name}`}
        size="tiny"
        shape="round"
        color="secondary"
        variant="ghost"
        onPress={onRemove}
      >
        <ButtonIcon icon={Close} size="sm" />
      </Button>
    </View>
  )
}
