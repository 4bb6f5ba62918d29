/*
 * Gathers the reader's moderation settings: ways to the muted words dialog and the account lists,
 * and filters for labelled pictures. The outer component waits for the preferences, so the parts
 * below can count on them being there. Each filter goes through useWanted, which shows a new
 * choice while it is being saved and the stored preference afterwards. Whether adult content can
 * be switched on at all depends on the age assurance flags, which outrank the stored preference.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import type {LabelPreference} from '@/atproto/lexicon/actor'
import {findGlobalLabel} from '@/atproto/moderation/labels'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import * as Toggle from '@/components/forms/Toggle'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {Filter_Stroke2_Corner0_Rounded as Filter} from '@/components/icons/Filter'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {useGlobalLabelStrings} from '@/state/moderation/label-info'
import {ADULT_CONTENT_LABELS, SELF_LABELS} from '@/state/moderation/labels'
import {
  usePreferencesSetAdultContentMutation,
  usePreferencesSetContentLabelMutation,
} from '@/state/queries/preferences/mutations'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

type Preferences = NonNullable<ReturnType<typeof usePreferencesQuery>['data']>

/** What the reader wants to see of the network, and whom. */
export function ModerationScreen() {
  const {t} = useLingui()
  // An error wins over data: preferences at hand still give way to the message and its retry once
  // isError is set.
  const {data, isLoading, isError, refetch} = usePreferencesQuery()
  const bottom = useBottomBarOffset(24)
  return (
    <Layout.Screen testID="moderationScreen">
      <Layout.ViewHeader title={t`Moderation`} noBottomBorder />
      <Layout.Content contentContainerStyle={[a.px_lg, a.gap_xl, {paddingBottom: bottom}]}>
        {isLoading ? (
          <Loading rows={5} subtitle />
        ) : data && !isError ? (
          <ModerationScreenInner preferences={data} />
        ) : (
          <LoadError
            message={t`Your moderation settings could not be loaded.`}
            onRetry={() => void refetch()}
          />
        )}
      </Layout.Content>
    </Layout.Screen>
  )
}

function ModerationScreenInner({preferences}: {preferences: Preferences}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {mutedWordsDialogControl} = useGlobalDialogsControlContext()
  return (
    <>
      <Surface title={t`What you don't want to see`}>
        <Row
          icon={Filter}
          title={t`Muted words and tags`}
          chevron
          onPress={mutedWordsDialogControl.open}
        />
        <Row
          icon={Group}
          title={t`Moderation lists`}
          chevron
          onPress={() => navigation.navigate('ModerationModlists')}
        />
        <Row
          icon={EyeSlash}
          title={t`Muted accounts`}
          chevron
          onPress={() => navigation.navigate('ModerationMutedAccounts')}
        />
        <Row
          icon={PersonX}
          title={t`Blocked accounts`}
          chevron
          onPress={() => navigation.navigate('ModerationBlockedAccounts')}
        />
      </Surface>
      <Filters {...preferences.moderationPrefs} />
    </>
  )
}

function Filters({adultContentEnabled, labels}: Preferences['moderationPrefs']) {
  const {t} = useLingui()
  const {flags} = useAgeAssurance()
  const {mutateAsync: setAdultContent} = usePreferencesSetAdultContentMutation()
  const [wanted, setWanted] = useWanted(adultContentEnabled, enabled => setAdultContent({enabled}))
  // The flag wins over the stored preference and over a choice just made: wanted true with
  // adultContentDisabled true gives false, so the switch shows off and is disabled. The stored
  // preference itself is left as it is.
  const isAdult = wanted && !flags.adultContentDisabled
  // Labels for adult content drop out unless isAdult holds; the other self labels stay whatever
  // the switch says. This follows wanted and not the stored value, so rows come and go at the
  // press, before the save has ended.
  const shown = SELF_LABELS.filter(label => isAdult || !ADULT_CONTENT_LABELS.includes(label))
  return (
    <Surface
      title={t`Pictures with a warning`}
      footnote={
        flags.adultContentDisabled
          ? t`Adult content is for people whose age we know to be 18 or more.`
          : undefined
      }
    >
      <Toggle.Item
        name="adultContent"
        type="switch"
        label={t`Adult content`}
        value={isAdult}
        disabled={flags.adultContentDisabled}
        onChange={setWanted}
        style={[a.justify_between, a.px_lg, a.py_md]}
      >
        <Toggle.LabelText>{t`Adult content`}</Toggle.LabelText>
        <Toggle.Switch />
      </Toggle.Item>
      {shown.map(label => (
        <LabelFilter key={label} label={label} setting={labels[label]} />
      ))}
    </Surface>
  )
}

function LabelFilter({label, setting}: {label: string; setting?: LabelPreference}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // A label passed in must have an entry in these strings, as taking undefined apart would throw
  // while rendering.
  const {name, description} = useGlobalLabelStrings()[label]
  const {mutateAsync} = usePreferencesSetContentLabelMutation()
  // The reader's own setting comes first, then the default in the label's definition, then 'warn'.
  // A label with no setting and a default of 'ignore' thus starts at Show.
  const stored = setting ?? findGlobalLabel(label)?.defaultSetting ?? 'warn'
  const [wanted, setWanted] = useWanted(stored, visibility =>
    mutateAsync({label, visibility, labelerDid: undefined}),
  )
  const options: [LabelPreference, string][] = [
    ['ignore', t`Show`],
    ['warn', t`Warn`],
    ['hide', t`Hide`],
  ]
  return (
    <View style={[a.px_lg, a.py_md, a.gap_sm]}>
      <Aligned>
        <Text style={a.font_semi_bold}>{name}</Text>
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>{description}</Text>
      </Aligned>
      <SegmentedControl.Root type="radio" label={name} value={wanted} onChange={setWanted}>
        {options.map(([value, text]) => (
          <SegmentedControl.Item key={value} value={value} label={text}>
            <SegmentedControl.ItemText>{text}</SegmentedControl.ItemText>
          </SegmentedControl.Item>
        ))}
      </SegmentedControl.Root>
    </View>
  )
}

const Aligned = ({children}: {children: ReactNode}) => (
  <View style={[a.gap_2xs, useReading().alignStart]}>{children}</View>
)

/** What was chosen shows at once, and goes back to what is stored when it could not be kept. */
function useWanted<T>(stored: T, save: (value: T) => Promise<unknown>) {
  // Wrapped in an object so that a chosen false differs from no choice, and so that each choice
  // has an identity of its own. Undefined means that the stored value shows.
  const [wanted, setWanted] = useState<{value: T}>()
  const choose = async (value: T) => {
    const mine = {value}
    setWanted(mine)
    try {
      // The stored value shows again soon after this settles, so save should resolve only when the
      // preferences hold the new value, or the old one would flash up.
      await save(value)
    } catch (error) {
      // Caught here, so a failed save doesn't reject choose, and the clearing below runs after it
      // too.
      Toast.showError(error)
    }
    // Clears only its own choice. Pick 'hide' and then 'warn' before the first save ends: the
    // first call finds another object in now and leaves 'warn' on screen. Comparing values would
    // not do, since with 'hide', 'warn', 'hide' the first save would clear the third choice.
    setWanted(now => (now === mine ? undefined : now))
  }
  return [wanted ? wanted.value : stored, choose] as const
}
