import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import type {MutedWord} from '@/atproto/lexicon/actor'
import {sanitizeMutedWordValue} from '@/atproto/moderation/muted-words'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import * as Toggle from '@/components/forms/Toggle'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {toMutedWord} from '@/lib/moderation/muted-word'
import {logger} from '@/logger'
import {announce} from '@/platform/accessibility'
import {useOpenForm} from '@/state/kept-forms'
import {
  useRemoveMutedWordMutation,
  useUpsertMutedWordsMutation,
} from '@/state/queries/preferences/mutations'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useFormatDistance} from './useFormatDistance'

/** Words and tags that the reader doesn't want to meet; any screen can open it. */
export function MutedWordsDialog() {
  const {t} = useLingui()
  const {mutedWordsDialogControl} = useGlobalDialogsControlContext()
  return (
    <Dialog.Outer control={mutedWordsDialogControl}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Muted words and tags`}>
        <MutedWordsInner />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

const NEW_WORD = {text: '', targets: ['content'], durations: ['forever'], excludeFollowing: false}

function MutedWordsInner() {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {data: preferences} = usePreferencesQuery()
  const {mutateAsync: save, isPending} = useUpsertMutedWordsMutation()
  const {form, change} = useOpenForm('muted word', NEW_WORD)
  const {text, targets, durations, excludeFollowing} = form
  const [error, setError] = useState('')
  const {fail} = useTellFailure(setError)
  useAnnounced(error)
  const words = [...(preferences?.moderationPrefs.mutedWords ?? [])].reverse()

  const add = async () => {
    const value = text.trim()
    const word = toMutedWord({text, targets, duration: durations[0], excludeFollowing})
    if (!sanitizeMutedWordValue(text)) {
      change({text: ''})
      setError(t`Please enter a word or a tag`)
      return
    }
    try {
      await save([word])
      // The next word may be half written by then.
      change(now => (now.text === text ? {text: ''} : {}))
      setError('')
      announce(t`“${value}” is muted`)
    } catch (e) {
      logger.error('Failed to save muted word', {message: (e as Error).message})
      fail(e)
    }
  }
  return (
    <View style={a.gap_lg}>
      <View style={a.gap_xs}>
        <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
          {t`Muted words and tags`}
        </Text>
        <Text style={[a.leading_snug, atoms.text_contrast_medium]}>
          {t`Posts that contain them stay out of your feeds and notifications. Very common words can hide a lot.`}
        </Text>
      </View>
      <View style={a.gap_sm}>
        <TextField.Root isInvalid={!!error}>
          <TextField.Input
            label={t`Word or tag`}
            placeholder={t`Word or tag`}
            autoCapitalize="none"
            autoCorrect={false}
            value={text}
            onChangeText={value => {
              change({text: value})
              setError('')
            }}
            onSubmitEditing={add}
          />
        </TextField.Root>
        {!!error && <Text style={[a.text_sm, {color: palette.negative_500}]}>{error}</Text>}
      </View>
      <Choices
        title={t`Where`}
        values={targets}
        onChange={targets => change({targets})}
        options={[
          ['content', t`Texts and tags`],
          ['tag', t`Tags only`],
        ]}
      />
      <Choices
        title={t`How long`}
        values={durations}
        onChange={durations => change({durations})}
        options={[
          ['forever', t`For ever`],
          ['24_hours', t`24 hours`],
          ['7_days', t`7 days`],
          ['30_days', t`30 days`],
        ]}
      />
      <Toggle.Item
        name="excludeFollowing"
        type="checkbox"
        label={t`But not from people I follow`}
        value={excludeFollowing}
        onChange={excludeFollowing => change({excludeFollowing})}
      >
        <TargetToggle>
          <Toggle.LabelText>{t`But not from people I follow`}</Toggle.LabelText>
          <Toggle.Checkbox />
        </TargetToggle>
      </Toggle.Item>
      <Button label={t`Mute it`} color="primary" size="large" disabled={isPending} onPress={add}>
        {isPending ? <Loader size="sm" /> : <ButtonText>{t`Mute it`}</ButtonText>}
      </Button>
      <View style={a.gap_sm}>
        <Text accessibilityRole="header" style={[a.text_lg, a.font_bold]}>{t`Muted now`}</Text>
        {words.length ? (
          words.map(word => <MutedWordRow key={word.id ?? word.value} word={word} />)
        ) : (
          <Text style={atoms.text_contrast_medium}>{t`You have muted no words yet`}</Text>
        )}
      </View>
    </View>
  )
}

interface ChoicesProps {
  title: string
  values: string[]
  onChange: (values: string[]) => void
  options: [name: string, label: string][]
}

function Choices({title, values, onChange, options}: ChoicesProps) {
  const reading = useReading()
  return (
    <View style={a.gap_sm}>
      <Text style={[a.text_sm, a.font_semi_bold]}>{title}</Text>
      <Toggle.Group type="radio" label={title} values={values} onChange={onChange}>
        <View style={[reading.row, a.flex_wrap, a.gap_sm]}>
          {options.map(([name, label]) => (
            <Toggle.Item
              key={name}
              name={name}
              label={label}
              style={{flexGrow: 1, flexBasis: '45%'}}
            >
              <TargetToggle>
                <Toggle.LabelText>{label}</Toggle.LabelText>
                <Toggle.Radio />
              </TargetToggle>
            </Toggle.Item>
          ))}
        </View>
      </Toggle.Group>
    </View>
  )
}

/** The look of one choice: it takes the room there is, and shows whether it holds. */
function TargetToggle({children}: {children: ReactNode}) {
  const {fill, line} = useSheetTones()
  const reading = useReading()
  const {selected, hovered, focused, disabled} = Toggle.useItemContext()
  return (
    <View
      style={[
        a.flex_1,
        reading.row,
        a.align_center,
        a.justify_between,
        a.gap_sm,
        a.rounded_sm,
        a.px_md,
        a.py_md,
        {backgroundColor: hovered || focused || selected ? line : fill},
        disabled && {opacity: 0.5},
      ]}
    >
      {children}
    </View>
  )
}

function MutedWordRow({word}: {word: MutedWord}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {fill} = useSheetTones()
  const reading = useReading()
  const {mutateAsync: remove, isPending} = useRemoveMutedWordMutation()
  const formatDistance = useFormatDistance()
  const [now] = useState(() => new Date())
  const expiry = word.expiresAt ? new Date(word.expiresAt) : undefined
  const left = expiry && formatDistance(expiry, now)
  const about = [
    word.targets.includes('content') ? t`Texts and tags` : t`Tags only`,
    expiry && (expiry > now ? t`${left} left` : t`Over`),
    word.actorTarget === 'exclude-following' && t`not from people you follow`,
  ].filter(Boolean)
  const unmute = async () => {
    try {
      await remove(word)
    } catch (e) {
      Toast.showError(e)
    }
  }
  return (
    <View
      style={[
        reading.row,
        a.align_center,
        a.gap_sm,
        a.rounded_sm,
        a.px_md,
        a.py_sm,
        {backgroundColor: fill},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={a.font_semi_bold}>{word.value}</Text>
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>{about.join(' · ')}</Text>
      </View>
      <Button
        label={t`Unmute ${word.value}`}
        color="secondary"
        variant="ghost"
        size="small"
        shape="round"
        disabled={isPending}
        onPress={unmute}
      >
        <Close size="sm" fill={atoms.text_contrast_medium.color} />
      </Button>
    </View>
  )
}
